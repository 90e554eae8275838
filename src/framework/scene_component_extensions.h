#pragma once

#include <functional>
#include <utility>

#include "platform/object.h"

namespace framework {

struct SceneComponentExtensions {
    // Calls back after so much game time, unless the component is switched off or destroyed before.
    static platform::Running WaitAndRun(platform::Component& component, double seconds,
                                        std::function<void()> callback) {
        return component.Start(Wait(seconds, std::move(callback)));
    }

    template <typename T>
    static T* FindObjectOfTypeInMyScene(const platform::Component& component) {
        const platform::Object* scene = &component.GetObject();
        while (scene->Parent()) scene = scene->Parent();
        return scene->FindBelow<T>();
    }

private:
    static platform::Routine Wait(double seconds, std::function<void()> callback) {
        co_await platform::Seconds(seconds);
        if (callback) callback();
    }
};

}  // namespace framework
