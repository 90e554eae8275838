#pragma once

#include <functional>
#include <vector>

#include "platform/stage/group.h"
#include "platform/stage/text_view.h"
#include "tools/cheats/cheats_section.h"
#include "tools/cheats/room_cheats.h"
#include "views/rect.h"
#include "views/scroll.h"
#include "views/view.h"

namespace tools {

// Opens and closes with four fingers, or with the key below Escape.
class CheatsWindow : public views::View {
public:
    void Show();
    void Hide();
    void Toggle() { IsShown() ? Hide() : Show(); }
    bool IsShown() const { return root->IsActiveSelf(); }

protected:
    void Made() override;
    void Update() override;

private:
    struct Shown {
        stage::TextView* caption;
        stage::Group* whole;
        const CheatsElement* element;
        double width;  // that it asked for
        void Refresh() const;
    };
    void SwitchToTab(const std::string& name);
    void FocusOn(CheatsSection& section);
    void RebuildLayout();
    void Listen(platform::Object& made, CheatsElement& element);
    void AddRow(const std::vector<CheatsSection::Placed>& row);
    platform::Object& AddButton(platform::Object& parent, const char* view, const std::string& caption, double width,
                                std::function<void()> onClick);

    views::Part<> root{*this, "root"};
    views::Part<> tabs{*this, "tabs"};
    views::Part<views::Scroll> scroll{*this, "sections"};
    views::Part<> contentHolder{*this, "contentHolder"};
    views::Operation close{*this, "OnCloseBtnClick", [this] { Hide(); }};
    views::Operation addCoins{*this, "AddCoinsCheat", AddCoinsCheat};  // for a button that a layout may have

    bool toggleCheats = false;  // the last gesture is over, so the next one counts
    std::string currentTab;
    std::vector<Shown> shown;
    std::vector<platform::Subscription> clicks;
    platform::Subscription onDirty;
    bool isOutdated = false;
    CheatsSection* opened = nullptr;  // just now, and still to be scrolled to
};

}  // namespace tools
