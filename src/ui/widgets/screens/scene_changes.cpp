/*
 * Brings scenes in and takes them out, giving the hooks among their components time to work. Both
 * routines gather the hooks from the whole tree, await the loaders or unloaders one after another,
 * and then tell the event handlers. FinishLoading ends by making the scene active, and Unload ends
 * when the scene is gone.
 */
#include "ui/widgets/screens/scene_changes.h"

#include <vector>

#include "platform/stage/camera.h"
#include "platform/stage/cameras.h"
#include "ui/widgets/screens/screen_hooks.h"

namespace ui {
namespace {

using platform::Ref;
using platform::Routine;

Ref<Object> active;

// A component that has such a hook. It may go while others are waited for.
template <typename Hook>
struct Hooked {
    // The hook is a plain pointer into this component, so look at the reference before each use of
    // the hook.
    Ref<platform::Component> component;
    Hook* hook;
};

template <typename Hook>
void Collect(const Object& object, std::vector<Hooked<Hook>>& found) {
    for (const auto& component : object.Components())
        if (auto* hook = dynamic_cast<Hook*>(component.get())) found.push_back({*component, hook});
    for (const Object* child : object.Children()) Collect(*child, found);
}

template <typename Hook>
std::vector<Hooked<Hook>> AllIn(const Object& scene) {
    std::vector<Hooked<Hook>> found;
    Collect(scene, found);
    return found;
}

void Tell(const std::vector<Hooked<IScreenEventHandler>>& handlers, ScreenEvent event) {
    for (const auto& handler : handlers)
        if (handler.component) handler.hook->OnScreenEvent(event);
}

}  // namespace

Object* ActiveScene() {
    // The reference can still hold a scene that is already being destroyed, and such a one no
    // longer counts.
    if (active && !active->IsDestroyed()) return active.Get();
    const auto cameras = stage::Cameras::On();
    if (cameras.empty()) return nullptr;
    Object* scene = &cameras.front()->GetObject();
    while (scene->Parent()) scene = scene->Parent();
    return scene;
}

Routine FinishLoading(Ref<Object> scene) {
    const auto handlers = AllIn<IScreenEventHandler>(*scene);
    for (const auto& loader : AllIn<IAsyncScreenLoader>(*scene)) {
        if (!loader.component) continue;
        // A loader that has begun by itself isn't started a second time, but it is awaited all the
        // same.
        if (!loader.hook->IsAsyncLoadingStarted()) loader.hook->StartLoading();
        co_await loader.hook->WaitForAsyncLoading();
    }
    Tell(handlers, ScreenEvent::Loaded);
    active = scene;
}

Routine Unload(Ref<Object> scene) {
    // Gathered before the waits, so a handler that is added while unloaders work isn't told.
    const auto handlers = AllIn<IScreenEventHandler>(*scene);
    for (const auto& unloader : AllIn<IAsyncScreenUnloader>(*scene)) {
        if (!unloader.component) continue;
        if (!unloader.hook->IsAsyncUnloadingStarted()) unloader.hook->StartUnloading();
        co_await unloader.hook->WaitForAsyncUnloading();
    }
    Tell(handlers, ScreenEvent::Unloading);
    // The scene may have gone during the waits. After Destroy the reference can stay filled for a
    // while, so the loop holds the caller until it is empty.
    if (scene) scene->Destroy();
    while (scene) co_await platform::NextStep();
}

}  // namespace ui
