/*
 * Runs the editor's small windows: the turning sign for file work, the question for a level's name
 * and the percentages for new pieces. Both popups take a callback in Show and call it only once
 * the input is confirmed. A bad name keeps its popup open with an error, while a bad percentage is
 * replaced by the last good one.
 */
#include "tools/editor/editor_popups.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "platform/stage/keys.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/pointer_targets.h"
#include "platform/stage/right_button.h"
#include "tools/library/level_folder.h"
#include "ui/popups/second_tap.h"

namespace tools {

void ProgressPanel::Show(bool isWriting) {
    constexpr double rotateDuration = 3;
    writingLabel->SetActive(isWriting);
    readingLabel->SetActive(!isWriting);
    GetObject().SetActive(true);
    // Show may be called while the sign turns. The old tween has to end first, or two would set
    // the same angle.
    turning.Kill();
    indicator->SetAngle(0);
    turning = platform::TurnBy(*indicator, -360)
                  .Over(rotateDuration)
                  .With(platform::Ease::Linear)
                  .Loop(platform::Endless)
                  .Play();
}

void ProgressPanel::Hide() {
    turning.Kill();
    GetObject().SetActive(false);
}

void FilterToggle::Created() {
    onRightClick = stage::RightButton::Clicked().Subscribe([this](stage::Vector2 place) {
        // All these toggles hear all right clicks, so each checks that it is itself the topmost
        // target there. One that is covered stays as it is.
        const stage::PointerTarget* target = stage::PointerTargets::TopAt(place);
        if (target && &target->GetObject() == &GetObject()) target->Clicked.Raise();
    });
}

void CreateLevelPopup::Made() {
    onEntered = nameField->Entered.Subscribe([this] { OnCreateClicked(); });
}

void CreateLevelPopup::Show(const std::string& error, const std::string& levelName, OnCreate onCreate) {
    _onCreate = std::move(onCreate);
    GetObject().SetActive(true);
    ShowError(error);
    nameField->SetText(levelName);
    nameField->Begin();
}

void CreateLevelPopup::Hide() { GetObject().SetActive(false); }

void CreateLevelPopup::Update() {
    if (stage::Keys::WentDown("Escape")) Hide();
}

void CreateLevelPopup::Refuse(const std::string& error) {
    ShowError(error);
    nameField->Begin();
}

void CreateLevelPopup::OnCreateClicked() {
    std::string name = nameField->Text();
    // A name of spaces alone finds nothing, and the limit makes this erase all of it. The next
    // search then gives npos, which wraps to 0 when 1 is added.
    name.erase(0, std::min(name.find_first_not_of(' '), name.size()));
    name.erase(name.find_last_not_of(' ') + 1);
    if (name.empty()) return Refuse("level name is empty");
    if (!LevelFolder::IsNameForAFile(name)) return Refuse("no file can have this name");
    Hide();
    // The callback is taken out before it runs, so it can call Show again and set a new one.
    std::exchange(_onCreate, {})(name);
}

void Tap2SmartDropPopup::Made() {
    for (std::size_t i = 0; i < std::size(inputs); ++i)
        onEnded[i] = (*inputs[i].field)->Ended.Subscribe([this, &input = inputs[i]](const std::string& text) {
            ParseInput(input, text);
        });
}

// Return saves, also when nobody writes in a field.
void Tap2SmartDropPopup::Update() {
    if (stage::Keys::WentDown("Return") || stage::Keys::WentDown("Keypad Enter")) OnOkClicked();
}

void Tap2SmartDropPopup::Show(const Settings& present, std::function<void(const Settings&)> onSaved) {
    constexpr double Usual = 0.5;
    settings = present;
    Saved = std::move(onSaved);
    GetObject().SetActive(true);
    Toggle->SetOn(settings.Bool("generation_at_start", false));
    for (const Percent& input : inputs) {
        // A missing value becomes 0.5 in the copy, shows as 50 and is saved on OK even if nobody
        // touches it.
        settings.SetNumber(input.name, settings.Number(input.name, Usual));
        ShowPercent(input);
    }
    ui::ShieldFromSecondTap(GetObject());
}

void Tap2SmartDropPopup::ShowPercent(const Percent& input) const {
    constexpr double Hair = 0.0001;  // 0.29 * 100 is a little less than 29
    (*input.field)->SetText(std::to_string(static_cast<int>(settings.Number(input.name, 0) * 100 + Hair)));
}

// What is no whole number up to a hundred changes nothing.
void Tap2SmartDropPopup::ParseInput(const Percent& input, const std::string& text) {
    int percent = -1;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), percent);
    // "45" is stored as 0.45. "45%", "101", "-3" and an empty text fail, and ShowPercent puts the
    // old number back.
    if (error == std::errc() && end == text.data() + text.size() && percent >= 0 && percent <= 100)
        settings.SetNumber(input.name, percent / 100.0);
    ShowPercent(input);
}

void Tap2SmartDropPopup::OnOkClicked() {
    // The fields have written their values when they ended, but the toggle is read just here.
    settings.SetBool("generation_at_start", Toggle->IsOn());
    Saved(settings);
    Close();
}

}  // namespace tools
