#pragma once

#include <array>

#include "board_view/effects/m3_effect.h"
#include "platform/stage/sheet_animator.h"

namespace board_view {

// An effect of sheet clips, which is over with the last of them. Most effects hide each part whose clip is over.
class SheetEffect : public M3Effect {
public:
    void OnSpawned() override;
    void ResetEffect() override;

protected:
    using Animated = views::Part<stage::SheetAnimator>;
    void Begin(std::initializer_list<const Animated*> animators);  // with their default clips
    void Begin(stage::SheetAnimator& animator, std::string_view clip);
    void Watch(const Animated& animator);  // once, when it is made
    virtual bool HidesWhatIsOver() const { return true; }

    int animCount = 0;

private:
    void AnimCompleted(stage::SheetAnimator& animator);

    std::vector<stage::SheetAnimator*> watched;
    std::vector<platform::Subscription> ends;
};

// One clip and no more.
class SingleSheetEffect : public SheetEffect {
public:
    void Show() override { Begin({&animator}); }

protected:
    void Made() override {
        Watch(animator);
        SheetEffect::Made();
    }

private:
    Animated animator{*this, "Puff"};
};
class M3DustEffect : public SingleSheetEffect {};            // from under a finger
class M3BombMatchSpawnEffect : public SingleSheetEffect {};  // where a bonus appears
class M3TeleportInEffect : public SingleSheetEffect {};      // out of a portal

// Two leaves that sink to the ground.
class M3LeafEffect : public SheetEffect {
public:
    // From the template.
    std::string simpleColor = "#B8EF00";
    std::string immoColor = "#77D500";

    void UseImmo(bool isImmo);
    void Show() override { Begin({&leaf1Anim, &leaf2Anim}); }

protected:
    void Made() override;
    bool HidesWhatIsOver() const override { return false; }

private:
    views::Part<stage::SpriteView> leaf1{*this, "Leaf 1"};
    views::Part<stage::SpriteView> leaf2{*this, "Leaf 2"};
    Animated leaf1Anim{*this, "Leaf 1"};
    Animated leaf2Anim{*this, "Leaf 2"};
};

// A hedge that grows into a square.
class M3BushAppearEffect : public SheetEffect {
public:
    void Show() override { Begin({&frontAnim, &backAnim, &shadowAnim}); }

protected:
    void Made() override;

private:
    Animated backAnim{*this, "Back"};
    Animated frontAnim{*this, "Front"};
    Animated shadowAnim{*this, "Shadow"};
};

// What joins a growing hedge to the hedge beside or above it.
class M3BushConnectorAppearEffect : public SheetEffect {
public:
    double Duration() const override;  // of the clip for a hedge above, whichever is shown
    void SetDuration(double) override;
    void Show() override { Show(false); }
    void Show(bool isLeft);

protected:
    void Made() override;

private:
    Animated connector{*this, "Connector"};
};

// A wave of lightning that grows, with arcs around it.
class M3LightningEffect : public SheetEffect {
public:
    double waveScaleStep = 1;  // from the template: how much it grows in a second
    double halfDelta = 15;     // and how far an arc may be turned, in degrees

    void SetDuration(double seconds) override { animDuration = seconds; }
    void Show() override;
    void ResetEffect() override;

protected:
    void Made() override;

private:
    views::Part<platform::Object> waveContainer{*this, "Wave"};
    std::array<Animated, 4> waves{Animated{*this, "Wave A"}, Animated{*this, "Wave B"}, Animated{*this, "Wave C"},
                                  Animated{*this, "Wave D"}};
    views::Part<platform::Object> arcsA{*this, "Arcs A"};
    views::Part<platform::Object> arcsB{*this, "Arcs B"};
    platform::Tween showSeq;
    double animDuration = 1;
};

}  // namespace board_view
