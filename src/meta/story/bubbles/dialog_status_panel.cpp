/*
 * Fills the head of a chat with the partner's name and picture, and animates a status line while
 * he writes. That animation is endless, so StopWritingStatus has to end it.
 */
#include "meta/story/bubbles/dialog_status_panel.h"

#include "game/registry/data_manager.h"
#include "meta/story/bubbles/story_words.h"

namespace meta {

void DialogStatusPanel::ShowAuthor(const game::DialogScriptableObject& dialogInfo) {
    authorLbl->SetText(SpeakerOf(dialogInfo));
    avatarImg->SetSprite(dialogInfo.avatar);
}

void DialogStatusPanel::ShowWritingStatus(const std::string& /*authorName*/) {
    constexpr double DotTime = 0.25;
    writingSequence.Kill();
    platform::Sequence dots;
    // Four steps of 0.25 seconds: a round lasts one second.
    for (const char* shown : {".", "..", "...", ""}) {
        dots.Append([this, shown] {
            statusLbl->SetText(game::DataManager::GetUILocalization("dialog_typing_lbl"_text) + shown);
        });
        dots.AppendPause(DotTime);
    }
    writingSequence = dots.Loop(platform::Endless).SetTarget(*this).Play();
}

void DialogStatusPanel::StopWritingStatus() {
    // Killed before the text is cleared, or the next step would write the status again.
    writingSequence.Kill();
    statusLbl->SetText("");
}

}  // namespace meta
