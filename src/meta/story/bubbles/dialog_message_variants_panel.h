#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/databases/dialogs_service.h"
#include "platform/asked_names.h"
#include "platform/stage/text_view.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

// What the player may say now, or the line that ends a chat.
class DialogMessageVariantsPanel : public views::View {
public:
    using Answer = game::DBVariantMessage;
    // Gives the answer the question's id: the choice is stored under it, and the history looks for it there.
    using OnSelect = std::function<void(Answer& answer)>;
    using OnAnalytics = std::function<void(int answerNumber)>;  // from 1

    // needInterval: after a second.
    void ShowVariants(std::vector<Answer> variants, OnSelect onSelect, bool isPopup, bool needInterval,
                      OnAnalytics onAnalytics);
    void HideAllObjects(bool isPopup);
    void DespawnVariants();
    void ShowBottomMessage(std::string locKey, bool isPopup, bool isTutorial);
    void ShowBottomPanel(bool isPopup);
    void ShowCloseBtn(bool isTutorial, const std::string& locKey);
    void OnCloseBtnClicked();

    std::string onMessageSelectedSoundName = "msg_send"_sound;
    bool needToChangeSize = true;

private:
    platform::Routine Bring(bool isPopup, bool needInterval);
    void OnMessageSelected(std::size_t index);

    views::Part<views::Rect> rect{*this};
    views::Part<> messageParent{*this, "Answers"};
    views::Part<> messageHolder{*this, "Bottom Message"};
    views::Part<stage::TextView> messageLbl{*this, "Bottom Text"};
    views::Operation closeClicked{*this, "OnCloseBtnClicked", [this] { OnCloseBtnClicked(); }};

    std::vector<Answer> answerVariants;
    OnSelect onSelected;
    OnAnalytics onCounted;
    platform::Running bringing;
};

}  // namespace meta
