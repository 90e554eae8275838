/*
 * Builds the tweens that change a number, an alpha or a colour. The engine calls Begin when the
 * tween starts, which is where a start value is read from the thing or the getter, and then Show
 * with eased progress for each step. Fade and ColorTo are tied to their thing and end with it,
 * while the number tweens are free and reach their value only through the functions given.
 */
#include <cmath>
#include <functional>

#include "platform/tweening/property_motions.h"
#include "platform/tweening/tween_engine.h"

namespace platform {
namespace {

class NumberChange : public Motion {
public:
    NumberChange(double start, double end, std::function<void(double)> write)
        : from(start), to(end), set(std::move(write)) {}

    // The pass is ignored, so each pass of a loop covers the same range again.
    void Show(double progress, int) override { set(Between(from, to, progress)); }
    double Distance() const override { return std::abs(to - from); }

protected:
    double from;

private:
    double to;
    std::function<void(double)> set;
};

class NumberChangeFromNow : public NumberChange {
public:
    // The 0 only holds the place until Begin; a speed is turned into a duration after that, so
    // Distance sees the real start.
    NumberChangeFromNow(std::function<double()> read, double end, std::function<void(double)> write)
        : NumberChange(0, end, std::move(write)), get(std::move(read)) {}

    void Begin() override { from = get(); }

private:
    std::function<double()> get;
};

// Leaves the other channels as they are.
class AlphaChange : public Motion {
public:
    AlphaChange(Tinted& faded, double end) : thing(faded), to(end) {}

    void Begin() override { from = thing.GetColor().a; }
    void Show(double progress, int) override {
        // Read anew each time, so that a change of the other channels during the fade isn't
        // undone.
        Color color = thing.GetColor();
        color.a = static_cast<float>(Between(from, to, progress));
        thing.SetColor(color);
    }
    double Distance() const override { return std::abs(to - from); }

private:
    // A bare reference: the tween's subject must be this same thing, so that the engine stops
    // before writing to one that is gone.
    Tinted& thing;
    double from = 1;
    double to;
};

class ColorChange : public Motion {
public:
    ColorChange(Tinted& colored, Color end) : thing(colored), to(end) {}

    void Begin() override { from = thing.GetColor(); }
    void Show(double progress, int) override {
        const auto mix = [progress](float a, float b) { return static_cast<float>(Between<double>(a, b, progress)); };
        // Writes alpha too, so with a Fade on the same thing the one shown later wins.
        thing.SetColor({mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)});
    }

private:
    Tinted& thing;
    Color from;
    Color to;
};

}  // namespace

Tween Fade(Tinted& thing, double alpha) { return TweenEngine::Make<AlphaChange>(thing, thing, alpha); }
Tween ColorTo(Tinted& thing, Color color) { return TweenEngine::Make<ColorChange>(thing, thing, color); }

// What the function writes to must outlast the tween, unless a target is tied to it.
Tween Change(double from, double to, std::function<void(double)> set) {
    return TweenEngine::MakeFree<NumberChange>(from, to, std::move(set));
}

Tween ChangeTo(std::function<double()> get, double to, std::function<void(double)> set) {
    return TweenEngine::MakeFree<NumberChangeFromNow>(std::move(get), to, std::move(set));
}

}  // namespace platform
