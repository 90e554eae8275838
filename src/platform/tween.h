#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <vector>

#include "platform/color.h"
#include "platform/ease.h"
#include "platform/ref.h"
#include "platform/vector2.h"

namespace platform {

class Object;
class TweenNode;

// Something with a colour that can be tweened: a sprite, a text, a whole group.
class Tinted : public virtual Watched {
public:
    virtual Color GetColor() const = 0;
    virtual void SetColor(Color color) = 0;

protected:
    ~Tinted() = default;
};

enum class LoopKind { Restart, ThereAndBack };
inline constexpr int Endless = -1;

// A handle of a movement. Making one does not start it: it starts when it is played or when the sequence that holds it
// gets there, and reads its start value in its first step. One that nobody plays is freed with its last handle. A
// handle of one that has ended is harmless.
class Tween {
public:
    Tween() = default;  // none
    Tween(const Tween& other);
    Tween(Tween&& other) noexcept;
    Tween& operator=(Tween other) noexcept;
    ~Tween();
    explicit operator bool() const { return IsAlive(); }

    Tween Over(double seconds) const;
    Tween AtSpeed(double unitsPerSecond) const;  // plays free, never in a sequence
    Tween With(Ease ease) const;                 // out-quad where none is named, linear for sequences
    Tween With(std::function<double(double)> curve) const;
    Tween StartAfter(double seconds) const;
    Tween Loop(int count, LoopKind kind = LoopKind::Restart) const;
    Tween InRealTime() const;
    Tween SetTimeScale(double scale) const;
    Tween SetTarget(const Watched& thing) const;  // KillTweensOf(thing) finds it, too, and it ends with the thing
    Tween KeepWhenDone() const;                   // can be played again, until killed or no handle is left
    Tween OnStart(std::function<void()> callback) const;  // before it reads its start value
    Tween OnStep(std::function<void()> callback) const;
    Tween OnComplete(std::function<void()> callback) const;  // replaces an earlier callback; an empty one clears it
    Tween OnKill(std::function<void()> callback) const;      // also after completion, when it is gone

    Tween Play() const;  // runs nothing inside the call
    void Pause() const;
    void GoTo(double seconds) const;  // the next step runs all that was passed
    void Kill() const;                // nothing more fires but OnKill, values stay
    void Complete() const;            // the rest fires in order, then completion
    void Finish() const;              // end values and completion, without the remaining callbacks

    bool IsAlive() const;     // made and not gone
    bool IsPlaying() const;   // played, not paused, not over
    bool IsOver() const;      // gone, or at its end
    double Duration() const;  // of one pass; with AtSpeed known once it has started
    double Elapsed() const;

    std::shared_ptr<std::exception_ptr> Failure() const;  // gets what the tween throws, for who waits for it

protected:
    explicit Tween(TweenNode* made);
    friend class TweenNode;
    friend class TweenEngine;

    enum class Part { Time, Look };
    TweenNode* Change(Part part) const;  // none when it is gone

    TweenNode* node = nullptr;
    unsigned turn = 0;
};

// What happens when, put in in any order. Everything runs in the order of its time; at equal times ends of tweens come
// first, then the order of insertion. A playing sequence takes new items; one whose time has passed counts as put in
// at the playhead. Once a sequence is inside another, it takes no more items, and its timing stays as it is.
class Sequence : public Tween {
public:
    Sequence();

    double Insert(double at, Tween item);  // answers the item's end; an empty handle adds nothing
    double Insert(double at, std::function<void()> callback);
    double Append(Tween item);
    double Append(std::function<void()> callback);
    double AppendPause(double seconds);
};

Tween MoveTo(Object& object, Vector2 local);
Tween MoveToInWorld(Object& object, Vector2 world);
Tween MoveXTo(Object& object, double local);
Tween MoveYTo(Object& object, double local);
Tween MoveBy(Object& object, Vector2 offset);  // additive: adds only its change, so that several can run at once
Tween ScaleTo(Object& object, Vector2 scale);
Tween ScaleTo(Object& object, double scale);
Tween ScaleBy(Object& object, Vector2 change);  // additive
Tween TurnTo(Object& object, double degrees);   // the shortest way
Tween TurnBy(Object& object, double degrees);   // additive; 720 turns it round twice
Tween Jump(Object& object, Vector2 local, double height, int jumps = 1);
Tween JumpInWorld(Object& object, Vector2 world, double height, int jumps = 1);
enum class PathSpace { Local, World };
Tween Follow(Object& object, std::vector<Vector2> points, PathSpace space = PathSpace::Local, bool facing = false);
Tween Punch(Object& object, Vector2 offset, int vibrato = 10, double elasticity = 1);  // additive, as the three below
Tween PunchScale(Object& object, Vector2 change, int vibrato = 10, double elasticity = 1);
Tween PunchAngle(Object& object, double degrees, int vibrato = 10, double elasticity = 1);
Tween Shake(Object& object, Vector2 strength, int vibrato = 10, double randomness = 90, bool fading = true);
Tween Fade(Tinted& thing, double alpha);
Tween ColorTo(Tinted& thing, Color color);
Tween Change(double from, double to, std::function<void(double)> set);
Tween ChangeTo(std::function<double()> get, double to, std::function<void(double)> set);

Tween After(double seconds, std::function<void()> callback);  // needs no Play()
Tween AfterInRealTime(double seconds, std::function<void()> callback);

// These reach only what was played and isn't over: free tweens and items of sequences, also items still to come. An
// object and its components are things of their own.
void KillTweensOf(const Watched& thing);
void CompleteTweensOf(const Watched& thing);
void KillAllTweens();
void CompleteAllTweens();

}  // namespace platform
