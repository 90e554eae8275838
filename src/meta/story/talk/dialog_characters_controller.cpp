/*
 * Moves and lights the two portraits of a talk, the other character on the left and the player's
 * own on the right. Reset prepares both sides out of view and slides them in; LetIn then exchanges
 * the left one alone. With each message SetOwnMessageState sets the speaker's face and brightens
 * that side while the other dims. Slides move the portraits' parents, whereas the highlight scales
 * the portraits themselves, so the two can run at once.
 */
#include "meta/story/talk/dialog_characters_controller.h"

#include <algorithm>

#include "game/registry/data_manager.h"

namespace meta {

using game::DialogAuthorEmotion;
using platform::Object;

namespace {

constexpr double SilentScale = 0.98;
constexpr double SlideWay = 640, SlideTime = 0.7;

}  // namespace

void DialogCharactersController::Reset(const game::DialogAuthorScriptableObject& character, double delay) {
    ShowOther(character);
    // Looked up before SetEmotion(true, ...) below, which does nothing without it.
    if (!ownCharacter) ownCharacter = game::DataManager::Instance().GetMainCharacter();
    // A highlight still running would go on changing the scale and colour that are set next.
    StopSequence();
    for (stage::SpriteView* portrait : {&*leftCharacter, &*rightCharacter}) {
        portrait->SetColor(deactiveColor);
        portrait->GetObject().SetScale(SilentScale);
    }
    SetEmotion(true, DialogAuthorEmotion::Neutral);
    ResetToDefault();
    // An earlier SlideIn may still be waiting out its delay and would bring the sides in too soon.
    sliding.Stop();
    sliding = Start(SlideIn(delay));
}

void DialogCharactersController::ShowOther(const game::DialogAuthorScriptableObject& character) {
    // Only the address is kept, so the character has to outlive its time on the stage.
    curCharacter = &character;
    auto& place = *leftCharacter->GetObject().Find<views::Rect>();
    // Characters listed in hanging are fixed to the edge at 1, others to the one at 0. The pivot
    // follows the anchor, so the highlight scales a portrait from that edge and doesn't pull it
    // away.
    place.anchor.y = std::ranges::find(hanging, character.authorName) != hanging.end() ? 1 : 0;
    place.pivot = platform::Vector2{0.5, place.anchor.y};
    SetEmotion(false, DialogAuthorEmotion::Neutral);
}

void DialogCharactersController::LetIn(const game::DialogAuthorScriptableObject& character) {
    // Compared by address: the same character stays where it is and keeps its present face.
    if (curCharacter == &character) return;
    ShowOther(character);
    Object& side = *leftCharacter->GetObject().Parent();
    // Otherwise an unfinished slide would go on pulling the side while the new one starts from
    // -640.
    platform::KillTweensOf(side);
    side.SetPosition({-SlideWay, 0});
    // Half of SlideTime, so 0.35 seconds against 0.7 for the opening.
    platform::MoveXTo(side, 0).Over(SlideTime / 2).With(platform::Ease::OutCubic).Play();
}

void DialogCharactersController::ResetToDefault() {
    leftCharacter->GetObject().Parent()->SetPosition({-SlideWay, 0});
    rightCharacter->GetObject().Parent()->SetPosition({SlideWay, 0});
}

platform::Routine DialogCharactersController::SlideIn(double delay) {
    if (delay > 0) co_await platform::Seconds(delay);
    for (const stage::SpriteView* portrait : {&*leftCharacter, &*rightCharacter})
        platform::MoveXTo(*portrait->GetObject().Parent(), 0).Over(SlideTime).With(platform::Ease::OutCubic).Play();
}

void DialogCharactersController::ChangeCharacterHighlight(bool isOwnMessage) {
    StopSequence();
    // The four tweens are all inserted at 0 and so run together: one portrait goes to full scale
    // and activeColor while the other goes to 0.98 and deactiveColor.
    platform::Sequence change;
    const auto set = [&](stage::SpriteView& portrait, bool speaks) {
        change.Insert(0, platform::ScaleTo(portrait.GetObject(), speaks ? 1 : SilentScale).Over(animationDuration));
        change.Insert(0, platform::ColorTo(portrait, speaks ? activeColor : deactiveColor).Over(animationDuration));
    };
    set(*leftCharacter, !isOwnMessage);
    set(*rightCharacter, isOwnMessage);
    charactersSequence = change.SetTarget(*this).Play();
}

void DialogCharactersController::SetOwnMessageState(bool isOwnMessage, DialogAuthorEmotion emotion) {
    SetEmotion(isOwnMessage, emotion);
    ChangeCharacterHighlight(isOwnMessage);
}

void DialogCharactersController::SetEmotion(bool isOwnMessage, DialogAuthorEmotion emotion) {
    // A side without a character yet is skipped and keeps its sprite.
    if (const auto* character = isOwnMessage ? ownCharacter : curCharacter)
        (isOwnMessage ? rightCharacter : leftCharacter)->SetSprite(character->GetEmotionSprite(emotion));
}

void DialogCharactersController::StopSequence() { charactersSequence.Kill(); }

}  // namespace meta
