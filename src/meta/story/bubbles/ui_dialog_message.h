#pragma once

#include <functional>

#include "meta/story/bubbles/scroller_data.h"
#include "platform/pool.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "ui/widgets/texts/text_sizer.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

using platform::Object;
using views::Missing;
using views::Operation;
using views::Part;

// A bubble: what somebody has said, as a row of a chat, or what the player may say, as a button.
class UIDialogMessage : public views::View, public platform::PoolListener {
public:
    using Answer = game::DBVariantMessage;
    using OnClick = std::function<void()>;

    // ---- A row
    void SetData(ScrollerData& row);  // also measures it

    // ---- An answer, which is being thought of until its text is shown
    void Appear();  // its bubble grows into its place
    void Show(const Answer& answer);
    void ShowTextMessage(bool isUILocalization);
    void ShowShortAnswer();
    void FitInto(double width);
    void SetOnClickCallback(OnClick callback) { onClick = std::move(callback); }
    void Click();

    void OnDespawned() override;

private:
    void RecalculateLayout(ScrollerData& row);
    void ShowWords(const std::string& text);
    void ShowPicture(const stage::Sprite* picture);
    void OnMediaClicked() const;

    Part<views::Rect> rect{*this};
    Part<> bubble{*this, "Bubble", Missing::IsAllowed};  // that of an answer breathes
    Part<ui::TextSizer> sizer{*this, "Bubble", Missing::IsAllowed};
    Part<stage::TextView> messageLbl{*this, "Text", Missing::IsAllowed};
    Part<> priceHolder{*this, "Price", Missing::IsAllowed};
    Part<stage::TextView> priceLbl{*this, "Price Number", Missing::IsAllowed};
    Part<stage::TextView> timeLbl{*this, "Time", Missing::IsAllowed};
    Part<> authorHolder{*this, "Author Holder", Missing::IsAllowed};
    Part<stage::SpriteView> authorImg{*this, "Author", Missing::IsAllowed};
    Part<stage::SpriteView> mediaImg{*this, "Picture", Missing::IsAllowed};
    Part<> arrowsObject{*this, "Arrows", Missing::IsAllowed};
    Operation click{*this, "OnClick", [this] { Click(); }};
    Operation mediaClicked{*this, "OnMediaClicked", [this] { OnMediaClicked(); }};

    std::optional<Answer> answerMsg;
    OnClick onClick;
    platform::Tween writeAnimationSequence, variantSeq;
};

}  // namespace meta
