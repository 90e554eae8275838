#pragma once

#include "board_view/destroy/m3_destroy_view.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// Breaks up in sheet clips, one for each part of the layout. A part goes when its clip is over, the view with the last.
// A part's own order is added to that of the view.
class M3SheetDestroyView : public M3DestroyView {
public:
    void SetSortOrder(int order) override;
    void Play() override;
    void OnSpawned() override { StopAll(); }
    void OnDespawned() override;

protected:
    struct Part {
        stage::SheetAnimator* animator;
        stage::SpriteView* sprite;
        int order;
    };
    void Made() override;
    virtual void PlayPart(const Part& part, std::size_t /*number*/) { part.animator->Play(); }

    std::vector<Part> parts;

private:
    void Collect(platform::Object& object);
    void StopAll() const;

    std::vector<platform::Subscription> ends;
};

// These differ in their layouts alone.
class M3SouvenirDestroyView : public M3SheetDestroyView {};
class M3ShellDestroyView : public M3SheetDestroyView {};
class M3SlimeDestroyView : public M3SheetDestroyView {};  // of honey, too
class M3DuckDestroyView : public M3SlimeDestroyView {};
class M3Snow1DestroyView : public M3SheetDestroyView {};
class M3Snow2DestroyView : public M3SheetDestroyView {};
class M3IceDestroyView : public M3SheetDestroyView {};
class M3FireworksDestroyView : public M3SheetDestroyView {};
class M3FireworksDamageView : public M3SheetDestroyView {};
class M3GraniteBDestroyView : public M3SheetDestroyView {};
class M3HoneyPotDestroyView : public M3SheetDestroyView {};
class M3EvoBomb2DestroyView : public M3SheetDestroyView {};
class M3EvoBomb3DestroyView : public M3SheetDestroyView {};
class M3EvoBomb4DestroyView : public M3SheetDestroyView {};

// Shards of a box, each tilted by chance.
class M3BoxDestroyView : public M3SheetDestroyView {
protected:
    void PlayPart(const Part& part, std::size_t number) override;
};
class M3Box1DestroyView : public M3BoxDestroyView {};
class M3Box2DestroyView : public M3BoxDestroyView {};
class M3Box3DestroyView : public M3BoxDestroyView {};

// Chips, tinted by how many lives the rock had.
class M3GraniteADestroyView : public M3SheetDestroyView {
public:
    void SetTintColor(engine::M3Color, stage::Color tint) override;
};

// The soil falls in, with a clip for each number of lives.
class M3GroundDestroyView : public M3SheetDestroyView {
public:
    void SetLives(int lives) override { level = lives; }

protected:
    void PlayPart(const Part& part, std::size_t number) override;

private:
    int level = 1;
};

// Two of its parts are leaves.
class M3BushDestroyView : public M3SheetDestroyView {
protected:
    void PlayPart(const Part& part, std::size_t number) override;
};

// Three layers in the colours of the marble; a chameleon's change while it goes.
class M3MarbleDestroyView : public M3SheetDestroyView {
public:
    void SetupElement(engine::M3ElementKind kind, engine::M3Color color) override;
    void Play() override;
    void OnDespawned() override;

private:
    platform::Sequence colorSeq;
};

// Where a kite strikes: two blasts, and over them a shade that fades.
class RocketExplosion : public M3SheetDestroyView {
public:
    void SetSortOrder(int order) override;
    void Play() override;
    void OnDespawned() override;

private:
    views::Part<stage::SpriteView> darkBack{*this, "Shade"};
    platform::Tween destroySequence;
};

}  // namespace board_view
