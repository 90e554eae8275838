/*
 * Shows the game's own widgets on one page: buttons open popups, a dialog, a tooltip, a menu and
 * another screen, while two bars and a speech bubble keep changing by themselves. The layout comes
 * from templates, and the page finds its parts there by name. Made connects everything once; from
 * then on presses, Update and the Talk routine do the work.
 */
#include "gallery/game_widgets_page.h"

#include <fmt/core.h>

#include <cmath>
#include <utility>

#include "framework/popups/popup_manager.h"
#include "platform/clock.h"
#include "platform/templates.h"
#include "ui/popups/ui_controller.h"
#include "ui/widgets/input/animated_button.h"
#include "ui/widgets/screens/screen_manager.h"
#include "ui/widgets/texts/animated_progressbar.h"
#include "ui/widgets/texts/text_sizer.h"
#include "ui/widgets/utilities/progress_bar.h"

namespace gallery {
namespace {

struct MorningSignal {};

class MorningPopup : public framework::SignalPopup<MorningSignal> {
public:
    // The popup has no button of its own here, so the tap beside it is switched on before it is
    // ever shown.
    MorningPopup() { closeFromTapOnBack = true; }
};

class GameWidgetsPage : public views::View {
protected:
    void Made() override {
        OnPress(*popup, [this] { overlays->ShowPopup("note"); });
        OnPress(*dialog, [this] {
            overlays->ShowDialog(
                std::vector<ui::DialogPage>{{"The house turned over. It has done so since Tuesday."},
                                            {"Somebody downstairs has written again.\nThere is no downstairs."}});
        });
        OnPress(*tooltip, [this] { ShowTime(); });
        OnPress(*menu, [this] { ShowMenu(); });
        OnPress(*signal, [this] { signals.Fire<MorningSignal>(); });
        // exchange hands back the old value while flipping the flag: the first press finds false
        // and opens "night", the second finds true and opens "world".
        OnPress(*blink,
                [this] { ui::ScreenManager::OpenScreen(std::exchange(isNight, !isNight) ? "world" : "night"); });
        // The signal button only fires into the bus. The manager gets that same bus here, learns
        // the popup's template and then ties the signal to it.
        popups = &GetObject().Add<framework::PopupManager>();
        popups->Construct(signals);
        popups->Know<MorningPopup>("Morning Popup");
        popups->DeclareShowPopUpSignal<MorningSignal, MorningPopup>();
        Start(Talk());
    }
    void Update() override {
        // Swings between 0 and 1 without leaving that range: 0 at the start, 1 after about 3.14 s,
        // 0 again after about 6.28 s.
        const double part = 0.5 - 0.5 * std::cos(platform::Clock::Now());
        stripes->SetFillAmount(part);
        plain->Amount = part;
    }

private:
    // The subscriptions are collected in the page, so the buttons are heard as long as it lives.
    void OnPress(ui::AnimatedButton& button, std::function<void()> deed) {
        heard.push_back(button.OnClick.Subscribe([deed](const auto&) { deed(); }));
    }

    void ShowTime() {
        // A point 64 above the button's middle, turned from the button's coordinates into the
        // world's.
        const platform::Vector2 above = tooltip->GetObject().ToWorld({0, 64});
        overlays->ShowTooltip(
            ui::TooltipRect(above, {0.5, 0}),
            [] { return fmt::format("Up for {:.1f} seconds", platform::Clock::Now()); }, "above");
    }

    // Each look gives both the caption and the sprite: "pillow" asks for "bramble_pillow_neutral".
    void ShowMenu() {
        std::vector<ui::ContextMenuVariant> looks;
        for (const char* look : {"pillow", "topknot", "firework"})
            looks.push_back({stage::Sprites::Find(fmt::format("bramble_{}_neutral", look)), look});
        overlays->ShowContextMenu(menu->GetObject().ToWorld({0, -40}), std::move(looks));
    }

    platform::Routine Talk() {
        while (true) {
            for (const char* words :
                 {"Five more minutes.", "I'm up. My legs will follow.",
                  "I'm getting out in five minutes. I said so in April, and I will say so in May."}) {
                // The bubble is updated after the words are set, since they differ much in length.
                // A full round of three takes 7.5 s.
                bubble->Text()->SetText(words);
                bubble->ForceUpdate();
                co_await platform::Seconds(2.5);
            }
        }
    }

    // These names must match those in the "Game Widgets Page" layout.
    views::Part<ui::AnimatedButton> popup{*this, "Popup"};
    views::Part<ui::AnimatedButton> dialog{*this, "Dialog"};
    views::Part<ui::AnimatedButton> tooltip{*this, "Tooltip"};
    views::Part<ui::AnimatedButton> menu{*this, "Menu"};
    views::Part<ui::AnimatedButton> signal{*this, "Signal"};
    views::Part<ui::AnimatedButton> blink{*this, "Blink"};
    views::Part<ui::UIController> overlays{*this, "Overlays"};
    views::Part<ui::TextSizer> bubble{*this, "Bubble"};
    views::Part<ui::AnimatedProgressbar> stripes{*this, "Stripes"};
    views::Part<ui::ProgressBar> plain{*this, "Plain"};
    framework::SignalBus signals;
    framework::PopupManager* popups = nullptr;
    bool isNight = false;
    std::vector<platform::Subscription> heard;
};

}  // namespace

void HangGameWidgets(platform::Object& wall) {
    // Has to come before the page is made, as Made refers to this template by name.
    platform::Templates::Add("Morning Popup", [](platform::Object& root) {
        platform::Templates::Build("Morning Paper", root);
        root.Add<MorningPopup>();
    });
    platform::Templates::Make("Game Widgets Page", &wall).Add<GameWidgetsPage>();
}

}  // namespace gallery
