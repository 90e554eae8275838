/*
 * Declares the head of a chat, whose status line ShowWritingStatus and StopWritingStatus switch on
 * and off, independently of ShowAuthor.
 */
#pragma once

#include <string>

#include "game/registry/story_cast.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/tween.h"
#include "views/view.h"

namespace meta {

// Whom one talks to, and whether he is writing.
class DialogStatusPanel : public views::View {
public:
    void ShowAuthor(const game::DialogScriptableObject& dialogInfo);
    void ShowWritingStatus(const std::string& authorName);
    void StopWritingStatus();

private:
    views::Part<stage::TextView> authorLbl{*this, "Name"};
    views::Part<stage::TextView> statusLbl{*this, "Status"};
    views::Part<stage::SpriteView> avatarImg{*this, "Avatar"};

    // Kept so that the endless dots can be killed; its steps write to statusLbl.
    platform::Tween writingSequence;
};

}  // namespace meta
