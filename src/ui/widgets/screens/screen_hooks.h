/*
 * Interfaces by which a scene's components take part in its coming and going. Work that hasn't
 * started yet is started first, and then it is awaited in either case.
 */
#pragma once

#include "platform/routine.h"

namespace ui {

// What components of a scene may do when it comes or goes.
class IAsyncScreenLoader {
public:
    virtual ~IAsyncScreenLoader() = default;
    virtual bool IsAsyncLoadingStarted() const = 0;
    virtual void StartLoading() = 0;
    virtual platform::Routine WaitForAsyncLoading() = 0;
};

class IAsyncScreenUnloader {
public:
    virtual ~IAsyncScreenUnloader() = default;
    virtual bool IsAsyncUnloadingStarted() const = 0;
    virtual void StartUnloading() = 0;
    virtual platform::Routine WaitForAsyncUnloading() = 0;
};

// Loaded comes after the loaders were awaited, Unloading after the unloaders and right before the
// scene is destroyed.
enum class ScreenEvent { Loaded, Unloading };

class IScreenEventHandler {
public:
    virtual ~IScreenEventHandler() = default;
    virtual void OnScreenEvent(ScreenEvent event) = 0;
};

}  // namespace ui
