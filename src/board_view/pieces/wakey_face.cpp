/*
 * Plays short scenes on an animal's face, with a pause between them. One countdown, left, drives
 * it: when it runs out, Update starts a mood drawn by weight, shows the mood's next look or, after
 * the last one, lets Wake begin a new pause. Sleep puts a fixed mood in the same place, so it ends
 * the same way. In each step with a picture up, the face copies order, layer and colour from the
 * sprite of its parent.
 */
#include "board_view/pieces/wakey_face.h"

#include <vector>

#include "platform/asked_names.h"
#include "platform/clock.h"
#include "platform/random.h"

namespace board_view {

struct WakeyFace::Look {
    const char* picture;  // added to the animal's name; none: as it is drawn
    double least;         // seconds
    double most;
    bool isMirrored = false;
};

// Looks one after the other. The higher its weight, the more often it comes.
struct WakeyFace::Mood {
    int weight;
    std::vector<Look> looks;
};

const std::vector<WakeyFace::Mood>& WakeyFace::Moods() {
    static const std::vector<Mood> moods{
        {9, {{"_eyes_half", 0.04, 0.05}, {"_eyes_shut", 0.08, 0.12}, {"_eyes_half", 0.05, 0.06}}},
        {3, {{"_eyes_shut", 0.09, 0.11}, {nullptr, 0.1, 0.14}, {"_eyes_shut", 0.09, 0.11}}},
        {3, {{"_eyes_aside", 0.7, 1.6}}},
        {3, {{"_eyes_aside", 0.7, 1.6, true}}},
        {1, {{"_eyes_aside", 0.5, 0.8}, {"_eyes_shut", 0.08, 0.1}, {"_eyes_aside", 0.5, 0.8, true}}},
        {2, {{"_eyes_half", 0.9, 2.2}, {"_eyes_shut", 0.6, 1.8}, {"_eyes_half", 0.2, 0.3}}},
        {1, {{"_yawn", 0.9, 1.3}, {"_eyes_shut", 0.25, 0.4}}},
    };
    return moods;
}

// Joins the animal's name with each picture that a mood uses and returns the first fault, or an
// empty string when there is none.
std::string WakeyFace::Animal::Fault() const {
    for (const Mood& one : Moods())
        for (const Look& look : one.looks)
            if (look.picture) {
                const std::string name = *this + look.picture;
                const std::string fault = platform::AskedName{platform::AskedName::Kind::Picture, name}.Fault();
                if (!fault.empty()) return fault;
            }
    return {};
}

const WakeyFace::Mood& WakeyFace::AnyMood() {
    static const std::vector<Mood>& moods = Moods();
    static const int all = [] {
        int sum = 0;
        for (const Mood& mood : moods) sum += mood.weight;
        return sum;
    }();
    // The weights add up to 22. A draw of 10 leaves 1 after the first mood and -2 after the
    // second, so the second is taken.
    int drawn = platform::Random::ForLooks().Below(all);
    for (const Mood& mood : moods)
        if ((drawn -= mood.weight) < 0) return mood;
    return moods.front();
}

void WakeyFace::Created() {
    own = GetObject().Find<stage::SpriteView>();
    below = GetObject().Parent()->Find<stage::SpriteView>();
}

void WakeyFace::Wake() {
    constexpr double Least = 1.2, Most = 9;
    mood = nullptr;
    left = platform::Random::ForLooks().Real(Least, Most);
    own->SetSprite("");
}

void WakeyFace::Show(const Look& look) {
    own->SetSprite(look.picture ? animal + look.picture : std::string());
    own->SetOwnScale({look.isMirrored ? -1.0 : 1.0, 1});
    left = platform::Random::ForLooks().Real(look.least, look.most);
}

void WakeyFace::Sleep(double duration) {
    static const Mood asleep{0, {{"_eyes_shut", 0, 0}}};
    mood = &asleep;
    step = 0;
    Show(asleep.looks.front());
    // Set after Show, which has just drawn a time from the look's own range of 0 to 0.
    left = duration;
}

void WakeyFace::Update() {
    if ((left -= platform::Clock::Delta()) <= 0) {
        if (!mood) {
            mood = &AnyMood();
            step = 0;
        } else if (++step == mood->looks.size()) {
            Wake();
        }
        // Wake has cleared the mood if its last look was over.
        if (mood) Show(mood->looks[step]);
    }
    if (!own->GetSprite()) return;
    own->SetOrder(below->Order());
    own->SetLayer(below->Layer());
    own->SetColor(below->GetColor());
}

}  // namespace board_view
