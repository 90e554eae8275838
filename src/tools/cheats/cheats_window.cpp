/*
 * Draws the cheat menu from the sections that Cheats keeps and runs it frame by frame. Show picks
 * a tab and marks the layout as outdated; Update watches for the gesture, rebuilds when the mark
 * is set, and otherwise scrolls to a section that was just opened. The window's own clicks just
 * change state and set the mark, so no button is destroyed while its click is still being handled.
 * What a toggle or slider is set to lives in its CheatsElement and so outlasts a rebuild.
 */
#include "tools/cheats/cheats_window.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/asked_names.h"
#include "platform/stage/keys.h"
#include "platform/stage/pointer.h"
#include "platform/templates.h"
#include "tools/cheats/cheats.h"
#include "views/button.h"
#include "views/slider.h"
#include "views/text_field.h"
#include "views/toggle.h"

namespace tools {
namespace {

// FocusOn counts a header and each row as one RowHeight, so holders laid out with other heights
// would throw its sums off.
constexpr double RowWidth = 1500;
constexpr double RowHeight = 76;

const char* TemplateOf(CheatsElement::Kind kind) {
    switch (kind) {
        case CheatsElement::Kind::Button:
            return "CheatMenuButton"_template;
        case CheatsElement::Kind::Toggle:
            return "CheatMenuToggle"_template;
        case CheatsElement::Kind::Slider:
            return "CheatMenuSlider"_template;
        case CheatsElement::Kind::Input:
            return "CheatMenuButtonWithInput"_template;
        default:
            return "CheatMenuLabel"_template;
    }
}

}  // namespace

void CheatsWindow::Made() {
    // Only root goes inactive. Update looks for the gesture before it asks whether root is active,
    // so a hidden window can still be opened.
    root->SetActive(false);
    // A change while the window is hidden needs no mark, since Show sets it anyway.
    onDirty = CheatsSection::LayoutBecameDirty.Subscribe([this] { isOutdated = IsShown(); });
}

void CheatsWindow::Show() {
    if (root->IsActiveSelf()) return;
    root->SetActive(true);
    opened = nullptr;
    Cheats::AskLevel(*this);
    // The tab from last time is kept while some section still has it. Otherwise the first
    // section's tab is taken, and with no sections the name stays empty.
    if (std::ranges::find(Cheats::Sections(), currentTab, &CheatsSection::Tab) == Cheats::Sections().end())
        currentTab.clear();
    if (currentTab.empty() && !Cheats::Sections().empty()) currentTab = Cheats::Sections().front().Tab;
    isOutdated = true;
}

void CheatsWindow::Hide() { root->SetActive(false); }

void CheatsWindow::Update() {
    constexpr int Fingers = 4;
    const bool haveFour = stage::Pointer::DownCount() == Fingers;
    const bool isAsked = haveFour || (stage::Keys::WentDown("`") && !views::TextField::Writing());
    if (isAsked && toggleCheats) Toggle();
    // Four fingers count once: the frame that toggles leaves this false, and it stays false while
    // they are held. A frame without a request makes it true again. A key press that comes while
    // it is false toggles nothing and only makes it true.
    toggleCheats = !isAsked || (!toggleCheats && !haveFour);
    // A rebuild leaves opened alone, so the scrolling waits for the first Update that has nothing
    // to rebuild.
    if (std::exchange(isOutdated, false))
        RebuildLayout();
    else if (CheatsSection* section = std::exchange(opened, nullptr))
        FocusOn(*section);  // its rows have their places by now
    if (!root->IsActiveSelf()) return;
    for (const Shown& each : shown) {
        each.Refresh();
        // Compared with the width asked for, not the one in the row: a stretched element would
        // differ from that in every frame and cause endless rebuilds.
        isOutdated |= each.element->GetWidth() != each.width;  // it says something else
    }
}

void CheatsWindow::Shown::Refresh() const {
    const bool isEnabled = element->IsEnabled();
    // The caption is asked for again in each Update while the window is shown, which is how
    // dynamic labels stay current.
    caption->SetText(element->caption());
    whole->SetColor({1, 1, 1, isEnabled ? 1 : 0.4F});
    whole->SetTakesTouch(isEnabled);
}

// Opens a section that is alone in its tab.
void CheatsWindow::SwitchToTab(const std::string& name) {
    currentTab = name;
    auto& sections = Cheats::Sections();
    if (std::ranges::count(sections, name, &CheatsSection::Tab) == 1)
        std::ranges::find(sections, name, &CheatsSection::Tab)->IsExpanded = true;
    isOutdated = true;
}

// Scrolls so that its end can be seen, unless its header would be gone.
void CheatsWindow::FocusOn(CheatsSection& section) {
    const auto heightOf = [](CheatsSection& listed) {
        return RowHeight * static_cast<double>(1 + (listed.IsExpanded ? listed.BuildRows(RowWidth).size() : 0));
    };
    double top = 0;
    for (CheatsSection& listed : Cheats::Sections()) {
        if (&listed == &section) break;
        if (listed.Tab == currentTab) top += heightOf(listed);
    }
    // With a view 600 high, a section at 760 with 3 rows is 304 high, so the place is min(760,
    // 464) = 464 and its end just fits. With 11 rows it is 912 high, min(760, 1072) = 760, and the
    // header stays at the top.
    const double place = std::min(top, top + heightOf(section) - scroll->GetObject().Find<views::Rect>()->Size().y);
    if (place > scroll->Place()) scroll->GoTo(place);
}

platform::Object& CheatsWindow::AddButton(platform::Object& parent, const char* view, const std::string& caption,
                                          double width, std::function<void()> onClick) {
    platform::Object& made = platform::Templates::Make(view, &parent);
    made.SetName(caption);
    made.Find<views::Rect>()->size = {width - 6, RowHeight - 6};
    auto& text = *made.FindBelow<stage::TextView>();
    // A template with a field has a "Value" child, and the caption gives up that much room: at
    // width 300 and a field of 100 it gets 170.
    const double beside = made.Child("Value") ? made.Child("Value")->Find<views::Rect>()->size.x : 0;
    text.GetObject().Find<views::Rect>()->size = {width - 30 - beside, RowHeight - 16};
    text.SetText(caption);
    // AddRow passes no onClick, because Listen subscribes to the controls itself.
    if (auto* button = made.Find<views::Button>(); button && onClick)
        clicks.push_back(button->Clicked.Subscribe(std::move(onClick)));
    return made;
}

void CheatsWindow::RebuildLayout() {
    // Both are emptied before the objects go, since shown holds pointers into them and clicks the
    // subscriptions to their controls.
    shown.clear();
    clicks.clear();
    for (platform::Object* holder : {&*tabs, &*contentHolder})
        for (platform::Object* child : std::vector(holder->Children())) child->Destroy();

    std::vector<std::string> names;
    for (const CheatsSection& section : Cheats::Sections())
        if (std::ranges::find(names, section.Tab) == names.end()) names.push_back(section.Tab);
    double whole = 0;
    for (const std::string& name : names) whole += Cheats::CalcTextWidth(name);
    // Tabs are stretched to fill the row but never shrunk: widths of 300, 200 and 250 add up to
    // 750 and are doubled, while a sum of 2000 stays as it is.
    for (const std::string& name : names)
        AddButton(*tabs, name == currentTab ? "CheatMenuHeader"_template : "CheatMenuTab"_template, name,
                  Cheats::CalcTextWidth(name) * std::max(1.0, RowWidth / whole), [this, name] { SwitchToTab(name); });

    for (CheatsSection& section : Cheats::Sections()) {
        if (section.Tab != currentTab) continue;
        // The section is held by reference, so it must keep its address for as long as this click
        // is subscribed.
        AddButton(*contentHolder, "CheatMenuHeader"_template, section.Header, RowWidth, [this, &section] {
            section.IsExpanded = !section.IsExpanded;
            if (section.IsExpanded) opened = &section;
            isOutdated = true;
        });
        if (!section.IsExpanded) continue;
        for (const auto& row : section.BuildRows(RowWidth)) AddRow(row);
    }
}

void CheatsWindow::AddRow(const std::vector<CheatsSection::Placed>& row) {
    platform::Object& holder = platform::Templates::Make("CheatMenuRow"_template, &*contentHolder);
    for (const auto& [element, width] : row) {
        platform::Object& made = AddButton(holder, TemplateOf(element->kind), element->caption(), width, {});
        shown.push_back({made.FindBelow<stage::TextView>(), &made.Add<stage::Group>(), element, element->GetWidth()});
        if (platform::Object* bounds = made.Child("Bounds")) bounds->SetActive(element->boundsVisible);
        Listen(made, *element);
    }
}

// Each control hands over what it is set to.
void CheatsWindow::Listen(platform::Object& made, CheatsElement& element) {
    // Asked again at the moment of use, as Refresh blocks touches only once per Update and Entered
    // comes from the field, not from a click.
    const auto use = [&element](const std::string& value) {
        if (element.IsEnabled()) element.onUse(value);
    };
    auto* field = made.FindBelow<views::TextField>();
    if (auto* button = made.FindBelow<views::Button>())
        clicks.push_back(button->Clicked.Subscribe([use, field] { use(field ? field->Text() : ""); }));
    if (field) field->letters = element.letters;
    if (field) clicks.push_back(field->Entered.Subscribe([use, field] { use(field->Text()); }));
    if (auto* toggle = made.FindBelow<views::Toggle>()) {
        // Set before Switched is subscribed to, so showing the stored state can't call onUse. The
        // slider below keeps the same order.
        toggle->SetOn(element.value != 0);
        clicks.push_back(toggle->Switched.Subscribe([use, &element](bool isOn) {
            element.value = isOn;
            use(isOn ? "1" : "0");
        }));
    }
    if (auto* slider = made.FindBelow<views::Slider>()) {
        slider->least = element.least;
        slider->most = element.most;
        slider->isWhole = element.onlyWhole;
        slider->SetValue(element.value);
        const auto showNumber = [&element, number = made.Child("Number")->Find<stage::TextView>()] {
            number->SetText(fmt::format("{:.{}f}", element.value, element.onlyWhole ? 0 : 2));
        };
        showNumber();
        clicks.push_back(slider->Moved.Subscribe([use, &element, showNumber](double value) {
            element.value = value;
            showNumber();
            // The number is handed over with six decimals even when it is whole, so 3 arrives as
            // "3.000000", while the label shows "3".
            use(std::to_string(value));
        }));
    }
}

}  // namespace tools
