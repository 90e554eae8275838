#pragma once

#include <exception>
#include <memory>
#include <string_view>

#include "platform/object.h"

namespace platform {

// Tells how far the loading of a scene has come. It can be awaited.
class SceneLoad {
public:
    bool IsDone() const;  // its components are created, though not started; throws what kept the scene from being made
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
    // Alone no tween goes on: those who made it have gone.
    static SceneLoad Load(std::string_view name);  // everything else goes, except what stays across scenes
    static SceneLoad LoadBeside(std::string_view name);

    template <typename C>
    static C* Find(bool alsoInactive = false) {  // the first one in all that is loaded
        for (const Object* root : Object::Roots())
            if (!root->IsDestroyed() && (alsoInactive || root->IsActiveSelf()))
                if (C* found = root->FindBelow<C>(alsoInactive)) return found;
        return nullptr;
    }
    static Object* Named(std::string_view name, bool alsoInactive = false);

    static void Switch();  // the frame loop's side: does what is waiting
    static void Reset();

private:
    enum class Others { Go, Remain };
    static SceneLoad Begin(std::string_view name, Others others);
};

}  // namespace platform
