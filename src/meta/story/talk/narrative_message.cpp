/*
 * Shows a text one line at a time. Show styles the window and loads toSay, SayNextLine cuts the
 * first line off it, and Click repeats that until nothing is left, then asks UIManager to hide the
 * message.
 */
#include "meta/story/talk/narrative_message.h"

#include "meta/story/bubbles/story_words.h"
#include "meta/windows/ui_manager.h"
#include "ui/popups/second_tap.h"

namespace meta {

void NarrativeMessage::Show(const std::string& key, const OnCancel& /*onFinish*/, bool needBG) {
    constexpr double SizeOnNight = 44, SizeOverRoom = 54;
    constexpr double AboveFaces = 300;
    stage::TextStyle style = messageLbl->Style();
    style.size = needBG ? SizeOnNight : SizeOverRoom;
    messageLbl->SetStyle(style);
    messageLbl->GetObject().SetPosition({0, needBG ? 0 : AboveFaces});
    bg->GetObject().SetActive(needBG);
    LeaveRoomAlone(!needBG);
    toSay = DialogText(key);
    SayNextLine();
    NarrativeLines::OnShow.Raise();
}

void NarrativeMessage::SayNextLine() {
    constexpr double ComingTime = 0.35;
    const std::string line = toSay.substr(0, toSay.find('\n'));
    // Takes the line break along: "A\nB" leaves "B". On the last line the count runs one past the
    // end, which erase allows.
    toSay.erase(0, line.size() + 1);
    messageLbl->SetText(line);
    messageLbl->SetColor({1, 1, 1, 0});
    platform::Fade(*messageLbl, 1).Over(ComingTime).Play();
    ui::ShieldFromSecondTap(GetObject());
}

void NarrativeMessage::LeaveRoomAlone(bool isAlone) {
    UIManager& windows = UIManager::Instance();
    // If the room's UI was already hidden by someone else, the flag stays false, so Hide won't
    // bring it back.
    if (isAlone == isRoomAlone || (isAlone && windows.IsRoomUIHidden())) return;
    isRoomAlone = isAlone;
    windows.SetUIVisibility(!isAlone);
}

void NarrativeMessage::Hide() {
    LeaveRoomAlone(false);
    UIManager::UIPool().Despawn(GetObject());
}

void NarrativeMessage::Click() {
    if (toSay.empty())
        UIManager::Instance().HideNarrativeMessage();
    else
        SayNextLine();
}

}  // namespace meta
