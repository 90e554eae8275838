/*
 * Carries out a change of the screen and reports its progress. Task makes a template or changes
 * the scene, and sets isDone before the last report, so that listeners already see it. In a scene
 * change the mode decides whether the old scene goes before or after the load, and what becomes of
 * its camera. Scenes and cameras are held by references, since each may go during a wait.
 */
#include "ui/widgets/screens/transition_worker.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "platform/log.h"
#include "platform/scenes.h"
#include "platform/stage/camera.h"
#include "platform/templates.h"
#include "ui/widgets/screens/scene_changes.h"

namespace ui {
namespace {

using platform::Ref;
using platform::Routine;

constexpr double AfterLoadProgress = 0.1;  // what is left for the scene's own loading

// The part of a scene that has its camera.
Object* CameraOf(const Object& scene) {
    // Gives the direct child of the scene, even if the camera sits deeper, so that the whole part
    // can be kept or removed.
    for (Object* part : scene.Children())
        if (part->FindBelow<stage::Camera>()) return part;
    return nullptr;
}

void Remove(const Ref<Object>& thing) {
    if (thing) thing->Destroy();
}

}  // namespace

void TransitionWorker::ReportProgress(double value) {
    // Listeners get the old and the new value after clamping, so a report of 1.2 after 0.8 arrives
    // as 0.8 and 1.
    const double before = std::exchange(progress, std::clamp(value, 0.0, 1.0));
    OnProgressChanged.Raise(before, progress);
}

Routine CommonTransitionWorker::Task() {
    if (Screen().Type == ScreenType::Prefab)
        MakeTemplate();
    else if (Screen().Type == ScreenType::Scene)
        co_await ChangeScene();
    else
        throw std::logic_error(
            fmt::format("Loading screen of type {} not supported.", static_cast<int>(Screen().Type)));
    isDone = true;
    ReportProgress(FinalProgress());
}

void CommonTransitionWorker::MakeTemplate() {
    ReportProgress(StartProgress());
    const bool isCustom = Screen().PrefabParentType == ScreenPrefabParentType::Custom;
    Object* parent = isCustom ? platform::Scenes::Named(Screen().CustomPrefabParentName) : nullptr;
    ReportProgress(RequiredComponentsFoundProgress());
    // A missing parent is no failure: the template is still made, with no parent given.
    if (isCustom && !parent)
        platform::LogWarning("Failed to find custom parent with name \"{}\"", Screen().CustomPrefabParentName);
    platform::Templates::Make(Screen().Prefab, parent);
}

Routine CommonTransitionWorker::ChangeScene() {
    // Settled before the load, since FinishLoading makes the new scene the active one.
    const Ref<Object> unloading = sourceScene ? sourceScene : Ref<Object>(ActiveScene());
    ReportProgress(StartProgress());
    const Ref<Object> camera = unloading ? CameraOf(*unloading) : nullptr;
    ReportProgress(RequiredComponentsFoundProgress());
    const bool unloads = Screen().Exclusive && unloading;
    // Without this the camera would go with its scene in the unload below.
    if (unloads && mode == Mode::AsyncUnloadFirst && camera) camera->StayAcrossScenes();
    if (unloads && mode != Mode::AsyncUnloadLast) co_await Unload(unloading);
    co_await Load(unloading, camera);
    if (unloads && mode == Mode::AsyncUnloadLast) co_await Unload(unloading);
}

// With AsyncUnloadFirst the screen keeps the old camera until there is a new one.
Routine CommonTransitionWorker::Load(Ref<Object> unloading, Ref<Object> oldCamera) {
    const double start = Progress();
    const double target = SceneLoadingCompletedProgress();
    // After an unload the camera has gone with its scene and this does nothing. It counts when the
    // old scene stays.
    if (mode == Mode::SyncUnloadFirst) Remove(oldCamera);
    const platform::SceneLoad load = platform::Scenes::LoadBeside(Screen().SceneName);
    while (!load.IsDone()) {
        // With a start of 0.1 and a target of 0.8, a scene that is half loaded gives 0.45.
        if (mode != Mode::SyncUnloadFirst) ReportProgress(std::lerp(start, target, load.Progress()));
        co_await platform::NextStep();
    }
    Object& scene = FindLoadedScene(unloading.Get());
    // A new scene without a camera leaves the old one in place, if it is still there.
    if (CameraOf(scene)) Remove(oldCamera);
    ReportProgress(target - AfterLoadProgress);
    co_await FinishLoading(scene);
    ReportProgress(target);
}

Object& CommonTransitionWorker::FindLoadedScene(const Object* butNot) const {
    // The old scene may have the same name and still be there, as when a screen is opened again
    // with AsyncUnloadLast, so it is ruled out by its address.
    for (Object* root : Object::Roots())
        if (root->Name() == Screen().SceneName && root != butNot && !root->IsDestroyed()) return *root;
    throw std::logic_error("Failed to find loading scene.");
}

}  // namespace ui
