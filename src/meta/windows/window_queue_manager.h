#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "meta/windows/window_kind.h"
#include "platform/event.h"
#include "platform/pool.h"

namespace meta {

// A popup that waits for its turn. Most of them stand in window_queue_models.h.
class WindowQueueModel {
public:
    explicit WindowQueueModel(WindowKind itsKind) : kind(itsKind) {}
    virtual ~WindowQueueModel() = default;
    virtual void Open() {}

    WindowKind kind;
};

// Opens such popups one at a time, the most important first, while the player is in the room and nothing holds them
// back. Who queues one calls CheckQueue(). The next one comes by itself when the window that a popup has opened is
// gone, or when there was nothing to open.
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

    // For a popup whose turn goes on without a window, until LetCurrentPopupOpen() opens one or the popup is removed.
    void HoldCurrentPopup(WindowKind kind);  // nothing when another one is open
    void LetCurrentPopupOpen(const std::function<void()>& open);

    // For who ends a turn in a way of his own, or takes back what still waits.
    void RemoveWindowFromQueueByType(WindowKind kind, bool checkNextWindow);
    void RemoveWindowFromQueue(const WindowQueueModel& model);
    void ClearAllQueue() { queue.clear(); }  // the one that is open stays the current one
    void ClearCurrentPopup() { current.reset(); }

    const WindowQueueModel* CurrentPopup() const { return current.get(); }
    bool IsWaiting(WindowKind kind) const;  // beside the one that may be open
    int GetQueueCount() const { return static_cast<int>(queue.size()); }

    void OnWindowOpened(const platform::Spawned<>& opened);  // called for every window of the table

private:
    enum class Turn { Opens, IsShown, IsHeld };

    WindowQueueManager();
    void Add(std::unique_ptr<WindowQueueModel> model);
    bool IsWindowGone() const;

    std::vector<std::unique_ptr<WindowQueueModel>> queue;
    std::shared_ptr<WindowQueueModel> current;
    Turn turn = Turn::Opens;     // of the current one
    platform::Spawned<> window;  // that it has opened
    platform::Subscription onGone;
};

}  // namespace meta
