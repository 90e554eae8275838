/*
 * Makes the punches and shakes, which swing a property around its value and leave it where it was.
 * Swing does the adding and remembers how much of the present value is its own; Punching and
 * Shaking just say how far off the property should be at a given progress. Since differences are
 * added, other tweens can move the same property meanwhile.
 */
#include <cmath>
#include <cstdint>
#include <numbers>
#include <utility>

#include "platform/random.h"
#include "platform/tweening/object_properties.h"
#include "platform/tweening/property_motions.h"
#include "platform/tweening/tween_engine.h"

namespace platform {
namespace {

// Swings a property of an object around its value, and ends where it began. Only its change is added.
template <typename Property>
class Swing : public Motion {
public:
    using Value = typename Property::Value;
    explicit Swing(Object& swung) : object(swung) {}

    void Begin() override { added = {}; }
    // The call is virtual, so a Shaking draws a new seed for each later pass.
    void Again() override { Begin(); }
    void Show(double progress, int) override {
        // At and beyond both ends the offset is exactly 0, so neither rounding nor an overshooting
        // ease leaves anything behind.
        const Value wanted = progress <= 0 || progress >= 1 ? Value{} : Offset(progress);
        Property::Set(object, Property::Get(object) + (wanted - added));
        added = wanted;
    }
    // The exchange sets the share to 0, so a second call takes nothing more away.
    void TakeBack() override { Property::Set(object, Property::Get(object) - std::exchange(added, {})); }

protected:
    virtual Value Offset(double progress) const = 0;

private:
    Object& object;
    Value added{};
};

// Swings out, back beyond its place by the elasticity, and so on, ever less.
template <typename Property>
class Punching : public Swing<Property> {
public:
    using Value = typename Property::Value;
    Punching(Object& punched, Value first, int vibrato, double elasticity)
        : Swing<Property>(punched), offset(first), swings(std::max(vibrato, 1)), back(elasticity) {}

protected:
    Value Offset(double progress) const override {
        // One half wave for each swing, fading evenly to 0. With 4 swings, progress 0.125 gives
        // 0.875 of the offset and progress 0.375 gives -0.625, which an elasticity of 0.5 reduces
        // to -0.3125.
        const double swing = std::sin(progress * swings * std::numbers::pi) * (1 - progress);
        return offset * (swing < 0 ? swing * back : swing);
    }

private:
    Value offset;
    int swings;
    double back;
};

// Goes to and fro along a random line, each time turned from it by up to the randomness in degrees.
class Shaking : public Swing<LocalPlace> {
public:
    Shaking(Object& shaken, Vector2 most, int vibrato, double directionChange, bool fades)
        : Swing(shaken), strength(most), swings(std::max(vibrato, 1)), randomness(directionChange), isFading(fades) {}

    void Begin() override {
        Swing::Begin();
        seed = static_cast<std::uint32_t>(Random::ForLooks().Below(1 << 30));
    }

protected:
    Vector2 Offset(double progress) const override {
        // The sides are joined by one more leg than there are swings, as the way out from rest and
        // the way back count too. With 3 swings, progress 0.3 gives 1.2: a fifth of the way from
        // side 1 to side 2.
        const double swing = progress * (swings + 1);
        const int last = static_cast<int>(swing);
        return Between(Side(last), Side(last + 1), swing - last) * (isFading ? 1 - progress : 1);
    }

private:
    Vector2 Side(int number) const {
        if (number == 0 || number > swings) return {};
        // Half a turn for each number makes it go to and fro. With a randomness of 90, a noise of
        // 0.75 turns a side by 45 degrees. Number 0 has no side of its own, so its noise serves to
        // turn the whole line.
        const double turned = 180.0 * number + randomness * (2 * Noise(number) - 1) + 360 * Noise(0);
        const double angle = turned * std::numbers::pi / 180;
        return {strength.x * std::cos(angle), strength.y * std::sin(angle)};
    }

    double Noise(int number) const {  // from 0 to 1, the same for the same number
        // Worked out from the seed, not drawn anew, because Offset asks for the same side in many
        // steps and it must not move between them. Unsigned numbers wrap around without harm.
        std::uint32_t bits = seed + static_cast<std::uint32_t>(number) * 0x9E3779B9u;
        bits = (bits ^ (bits >> 16)) * 0x85EBCA6Bu;
        bits = (bits ^ (bits >> 13)) * 0xC2B2AE35u;
        return (bits ^ (bits >> 16)) / 4294967296.0;
    }

    Vector2 strength;
    int swings;
    double randomness;
    bool isFading;
    std::uint32_t seed = 0;
};

}  // namespace

Tween Punch(Object& object, Vector2 offset, int vibrato, double elasticity) {
    return TweenEngine::Make<Punching<LocalPlace>>(object, object, offset, vibrato, elasticity);
}

Tween PunchScale(Object& object, Vector2 change, int vibrato, double elasticity) {
    return TweenEngine::Make<Punching<LocalScale>>(object, object, change, vibrato, elasticity);
}

Tween PunchAngle(Object& object, double degrees, int vibrato, double elasticity) {
    return TweenEngine::Make<Punching<LocalAngle>>(object, object, degrees, vibrato, elasticity);
}

Tween Shake(Object& object, Vector2 strength, int vibrato, double randomness, bool fading) {
    return TweenEngine::Make<Shaking>(object, object, strength, vibrato, randomness, fading);
}

}  // namespace platform
