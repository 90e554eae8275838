/*
 * Moves an object and its children by several clips at once. Step first raises Preparing, then
 * takes each unpaused run forward and calls the markers it passes, and last poses. For a pose,
 * Collect adds each run's weight and values to the shared targets, and Apply writes the result and
 * clears them for the next one. A target is made when a track is first collected and remembers the
 * value it found, which Disabled writes back.
 */
#include "platform/stage/clip_mixer.h"

#include <algorithm>
#include <cmath>

#include "platform/log.h"
#include "platform/stage/sprite_view.h"

namespace stage {
namespace {

// An empty path gives the root itself; Body/Eyes goes to Body and then to its child Eyes, and ends
// with null as soon as one is missing.
Object* FindChild(Object& root, std::string_view path) {
    Object* found = &root;
    while (found && !path.empty()) {
        std::size_t end = std::min(path.find('/'), path.size());
        found = found->Child(path.substr(0, end));
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return found;
}

double TimeInClip(const Clip& clip, double time) {
    if (clip.wrap != ClipWrap::Loop) return std::clamp(time, 0.0, clip.length);
    // fmod keeps the sign of the time: with a length of 2, 5 becomes 1, but -0.5 stays negative
    // and needs the length added to become 1.5.
    double inPass = std::fmod(time, clip.length);
    return inPass < 0 ? inPass + clip.length : inPass;
}

const Sprite* SpriteAt(const ClipTrack& track, double time) {
    const Sprite* shown = track.sprites.empty() ? nullptr : track.sprites.front().second;
    for (const auto& [from, sprite] : track.sprites)
        if (from <= time) shown = sprite;
    return shown;
}

bool IsFlag(ClipProperty property) { return property == ClipProperty::Sprite || property == ClipProperty::Active; }

}  // namespace

ClipRun& ClipMixer::Add(const Clip& clip) {
    inputs.push_back({});
    inputs.back().run.clip = &clip;
    return inputs.back().run;
}

void ClipMixer::Remove(ClipRun& run) {
    inputs.remove_if([&](const Input& input) { return &input.run == &run; });
}

std::vector<const Clip*> ClipMixer::Clips() const {
    std::vector<const Clip*> clips;
    for (const Input& input : inputs) clips.push_back(input.run.clip);
    return clips;
}

void ClipMixer::StopGraph() {
    if (!std::exchange(isRunning, false)) return;
    GraphStopped.Raise();
}

void ClipMixer::Step(double seconds) {
    if (!isRunning) return;
    Preparing.Raise(seconds);
    std::vector<ClipRun*> runs;  // a marker may add or remove some
    for (Input& input : inputs)
        if (!input.run.isPaused) runs.push_back(&input.run);
    // Each run is looked up again before it is touched, as a marker of an earlier one may have
    // removed it; one added meanwhile waits for the next step.
    for (ClipRun* run : runs)
        if (std::any_of(inputs.begin(), inputs.end(), [&](const Input& input) { return &input.run == run; }))
            Advance(*run, seconds);
    // A marker may have switched the object off; a pose now would cover the values that Disabled
    // put back.
    if (IsActive()) Pose();
}

// Calls what was passed on the way, in each pass of a loop again. A marker at the very start fires with the first step.
void ClipMixer::Advance(ClipRun& run, double seconds) {
    double before = run.time, after = before + seconds * run.speed;
    run.time = after;
    if (after >= run.duration) run.isDone = true;
    if (run.weight <= 0 || run.clip->markers.empty() || after <= before) return;
    // A marker may remove the run, so from here on only the clip and local values are used.
    const Clip& clip = *run.clip;
    bool loops = clip.wrap == ClipWrap::Loop;
    double lastPass = loops ? std::floor(after / clip.length) : 0;
    // With a length of 2, a step from 1.5 to 4.5 covers passes 0 to 2, and a marker at 0.5 is
    // called for 2.5 and 4.5.
    for (double pass = loops ? std::floor(before / clip.length) : 0; pass <= lastPass; ++pass)
        for (const ClipMarker& marker : clip.markers) {
            double at = marker.time + pass * clip.length;
            // A marker at the exact end of a step belongs to that step and not to the following
            // one, so it isn't called twice.
            bool isPassed = at > before || (at == before && before == 0);
            if (isPassed && at <= after) Call(marker.operation);
        }
}

void ClipMixer::Call(const std::string& operation) {
    // Goes from the object upwards and stops at the first receiver that returns true; one that
    // returns false lets the search go on.
    for (const Object* at = &GetObject(); at; at = at->Parent())
        for (std::size_t i = 0; i < at->Components().size(); ++i)
            if (auto* receiver = dynamic_cast<MarkerReceiver*>(at->Components()[i].get()))
                if (receiver->OnMarker(operation)) return;
    platform::LogWarning("{}: a clip calls {}, which nothing there or above knows", GetObject().Way(), operation);
}

// Clips that move the same property at the same path share one target, and that is what mixes
// them.
std::size_t ClipMixer::FindTarget(const ClipTrack& track) {
    for (std::size_t i = 0; i < targets.size(); ++i)
        if (targets[i].property == track.property && targets[i].path == track.path) return i;
    Target target{.path = track.path, .property = track.property, .object = FindChild(GetObject(), track.path)};
    if (target.object) {
        target.tinted = target.object->Find<platform::Tinted>();
        target.view = target.object->Find<SpriteView>();
        target.restValue = target.Read();
        if (target.view) target.restSprite = target.view->GetSprite();
        const bool isColor = track.property >= ClipProperty::Red && track.property <= ClipProperty::Alpha;
        if ((isColor && !target.tinted) || (track.property == ClipProperty::Sprite && !target.view))
            platform::LogWarning("{}: a clip paints {}, which shows nothing", GetObject().Way(), track.path);
    } else if (std::ranges::none_of(targets, [&](const Target& other) { return other.path == track.path; })) {
        platform::LogWarning("{}: a clip moves {}, which is not there", GetObject().Way(), track.path);
    }
    targets.push_back(std::move(target));
    return targets.size() - 1;
}

double ClipMixer::Target::Read() const {
    Color color = tinted ? tinted->GetColor() : Color();
    switch (property) {
        case ClipProperty::X:
            return object->Position().x;
        case ClipProperty::Y:
            return object->Position().y;
        case ClipProperty::Angle:
            return object->Angle();
        case ClipProperty::ScaleX:
            return object->Scale().x;
        case ClipProperty::ScaleY:
            return object->Scale().y;
        case ClipProperty::Red:
            return color.r;
        case ClipProperty::Green:
            return color.g;
        case ClipProperty::Blue:
            return color.b;
        case ClipProperty::Alpha:
            return color.a;
        case ClipProperty::Active:
            return object->IsActiveSelf();
        case ClipProperty::Sprite:
            break;
    }
    return 0;
}

void ClipMixer::Target::Write(double value) {
    // x and y, or the parts of a colour, are separate targets, so each write starts from the
    // present state and changes only its own part.
    Vector2 position = object->Position(), scale = object->Scale();
    Color color = tinted ? tinted->GetColor() : Color();
    auto part = static_cast<float>(value);
    switch (property) {
        case ClipProperty::X:
            return object->SetPosition({value, position.y});
        case ClipProperty::Y:
            return object->SetPosition({position.x, value});
        case ClipProperty::Angle:
            return object->SetAngle(value);
        case ClipProperty::ScaleX:
            return object->SetScale({value, scale.y});
        case ClipProperty::ScaleY:
            return object->SetScale({scale.x, value});
        case ClipProperty::Red:
            color.r = part;
            break;
        case ClipProperty::Green:
            color.g = part;
            break;
        case ClipProperty::Blue:
            color.b = part;
            break;
        case ClipProperty::Alpha:
            color.a = part;
            break;
        case ClipProperty::Active:
            return object->SetActive(value >= 0.5);
        case ClipProperty::Sprite:
            return;
    }
    if (tinted) tinted->SetColor(color);
}

void ClipMixer::Collect(Input& input, double time, double weight) {
    const auto& tracks = input.run.clip->tracks;
    // Done once for each track of an input. Indexes are kept instead of pointers because targets
    // may move in memory as it grows.
    for (std::size_t i = input.targets.size(); i < tracks.size(); ++i) input.targets.push_back(FindTarget(tracks[i]));
    time = TimeInClip(*input.run.clip, time);
    for (std::size_t i = 0; i < tracks.size(); ++i) {
        Target& target = targets[input.targets[i]];
        target.weight += weight;
        if (!IsFlag(target.property)) target.sum += weight * tracks[i].curve.At(time);
        // Of equal weights the one collected first stays the heaviest.
        if (weight <= target.heaviest) continue;
        target.heaviest = weight;
        target.heaviestTrack = &tracks[i];
        target.heaviestTime = time;
    }
}

void ClipMixer::Apply() {
    for (std::size_t i = 0; i < targets.size(); ++i) {
        Target& target = targets[i];
        double weight = std::exchange(target.weight, 0), sum = std::exchange(target.sum, 0);
        target.heaviest = 0;
        // A weight above 0 means that Collect has set heaviestTrack in this pose.
        if (weight <= 0 || !target.object) continue;
        if (target.property == ClipProperty::Sprite) {
            if (target.view) target.view->SetSprite(SpriteAt(*target.heaviestTrack, target.heaviestTime));
        } else if (target.property == ClipProperty::Active) {
            target.Write(target.heaviestTrack->curve.At(target.heaviestTime));
        } else {
            // Weights needn't add up to 1: values 10 and 20 at 0.25 each give 7.5 / 0.5 = 15.
            target.Write(sum / weight);
        }
    }
}

// A paused run with weight still counts here: pausing stops its time, not its part in the pose.
void ClipMixer::Pose() {
    for (Input& input : inputs)
        if (input.run.weight > 0) Collect(input, input.run.time, input.run.weight);
    Apply();
}

// Leaves the runs alone, but its targets stay in the mixer, so Disabled puts these back too.
void ClipMixer::PoseAt(const Clip& clip, double time) {
    Input alone;
    alone.run.clip = &clip;
    Collect(alone, time, 1);
    Apply();
}

void ClipMixer::Disabled() {
    Animator::Disabled();
    for (std::size_t i = 0; i < targets.size(); ++i) {
        Target& target = targets[i];
        if (!target.object) continue;
        if (target.property == ClipProperty::Sprite && target.view) target.view->SetSprite(target.restSprite);
        if (target.property != ClipProperty::Sprite) target.Write(target.restValue);
    }
}

}  // namespace stage
