#pragma once

#include <string>
#include <vector>

#include "game/registry/story_cast.h"
#include "platform/stage/sprite_view.h"
#include "views/rect.h"
#include "views/view.h"

namespace meta {

// The two who talk: the other one on the left, the player's own character on the right. Who speaks is lit and steps
// forward.
class DialogCharactersController : public views::View {
public:
    void Reset(const game::DialogAuthorScriptableObject& character, double delay);  // they come in from the sides
    void LetIn(const game::DialogAuthorScriptableObject& character);                // takes the other one's place
    void ResetToDefault();                                                          // both out of sight
    void ChangeCharacterHighlight(bool isOwnMessage);
    void SetOwnMessageState(bool isOwnMessage, game::DialogAuthorEmotion emotion);  // the highlight, and another face
    void SetEmotion(bool isOwnMessage, game::DialogAuthorEmotion emotion);          // the face alone
    void StopSequence();

    platform::Color activeColor{1, 1, 1, 1}, deactiveColor{0.55F, 0.52F, 0.7F, 1};
    double animationDuration = 0.3;
    std::vector<std::string> hanging;  // who hangs from the upper edge; others stand on the lower one

private:
    platform::Routine SlideIn(double delay);
    void ShowOther(const game::DialogAuthorScriptableObject& character);

    views::Part<stage::SpriteView> leftCharacter{*this, "Left Character"};
    views::Part<stage::SpriteView> rightCharacter{*this, "Right Character"};
    const game::DialogAuthorScriptableObject* curCharacter = nullptr;
    const game::DialogAuthorScriptableObject* ownCharacter = nullptr;
    platform::Tween charactersSequence;
    platform::Running sliding;
};

}  // namespace meta
