#pragma once

#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "game/registry/story_cast.h"
#include "game/settings/vocabulary.h"
#include "meta/economy/offers/offer_ui_content.h"
#include "meta/windows/window.h"
#include "platform/content_names.h"
#include "ui/popups/base_popup.h"

namespace meta {

// What the window of an offer shows, and who stands beside it.
struct OfferContentByType {
    game::OfferType type = game::OfferType::Unknown;
    platform::TemplateName content;
    std::string author;  // nobody when empty
    game::DialogAuthorEmotion emotion = game::DialogAuthorEmotion::Neutral;
    bool xReverse = false;
    bool isRight = false;

    std::string Fault() const { return game::ReadStoryCast().FaultOf(author); }
};

// One offer. Its cross may ask to be pressed once more, as some offers won't come again soon.
class OfferPopup : public ui::BasePopup {
public:
    std::vector<OfferContentByType> contentByTypes;

    void Show(game::OfferType type, const OnCancel& onCancel, Callback onSuccess);
    void Hide();

protected:
    void Made() override;
    void OnPopupOpened() override;

private:
    void ConfigContent();
    void ShowCharacter(const OfferContentByType& look);
    bool AsksOnceMore();
    void OnCloseClicked();

    Part<stage::TextView> titleLbl{*this, "Title"};
    Part<> contentRect{*this, "Content"};
    Part<> linesContainer{*this, "Rays"};
    Part<stage::SpriteView> characterImg{*this, "Left Character"};
    Part<stage::SpriteView> characterRightImg{*this, "Right Character"};
    Operation close{*this, "OnCloseClicked", [this] { OnCloseClicked(); }};

    platform::Ref<OfferUIContent> _spawnedContent;
    game::OfferType _curType = game::OfferType::Unknown;
    Callback mOnSuccess;
    OnCancel mOnCancel;  // no Callback, as one made of an empty OnCancel wouldn't be empty
    bool isHideTooltipShowed = false;
};

// The window that most offers share, and the button of the offer that runs.
void AddOffers();

}  // namespace meta
