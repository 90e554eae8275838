#include "meta/story/talk/narrative_message.h"

#include "meta/story/bubbles/story_words.h"
#include "meta/windows/ui_manager.h"
#include "ui/popups/second_tap.h"

namespace meta {

void NarrativeMessage::Show(const std::string& key, const OnCancel& /*onFinish*/, bool needBG) {
    constexpr double SizeOnNight = 44, SizeOverRoom = 54;
    constexpr double ComingTime = 0.35;
    stage::TextStyle style = messageLbl->Style();
    style.size = needBG ? SizeOnNight : SizeOverRoom;
    messageLbl->SetStyle(style);
    messageLbl->SetText(DialogText(key));
    messageLbl->SetColor({1, 1, 1, 0});
    platform::Fade(*messageLbl, 1).Over(ComingTime).Play();
    bg->GetObject().SetActive(needBG);
    ui::ShieldFromSecondTap(GetObject());
    NarrativeLines::OnShow.Raise();
}

void NarrativeMessage::Hide() { UIManager::UIPool().Despawn(GetObject()); }

void NarrativeMessage::Click() { UIManager::Instance().HideNarrativeMessage(); }

}  // namespace meta
