/*
 * Finds a screen and a transition by name, makes the worker for the change and loads the
 * transition's scene beside what is there. The Transition found in that scene then takes the
 * worker over and runs it. An unknown name throws to the caller of OpenScreen, before any task has
 * started.
 */
#include "ui/widgets/screens/screen_manager.h"

#include <fmt/core.h>

#include <stdexcept>
#include <utility>

#include "platform/scenes.h"
#include "platform/shared_settings.h"

namespace ui {
namespace {

template <typename Map>
const auto& Known(const Map& all, std::string_view name, const char* kind) {
    const auto* found = all.Find(std::string(name));
    if (!found) throw std::out_of_range(fmt::format("there is no {} named {}", kind, name));
    return *found;
}

// Several may cover at the same time.
Transition* FindWaiting(std::string_view scene) {
    // The same transition scene may be there twice. One that has begun already has its worker, so
    // it is passed over.
    for (const Object* root : Object::Roots())
        if (auto* found = root->Name() == scene ? root->FindBelow<Transition>() : nullptr; found && !found->HasBegun())
            return found;
    return nullptr;
}

}  // namespace

void ScreenManager::OpenScreen(std::string_view screen, const std::optional<std::string>& transition,
                               WorkerMaker createWorker, std::function<void()> completed) {
    const auto& config = platform::Settings<ScreenManagerConfig>();
    const auto& cover = Known(config.Transitions, transition.value_or(config.DefaultTransition), "transition");
    const ScreenObject& target = Known(config.Screens, screen, "screen");
    auto worker = createWorker ? createWorker(target) : std::make_unique<CommonTransitionWorker>(target);
    platform::StartTask(StartTransition(cover.TransitionSceneName, std::move(worker), std::move(completed)));
}

// Takes its parameters by value, since it goes on after OpenScreen has returned.
platform::Routine ScreenManager::StartTransition(std::string scene, std::unique_ptr<TransitionWorker> worker,
                                                 std::function<void()> transitionSceneLoaded) {
    const platform::SceneLoad load = platform::Scenes::LoadBeside(scene);
    co_await load;
    // Called before the transition is looked up, so it also comes when the lookup then throws.
    if (transitionSceneLoaded) transitionSceneLoaded();
    Transition* transition = FindWaiting(scene);
    if (!transition) throw std::logic_error(scene + " has no transition");
    transition->Run(std::move(worker));
}

}  // namespace ui
