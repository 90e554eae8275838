/*
 * Slides a pooled menu in and out and opens the window chosen in it. The three click handlers all
 * go through Open, which takes a press only between Show and the start of Hide.
 */
#include "meta/room/menu/side_menu.h"

#include <utility>

#include "game/profile/story_progress.h"
#include "meta/ports/action_bus.h"
#include "meta/windows/ui_manager.h"
#include "ui/popups/second_tap.h"

namespace meta {
namespace {

constexpr int LastMessageBeforeFeed = 58;
constexpr double From = -420, There = -20, Away = -580;  // the menu's left edge, from that of the screen

}  // namespace

void SideMenu::Show(Callback onItemClicked) {
    onMenuItemClicked = std::move(onItemClicked);
    isOpen = true;
    // The feed opens after message 58: at 58 the button is off and dimmed, at 59 it is on.
    const bool hasFeed = game::UserData::LastMessageId() > LastMessageBeforeFeed;
    instagramButton->SetOn(hasFeed);
    instagramGroup->SetColor({1, 1, 1, hasFeed ? 1 : 0.45F});
    blockerImg->SetColor({0, 0, 0, 0});
    menuRect->SetPosition({From, 0});
    Slide(There, 0.7);
    ui::ShieldFromSecondTap(GetObject());
}

void SideMenu::Hide() {
    if (!std::exchange(isOpen, false)) return;
    // Goes back to the pool only when the slide is over, or it would vanish at once.
    Slide(Away, 0, [this] { UIManager::UIPool().Despawn(GetObject()); });
}

void SideMenu::Slide(double to, double dark, Callback onEnd) {
    constexpr double Time = 0.25;
    // Hide may come while the menu still slides in; two slides would pull it both ways.
    sliding.Kill();
    platform::Sequence slide;
    slide.Insert(0, platform::Fade(*blockerImg, dark).Over(Time));
    slide.Insert(0, platform::MoveTo(*menuRect, {to, 0}).Over(Time));
    sliding = slide.OnComplete(std::move(onEnd)).SetTarget(*this).Play();
}

template <auto& Window>
void SideMenu::Open(std::string_view action) {
    if (!isOpen) return;
    Window();
    // Taken out before it is called, so it runs at most once for each Show.
    if (const Callback then = std::exchange(onMenuItemClicked, {})) then();
    ActionBus::OnAction(action);
    Hide();
}

void SideMenu::OnTasksClicked() { Open<UIManager::CreateTasksWindow>("onTasksClicked"_action); }
void SideMenu::OnInstagramClicked() { Open<UIManager::CreateInstagramWindow>("onInstagramClicked"_action); }
void SideMenu::OnMessagesClicked() { Open<UIManager::CreateDialogsWindow>("onMessagesClicked"_action); }

}  // namespace meta
