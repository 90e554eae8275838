#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "ui/widgets/screens/transition.h"

namespace ui {

// Opens a screen by its name, with a transition:
//     ScreenManager::OpenScreen("world");
class ScreenManager {
public:
    using WorkerMaker = std::function<std::unique_ptr<TransitionWorker>(const ScreenObject&)>;

    // `completed` is called when the transition is there, before it covers anything.
    static void OpenScreen(std::string_view screen, const std::optional<std::string>& transition = {},
                           WorkerMaker createWorker = {}, std::function<void()> completed = {});

private:
    static platform::Routine StartTransition(std::string scene, std::unique_ptr<TransitionWorker> worker,
                                             std::function<void()> transitionSceneLoaded);
};

}  // namespace ui
