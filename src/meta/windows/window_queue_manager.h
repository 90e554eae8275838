#pragma once

#include <concepts>
#include <memory>
#include <utility>
#include <vector>

#include "meta/windows/window_kind.h"

namespace meta {

// A popup that nobody has asked for just now, until it is its turn. Those that there are stand in
// window_queue_models.h.
class WindowQueueModel {
public:
    explicit WindowQueueModel(WindowKind itsKind) : kind(itsKind) {}
    virtual ~WindowQueueModel() = default;
    virtual void Open() {}

    WindowKind kind;
};

// Opens such popups one at a time, the most important first, while no level runs and nothing else is open. Nobody asks
// it: who queues a popup has it checked, and so does a popup that closes.
class WindowQueueManager {
public:
    static WindowQueueManager& Instance();

    // One of a kind waits, beside the one that may be open; a second one is dropped.
    template <std::derived_from<WindowQueueModel> Model>
    void EnqueueWindow(Model model) {
        Add(std::make_unique<Model>(std::move(model)));
    }
    void CheckQueue();
    bool MayOpen() const;  // one of them now
    template <std::derived_from<WindowQueueModel> Model>
    static void Open(Model model) {  // at once, when nothing is in its way
        Instance().EnqueueWindow(std::move(model));
        Instance().CheckQueue();
    }

    // For a popup that has closed or found nothing to show.
    void RemoveWindowFromQueueByType(WindowKind kind, bool checkNextWindow);
    void RemoveWindowFromQueue(const WindowQueueModel& model);
    void ClearAllQueue() { queue.clear(); }  // the one that is open stays the current one
    void ClearCurrentPopup() { current.reset(); }

    const WindowQueueModel* CurrentPopup() const { return current.get(); }
    bool IsWaiting(WindowKind kind) const;  // beside the one that may be open
    int GetQueueCount() const { return static_cast<int>(queue.size()); }

private:
    WindowQueueManager() = default;
    void Add(std::unique_ptr<WindowQueueModel> model);

    std::vector<std::unique_ptr<WindowQueueModel>> queue;
    std::shared_ptr<WindowQueueModel> current;
};

}  // namespace meta
