#pragma once

#include <functional>

#include "platform/stage/pointer_target.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "tools/board/tool.h"
#include "views/view.h"

namespace tools {

// Shows a picture as large as fits into a square, in units of the screen.
void ShowFitted(stage::SpriteView& view, const std::string& picture, double side);

// A small picture of a tool, of a thing to choose, or of what was chosen.
class PaletteItem : public views::View {
public:
    void Show(const Tool& shown, const std::string& itsCaption = {});
    void SetSelected(bool isSelected);
    void SetUsed(bool isUsed);  // a colour that the tier doesn't have is pale
    const Tool& Shown() const { return tool; }

    std::function<void(PaletteItem&)> onClick;
    std::function<void(PaletteItem&)> onRightClick;

protected:
    void Made() override;

private:
    views::Part<stage::SpriteView> picture{*this, "Picture"};
    views::Part<stage::SpriteView> iced{*this, "Iced", views::Missing::IsAllowed};
    views::Part<stage::TextView> caption{*this, "Caption", views::Missing::IsAllowed};
    views::Part<stage::TextView> count{*this, "Count", views::Missing::IsAllowed};
    views::Part<> chosen{*this, "Chosen", views::Missing::IsAllowed};

    Tool tool;
    platform::Subscription onTouch;
};

}  // namespace tools
