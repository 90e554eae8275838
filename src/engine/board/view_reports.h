#pragma once

#include <map>

#include "engine/board/room.h"
#include "engine/ports/awesome_word.h"
#include "engine/ports/m3_effect.h"

namespace engine {

class M3Element;

// What views tell the rules: whether a word of praise is on the board, which one was the last, and the icons of the
// bonuses that the rays of a lightning have left on pieces.
class ViewReports : public Room {
public:
    void SetAwesomeWordActive(bool isActive) { isAwesomeWordActive = isActive; }  // from when it is scheduled
    bool IsAwesomeWordActive() const { return isAwesomeWordActive; }
    void SetLastAwesomeWord(AwesomeWordType word) { lastAwesomeWorModel = word; }
    AwesomeWordType LastAwesomeWord() const { return lastAwesomeWorModel; }

    void AddLightingBonus(const M3Element& element, LightingLineRef icon);  // in place of one that it has
    LightingLineRef TakeLightingBonus(const M3Element& element);            // none where no ray has left one

    void Reset(bool) override;

private:
    bool isAwesomeWordActive = false;
    AwesomeWordType lastAwesomeWorModel = AwesomeWordType::breathtaking;
    std::map<const M3Element*, LightingLineRef> lightingsBonuses;
};

}  // namespace engine
