#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "platform/event.h"
#include "platform/pool.h"
#include "platform/stage/drawn.h"
#include "platform/stage/sprite_view.h"
#include "platform/tween.h"

namespace stage {

struct Span {
    double least = 0;
    double most = 0;
};

// What a cloud of particles is like. Read from content/particles/<name>.json, with the members below as keys; a span is
// [least, most] or one number. Lengths are in board units, also on a canvas, angles in degrees, times in seconds.
struct ParticleRecipe {
    std::vector<const Sprite*> sprites;  // one at random each
    int burst = 0;                       // at once, when it begins
    double rate = 0;                     // then so many a second
    double duration = 0;                 // for so long
    bool loops = false;                  // until it is stopped
    Span life{0.5, 0.5};
    Vector2 area{};  // they appear in a box of this size
    Span direction{0, 360};
    Span speed{};
    double drag = 0;  // how fast speed is lost: 1 leaves 37 % after a second, 2 leaves 14 %
    Vector2 gravity{};
    Span angle{};
    Span spin{};
    Span size{1, 1};        // 1 is the sprite's own
    double endSize = 1;     // when it dies, in parts of its size at first
    double fadeFrom = 0.5;  // the part of its life after which it fades
    Color color{};
    Blend blend = Blend::Normal;
    bool followsObject = false;  // else they stay in the world where they flew off

    static void Load(const std::filesystem::path& folder);
    static bool Has(std::string_view name);
    static const ParticleRecipe* Find(std::string_view name);  // none when missing, with one warning a name
    static const ParticleRecipe& Add(std::string name, ParticleRecipe recipe);
};

// A cloud of particles at its object's place.
class Particles : public Drawn, public platform::Tinted, public platform::PoolListener {
public:
    explicit Particles(const ParticleRecipe* itsRecipe = nullptr) : recipe(itsRecipe) {}
    explicit Particles(std::string_view recipeName) : Particles(ParticleRecipe::Find(recipeName)) {}

    // For new particles. The living ones take its drag, end size, fading, blend and followsObject, too.
    void SetRecipe(const ParticleRecipe* newRecipe) { recipe = newRecipe; }

    void Play();
    void Stop();                                       // no new ones; the living die out
    void Clear();                                      // all at once, without raising Finished
    void SetShape(SpriteView* view) { shape = view; }  // they appear inside its outline; none: in the recipe's area
    bool IsPlaying() const { return isEmitting; }
    int Count() const { return static_cast<int>(particles.size()); }

    Color GetColor() const override { return color; }
    void SetColor(Color newColor) override { color = newColor; }  // of those to come

    platform::Event<> Finished;  // no new ones come and the last is gone

    void Draw(Painter& painter, const Affine& place) override;
    void OnDespawned() override { Clear(); }  // the next user's cloud is another one

protected:
    void LateUpdate() override;  // when everything has moved

private:
    struct Particle {
        const Sprite* sprite;
        Vector2 position;
        Vector2 velocity;
        Vector2 gravity;
        double angle, spin, size, age, life;
        Color color;
    };
    void Emit(int count);
    Vector2 Birthplace(const Affine& toWorld) const;
    void Move(Particle& particle, double seconds) const;

    const ParticleRecipe* recipe;
    platform::Ref<SpriteView> shape;
    std::vector<Particle> particles;
    Color color{};
    double time = 0;
    double owed = 0;  // parts of a particle
    bool isEmitting = false;
    bool isRunning = false;
};

}  // namespace stage
