#pragma once

#include "platform/event.h"
#include "platform/object.h"
#include "platform/routine.h"
#include "ui/widgets/screens/screen_manager_config.h"

namespace ui {

using platform::Object;

// Changes the screen for a transition, and tells how far it has come.
class TransitionWorker {
public:
    explicit TransitionWorker(const ScreenObject& itsScreen) : screen(itsScreen) {}
    TransitionWorker(const TransitionWorker&) = delete;
    virtual ~TransitionWorker() = default;

    virtual platform::Routine Task() = 0;
    virtual bool IsDone() const = 0;
    double Progress() const { return progress; }  // 0 to 1
    const ScreenObject& Screen() const { return screen; }
    platform::Event<double, double> OnProgressChanged;  // from what to what

protected:
    void ReportProgress(double value);

private:
    ScreenObject screen;
    double progress = 0;
};

enum class CommonTransitionWorkerMode { AsyncUnloadFirst, AsyncUnloadLast, SyncUnloadFirst };

// Loads a scene, in place of the one before it or beside it, or makes a template.
class CommonTransitionWorker : public TransitionWorker {
public:
    using Mode = CommonTransitionWorkerMode;

    explicit CommonTransitionWorker(const ScreenObject& itsScreen, Mode itsMode = Mode::AsyncUnloadFirst,
                                    platform::Ref<Object> source = {})  // without one the active scene
        : TransitionWorker(itsScreen), mode(itsMode), sourceScene(source) {}

    platform::Routine Task() override;
    bool IsDone() const override { return isDone; }

protected:
    virtual double StartProgress() const { return 0; }
    virtual double RequiredComponentsFoundProgress() const { return 0.1; }
    virtual double SceneLoadingCompletedProgress() const { return 0.8; }
    virtual double FinalProgress() const { return 1; }

private:
    void MakeTemplate();
    platform::Routine ChangeScene();
    platform::Routine Load(platform::Ref<Object> unloading, platform::Ref<Object> oldCamera);
    Object& FindLoadedScene(const Object* butNot) const;

    Mode mode;
    platform::Ref<Object> sourceScene;
    bool isDone = false;
};

}  // namespace ui
