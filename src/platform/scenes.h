#pragma once

#include <exception>
#include <memory>
#include <string_view>

#include "platform/object.h"

namespace platform {

// Tells how far the loading of a scene has come. It can be awaited.
class SceneLoad {
public:
    bool IsDone() const;  // its components are created; throws what kept the scene from being made
    double Progress() const { return state ? state->progress : 1; }

private:
    friend class Scenes;
    struct State {
        double progress = 0;
        std::exception_ptr failure;
    };
    std::shared_ptr<State> state;
};

// A scene is a template that is made in its own right. Loads begin at the end of the frame, in the order of the calls.
class Scenes {
public:
    // With Load everything else goes, except what stays across scenes. All tweens end, those of what stays, too.
    static SceneLoad Load(std::string_view name);
    static SceneLoad LoadBeside(std::string_view name);

    template <typename C>
    static C* Find(bool alsoInactive = false) {  // the first one in all that is loaded
        for (const Object* root : Object::Roots())
            if (!root->IsDestroyed() && (alsoInactive || root->IsActiveSelf()))
                if (C* found = root->FindBelow<C>(alsoInactive)) return found;
        return nullptr;
    }
    static Object* Named(std::string_view name, bool alsoInactive = false);

    static void Switch();  // the frame loop calls it to load the scenes that wait
    static void Reset();

private:
    enum class Others { Go, Remain };
    static SceneLoad Begin(std::string_view name, Others others);
};

}  // namespace platform
