/*
 * Offers the player's possible answers as a row of buttons, or a single closing line in their
 * place. ShowVariants stores the answers and both callbacks, then Bring spawns the buttons one per
 * frame. A tap leads to OnMessageSelected, which charges, reports and stores the choice and then
 * clears the buttons. Bring and the buttons refer to answerVariants by index, so DespawnVariants
 * has to stop and remove them before that list is replaced.
 */
#include "meta/story/bubbles/dialog_message_variants_panel.h"

#include <fmt/core.h>

#include <utility>

#include "game/profile/story_progress.h"
#include "game/profile/tutorial_progress.h"
#include "game/profile/wallet.h"
#include "meta/story/bubbles/story_words.h"
#include "meta/story/bubbles/ui_dialog_message.h"
#include "meta/windows/ui_manager.h"
#include "ui/popups/second_tap.h"
#include "ui/sounds/sound_manager.h"

namespace meta {

namespace UserData = game::UserData;

namespace {

constexpr double PanelHeight = 134;
constexpr double ThinkingTime = 1;
constexpr double Between = 14;  // two answers
constexpr int BoughtAnswer = 4;

bool IsDeliveryNext() { return !UserData::IsRestoreDeliveryTutorialCompleted() && UserData::IsDeliveryTutorialTime(); }

}  // namespace

void DialogMessageVariantsPanel::ShowVariants(std::vector<Answer> variants, OnSelect onSelect, bool isPopup,
                                              bool needInterval, OnAnalytics onAnalytics) {
    DespawnVariants();
    answerVariants = std::move(variants);
    onSelected = std::move(onSelect);
    onCounted = std::move(onAnalytics);
    messageParent->SetActive(true);
    messageHolder->SetActive(false);
    GetObject().SetActive(true);
    if (!needInterval) ui::ShieldFromSecondTap(GetObject());
    bringing = Start(Bring(isPopup, needInterval));
}

platform::Routine DialogMessageVariantsPanel::Bring(bool isPopup, bool needInterval) {
    if (needInterval) co_await platform::Seconds(ThinkingTime);
    views::LayOut();
    // Three answers on a panel 900 wide get 300 - 14 = 286 each.
    const double width = rect->Size().x / static_cast<double>(answerVariants.size()) - Between;
    for (std::size_t i = 0; i < answerVariants.size(); ++i) {
        const auto button = UIManager::UIPool().Spawn<UIDialogMessage>("Answer"_template, &*messageParent);
        if (!button) co_return;
        Answer& answer = answerVariants[i];
        const bool isPicture = IsPicture(answer);
        // A picture has no words of its own, so its key becomes one from the UI texts; hence
        // ShowTextMessage(true) below, which looks there.
        if (isPicture) answer.localizedKey = "send_photo_msg"_text;
        button->Show(answer);
        if (isPicture)
            button->ShowTextMessage(true);
        else
            button->ShowShortAnswer();
        button->FitInto(width);
        button->GetObject().SetName(fmt::format("answer {}", i));
        button->Appear();
        // It has to follow Show, which clears the callback.
        button->SetOnClickCallback([this, i] { OnMessageSelected(i); });
        views::LayOut();  // it has its place before anybody sees it
        co_await platform::EndOfFrame();
    }
    co_await platform::EndOfFrame();
    ShowBottomPanel(isPopup);
}

void DialogMessageVariantsPanel::OnMessageSelected(std::size_t index) {
    // A copy, which select may change. The id for storing is read after select has run, so that
    // order matters.
    Answer answer = answerVariants.at(index);
    const bool isPriced = answer.crystalPrice > 0;
    // A free answer skips the payment. If paying fails, the shop opens and the answers stay, so
    // the player can choose again.
    if (isPriced && !UserData::SpendCrystals(answer.crystalPrice, game::CoinsSpendTargetKind::DialogMessage)) {
        UIManager::CreateShopWindow({}, {}, {});
        return;
    }
    // The third answer, index 2, is stored as 2 and counted as 3; a priced one is stored as 4 and
    // counted as 5, wherever it stands.
    const int number = isPriced ? BoughtAnswer : static_cast<int>(index);
    const OnAnalytics count = onCounted;
    if (const OnSelect select = onSelected) select(answer);
    if (count) count(number + 1);
    UserData::InsertSelectedMessage(answer.id, number);
    ui::SoundManager::Instance().PlaySound(onMessageSelectedSoundName);
    DespawnVariants();
}

void DialogMessageVariantsPanel::DespawnVariants() {
    // Stopped first, or Bring would go on adding buttons to the emptied parent.
    bringing.Stop();
    while (!messageParent->Children().empty()) UIManager::UIPool().Despawn(*messageParent->Children().back());
}

void DialogMessageVariantsPanel::HideAllObjects(bool isPopup) {
    DespawnVariants();
    messageHolder->SetActive(false);
    ShowBottomPanel(isPopup);
}

void DialogMessageVariantsPanel::ShowBottomMessage(std::string locKey, bool /*isPopup*/, bool /*isTutorial*/) {
    messageParent->SetActive(false);
    // A line already shown keeps its text; ShowVariants or HideAllObjects switches it off before
    // another can be set.
    if (messageHolder->IsActiveSelf()) return;
    messageHolder->SetActive(true);
    GetObject().SetActive(true);
    if (IsDeliveryNext()) locKey = "dialog_delivery_close_btn"_text;
    messageLbl->SetKey(locKey);
    ShowBottomPanel(false);
}

void DialogMessageVariantsPanel::ShowBottomPanel(bool /*isPopup*/) {
    if (needToChangeSize) rect->size.y = PanelHeight;
}

void DialogMessageVariantsPanel::ShowCloseBtn(bool /*isTutorial*/, const std::string& locKey) {
    ShowBottomMessage(locKey.empty() ? "dialog_end_btn"_text : locKey, true, false);
}

void DialogMessageVariantsPanel::OnCloseBtnClicked() {
    messageParent->SetActive(true);
    UIManager::Instance().HideDialogWindow();
}

}  // namespace meta
