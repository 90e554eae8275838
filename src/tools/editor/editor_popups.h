/*
 * Declares the editor's progress panel, a toggle that also takes right clicks, and two popups that
 * ask for values. Parts are bound to child objects by name and operations to the methods they run,
 * so those strings have to match the scene. The popups hold their callbacks and subscriptions as
 * members, set in Show and Made.
 */
#pragma once

#include <functional>
#include <string>

#include "platform/free_values.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/text_field.h"
#include "views/toggle.h"
#include "views/view.h"

namespace tools {

// Tells how far long work with files has got.
class ProgressPanel : public views::View {
public:
    void Show(bool isWriting);
    void Hide();
    void Tell(const std::string& text) { infoText->SetText(text); }

private:
    views::Part<> writingLabel{*this, "writingLabel"};
    views::Part<> readingLabel{*this, "readingLabel"};
    views::Part<> indicator{*this, "indicator"};
    views::Part<stage::TextView> infoText{*this, "infoText"};
    // Kept so that Show and Hide can stop the endless turning.
    platform::Tween turning;
};

// A right click flips a toggle as a left one does.
class FilterToggle : public platform::Component {
    void Created() override;
    platform::Subscription onRightClick;
};

// Asks for the name of a level.
class CreateLevelPopup : public views::View {
public:
    using OnCreate = std::function<void(const std::string& name)>;
    // The error is shown from the start, so a caller can ask again after a failure, with the name
    // already filled in.
    void Show(const std::string& error, const std::string& levelName, OnCreate onCreate);
    void Hide();

protected:
    void Made() override;
    void Update() override;

private:
    void OnCreateClicked();
    void ShowError(const std::string& error) { errorText->SetText(error); }
    void Refuse(const std::string& error);

    views::Part<views::TextField> nameField{*this, "nameField"};
    views::Part<stage::TextView> errorText{*this, "errorText"};
    // Leads to the same check as the field's Entered, so a name is tested alike either way.
    views::Operation create{*this, "OnCreateClicked", [this] { OnCreateClicked(); }};
    views::Operation hide{*this, "Hide", [this] { Hide(); }};
    OnCreate _onCreate;
    platform::Subscription onEntered;
};

// Three chances that a new piece takes the colour of another, and a switch that keeps the groups small at the start.
class Tap2SmartDropPopup : public views::View {
public:
    using Settings = platform::FreeValues;
    void Show(const Settings& present, std::function<void(const Settings&)> onSaved);
    void Close() { GetObject().SetActive(false); }

protected:
    void Made() override;
    void Update() override;

private:
    struct Percent {
        // Points at a field of the same popup, so a copy of the popup would still refer to the old
        // one's fields.
        views::Part<views::TextField>* field;
        const char* name;
    };
    void ShowPercent(const Percent& input) const;
    void ParseInput(const Percent& input, const std::string& text);
    void OnOkClicked();

    views::Part<views::Toggle> Toggle{*this, "Toggle"};
    views::Part<views::TextField> Input1{*this, "Input1"};
    views::Part<views::TextField> Input2{*this, "Input2"};
    views::Part<views::TextField> Input3{*this, "Input3"};
    // Goes by the same index as onEnded, so another field needs a place there too. It is declared
    // earlier and so outlives the subscriptions that refer to it.
    const Percent inputs[3]{
        {&Input1, "compliment_down"}, {&Input2, "compliment_side_single"}, {&Input3, "compliment_side_any"}};
    views::Operation ok{*this, "OnOkClicked", [this] { OnOkClicked(); }};
    views::Operation cancel{*this, "OnCancelClicked", [this] { Close(); }};

    // A working copy: edits reach the caller through Saved, and cancelling just leaves them here
    // until the next Show replaces them.
    Settings settings;
    std::function<void(const Settings&)> Saved;
    platform::Subscription onEnded[3];
};

}  // namespace tools
