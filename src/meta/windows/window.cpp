/*
 * Does the part of opening and closing that needs no types: Spawn() takes the template from the
 * pool into its layer, sizes it and tells the queue before Window starts it, and Hide() closes it.
 */
#include "meta/windows/window.h"

#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_manager.h"
#include "platform/log.h"
#include "views/operation.h"
#include "views/rect.h"

namespace meta {

AnyWindow::AnyWindow(const WindowPlan& itsPlan) : plan(itsPlan), asked(plan.view) {}
AnyWindow::~AnyWindow() = default;

void AnyWindow::Hide() {
    // Emptied first, so a second call while the window is closing does nothing.
    const Spawned<> closing = std::exchange(current, {});
    if (closing && hide) hide(*closing);
}

void AnyWindow::Call(std::string_view operation) const {
    if (current) views::Operation::Call(*current, operation);
}

Spawned<> AnyWindow::Spawn(Object* parent) {
    UIManager& ui = UIManager::Instance();
    if (!parent) parent = plan.layer == WindowPlan::Layer::Level ? &ui.PopupContainer() : &ui.WindowsParent();
    current = asked.IsBuilt() ? UIManager::UIPool().Spawn(plan.view, parent) : Spawned<>();
    if (current && !asked.IsIn(*current)) UIManager::UIPool().Despawn(*current);
    if (!current) {
        platform::LogWarning("There is no {} yet", plan.view);
        return {};
    }
    // The sign is turned: a beyond of 20 becomes a fill of -20.
    if (auto* rect = current->Find<views::Rect>(); rect && plan.beyond)
        rect->fillWidth = rect->fillHeight = -*plan.beyond;
    WindowQueueManager::Instance().OnWindowOpened(current);
    return current;
}

}  // namespace meta
