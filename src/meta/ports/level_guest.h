#pragma once

#include <functional>
#include <vector>

#include "engine/model/vocabulary.h"
#include "platform/content_names.h"
#include "platform/object.h"

namespace meta {

// What stands beside the board in some levels. Who owns it makes its view known once, when the program starts, and the
// level's screen keeps a place for it.
class LevelGuest {
public:
    static void Add(platform::TemplateName view);  // its top object is a guest
    static const std::vector<platform::TemplateName>& All();

    virtual void OnLevelStarted() = 0;               // it shows itself, or hides, or waits for Come()
    virtual void Come() {}                           // now, if it has waited
    virtual bool IsComing() const { return false; }  // the level waits for it

    // Something that a bonus throws to it, from a screen pixel. False when it has no use for that.
    virtual bool Catch(engine::M3ElementKind /*thrown*/, platform::Vector2 /*from*/, platform::Object& /*flights*/,
                       const std::function<void()>& /*onCaught*/) {
        return false;
    }

protected:
    ~LevelGuest() = default;
};

}  // namespace meta
