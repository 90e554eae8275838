/*
 * Reads particle recipes from JSON, keeps them by name, and flies clouds of particles by them.
 * Play emits the burst; from then on LateUpdate moves the living, removes the dead, emits by the
 * rate and raises Finished when emission is over and none are left. Positions are in the object's
 * space if the recipe follows the object and in the world otherwise, and Emit, Birthplace and Draw
 * must agree on that. Draw changes nothing in the cloud.
 */
#include "platform/stage/particles.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <nlohmann/json.hpp>
#include <numbers>
#include <stdexcept>

#include "platform/clock.h"
#include "platform/random.h"
#include "platform/stage/content_files.h"
#include "platform/stage/painter.h"
#include "platform/stage/surroundings.h"

namespace stage {
namespace {

using Json = nlohmann::ordered_json;
using platform::Random;

// Entries of a map stay where they are when others are added, so the pointers that Find gives out
// and clouds hold remain valid.
std::map<std::string, ParticleRecipe, std::less<>> recipes;
MissingNames missing("particles");

// A single number becomes a span with equal ends, and a missing key leaves the standard as it is.
Span ReadSpan(const Json& entry, const char* key, Span standard) {
    if (!entry.contains(key)) return standard;
    if (!entry[key].is_array()) return {ValueOf<double>(entry, key), ValueOf<double>(entry, key)};
    const auto [least, most] = ValueOf<std::array<double, 2>>(entry, key);
    if (least > most) throw std::runtime_error(fmt::format("\"{}\" goes from {} down to {}", key, least, most));
    return {least, most};
}

Vector2 ReadVector(const Json& entry, const char* key) {
    const auto [x, y] = ValueOf<std::array<double, 2>>(entry, key, {});
    return {x, y};
}

Blend ReadBlend(const std::string& name) {
    if (name == "normal") return Blend::Normal;
    if (name == "additive") return Blend::Additive;
    if (name == "multiply") return Blend::Multiply;
    throw std::runtime_error("there is no \"blend\" " + name + "; there are normal, additive, multiply");
}

// Spans take their standards from the members of ParticleRecipe, but the other standards are
// written out again here, so a change there has to be made here as well.
ParticleRecipe Read(const Json& entry) {
    AllowOnly({"sprites", "burst", "rate", "duration", "loops", "life", "area", "direction", "speed", "drag", "gravity",
               "angle", "spin", "size", "endSize", "fadeFrom", "color", "blend", "followsObject"},
              entry);
    ParticleRecipe recipe;
    for (const auto& sprite : ValueOf<std::vector<std::string>>(entry, "sprites"))
        recipe.sprites.push_back(Sprites::Find(sprite));
    recipe.burst = ValueOf(entry, "burst", 0);
    recipe.rate = ValueOf(entry, "rate", 0.0);
    recipe.duration = ValueOf(entry, "duration", 0.0);
    recipe.loops = ValueOf(entry, "loops", false);
    if (recipe.sprites.empty()) throw std::runtime_error("\"sprites\" names no picture");
    // A burst alone is enough. A rate of 10 with no duration and no loops is refused, since it
    // would emit for no time.
    if (recipe.burst <= 0 && (recipe.rate <= 0 || (recipe.duration <= 0 && !recipe.loops)))
        throw std::runtime_error("none would ever fly, as it has neither a \"burst\" nor a \"rate\" that lasts");
    recipe.life = ReadSpan(entry, "life", recipe.life);
    // Draw divides the age by the life.
    if (recipe.life.least <= 0) throw std::runtime_error("\"life\" must be longer than 0");
    recipe.area = ReadVector(entry, "area");
    recipe.direction = ReadSpan(entry, "direction", recipe.direction);
    recipe.speed = ReadSpan(entry, "speed", recipe.speed);
    recipe.drag = ValueOf(entry, "drag", 0.0);
    recipe.gravity = ReadVector(entry, "gravity");
    recipe.angle = ReadSpan(entry, "angle", recipe.angle);
    recipe.spin = ReadSpan(entry, "spin", recipe.spin);
    recipe.size = ReadSpan(entry, "size", recipe.size);
    recipe.endSize = ValueOf(entry, "endSize", 1.0);
    recipe.fadeFrom = ValueOf(entry, "fadeFrom", 0.5);
    if (entry.contains("color")) {
        const auto color = ValueOf<std::vector<float>>(entry, "color");
        if (color.size() < 3) throw std::runtime_error("\"color\" needs red, green and blue, each from 0 to 1");
        // Alpha may be left out and is then 1.
        recipe.color = {color[0], color[1], color[2], color.size() > 3 ? color[3] : 1.0F};
    }
    recipe.blend = ReadBlend(ValueOf<std::string>(entry, "blend", "normal"));
    recipe.followsObject = ValueOf(entry, "followsObject", false);
    return recipe;
}

// Equal ends give their value without using up a random number.
double Within(Span span) {
    return span.least == span.most ? span.least : Random::ForLooks().Real(span.least, span.most);
}

}  // namespace

void ParticleRecipe::Load(const std::filesystem::path& folder) {
    // Read throws before Add is reached, so a faulty file never leaves half a recipe behind.
    ForEachContentFile(folder, [](const std::string& name, const Json& content) { Add(name, Read(content)); });
}

const ParticleRecipe* ParticleRecipe::Find(std::string_view name) {
    if (auto found = recipes.find(name); found != recipes.end()) return &found->second;
    missing.Warn(name);
    return nullptr;
}

bool ParticleRecipe::Has(std::string_view name) { return recipes.contains(name); }

const ParticleRecipe& ParticleRecipe::Add(std::string name, ParticleRecipe recipe) {
    // A recipe under a known name is replaced in place, so clouds that already point to it go on
    // with the new one.
    return recipes[std::move(name)] = std::move(recipe);
}

// Living particles stay, so playing again adds a burst to them. Without a recipe nothing runs, and
// Finished isn't raised.
void Particles::Play() {
    time = owed = 0;
    isEmitting = isRunning = recipe != nullptr;
    if (isRunning) Emit(recipe->burst);
}

// isRunning stays set, so LateUpdate carries on with the living and raises Finished after the
// last.
void Particles::Stop() { isEmitting = false; }

void Particles::Clear() {
    particles.clear();
    isEmitting = isRunning = false;
}

// Answers in the space the particles live in. toWorld leads there already, whereas the outline of
// a shape goes through the world and has to come back for those that follow the object.
Vector2 Particles::Birthplace(const Affine& toWorld) const {
    const Sprite* sprite = shape ? shape->GetSprite() : nullptr;
    if (!sprite) {
        Vector2 half = recipe->area / 2;
        return toWorld.Apply(Vector2{Within({-half.x, half.x}), Within({-half.y, half.y})});
    }
    Vector2 point;
    int tries = 0;
    // Tries random points in the sprite's box until one is covered. After 50 the last is taken
    // even if it lies outside, so that a thin or empty outline can't hold up the frame.
    do point = {Within({sprite->drawn.left, sprite->drawn.right}), Within({sprite->drawn.bottom, sprite->drawn.top})};
    while (!sprite->Covers(point) && ++tries < 50);
    Vector2 world = shape->PictureToWorld().Apply(point);
    return recipe->followsObject ? GetObject().ToLocal(world) : world;
}

void Particles::Emit(int count) {
    double unit = Surroundings::SpriteScale(GetObject());
    // Scales the recipe's lengths by the unit first, then places them in the world, unless the
    // particles follow the object and Draw's placement does that.
    Affine toWorld = (recipe->followsObject ? Affine() : GetObject().ToWorld()).Apply(Affine::Of({}, 0, {unit, unit}));
    // The determinant tells how areas grow, its root how lengths do: stretched by 2 and by 8,
    // sizes and gravity grow by 4. Gravity is not turned with the object, but velocity is, through
    // the axes of toWorld.
    double scale = std::sqrt(std::abs(toWorld.Determinant()));
    // Recipes given to Add directly haven't passed the checks in Read, so the list may be empty.
    for (int i = 0; i < count && !recipe->sprites.empty(); ++i) {
        double direction = Within(recipe->direction) * std::numbers::pi / 180, speed = Within(recipe->speed);
        Vector2 velocity{std::cos(direction) * speed, std::sin(direction) * speed};
        Particle particle{.sprite = Random::ForLooks().Pick(recipe->sprites),
                          .position = Birthplace(toWorld),
                          .velocity = toWorld.x * velocity.x + toWorld.y * velocity.y,
                          .gravity = recipe->gravity * scale,
                          .angle = Within(recipe->angle),
                          .spin = Within(recipe->spin),
                          .size = Within(recipe->size) * scale,
                          .age = 0,
                          .life = Within(recipe->life),
                          .color = {recipe->color.r * color.r, recipe->color.g * color.g, recipe->color.b * color.b,
                                    recipe->color.a * color.a}};
        // Keeps null sprites out, which Draw relies on.
        if (particle.sprite) particles.push_back(particle);
    }
}

void Particles::Move(Particle& particle, double seconds) const {
    particle.age += seconds;
    // The exponential makes the loss by drag independent of the frame rate: with a drag of 1, two
    // steps of half a second leave 0.61 times 0.61, the same 37 % as one whole second.
    particle.velocity = particle.velocity * std::exp(-recipe->drag * seconds) + particle.gravity * seconds;
    particle.position += particle.velocity * seconds;
    particle.angle += particle.spin * seconds;
}

void Particles::LateUpdate() {
    if (!isRunning) return;
    double seconds = platform::Clock::Delta();
    // Moving comes before emitting, so new particles are first drawn at their birthplace with age
    // 0.
    for (Particle& particle : particles) Move(particle, seconds);
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (isEmitting) {
        double before = std::exchange(time, time + seconds);
        // Counts only the part of the frame that lies within the duration. With a duration of 1,
        // 0.9 gone and a frame of 0.25, that is 0.1; at a rate of 35 this owes 3.5, so 3 fly and
        // 0.5 stays owed for the next frame.
        double emitting = recipe->loops ? seconds : std::clamp(recipe->duration - before, 0.0, seconds);
        owed += emitting * recipe->rate;
        int whole = static_cast<int>(owed);
        owed -= whole;
        Emit(whole);
        // With only a burst the duration is 0, so this ends emission in the first update.
        if (!recipe->loops && time >= recipe->duration) isEmitting = false;
    }
    if (isEmitting || !particles.empty()) return;
    // Reset before the event, so that a listener can call Play again and the cloud keeps running.
    isRunning = false;
    Finished.Raise();
}

void Particles::Draw(Painter& painter, const Affine& place) {
    if (!recipe) return;
    // Those that stay in the world are drawn from there.
    Affine view = recipe->followsObject ? place : place.Apply(GetObject().ToWorld().Inverse());
    for (const Particle& particle : particles) {
        if (!particle.sprite->texture) continue;
        double part = particle.age / particle.life;
        // Goes evenly from the first size to the end size: with an endSize of 0.5, half way
        // through life it is 0.75.
        double size = particle.size * (1 + (recipe->endSize - 1) * part);
        Color shown = particle.color;
        // With fadeFrom 0.5, three quarters through life half of the alpha is left. LateUpdate
        // keeps part below 1, so a fadeFrom of 1 never fades and never divides by 0.
        if (part > recipe->fadeFrom) shown.a *= static_cast<float>((1 - part) / (1 - recipe->fadeFrom));
        painter.Draw(*particle.sprite->texture, *particle.sprite,
                     view.Apply(Affine::Of(particle.position, particle.angle, {size, size})), shown, recipe->blend);
    }
}

}  // namespace stage
