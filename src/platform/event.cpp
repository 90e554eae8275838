/*
 * Keeps the handlers of an event and calls those that are still subscribed. A Subscription shares
 * the isOn flag of its handler, and ending it merely clears the flag; Forget takes the entry out
 * later, when no telling is under way.
 */
#include "platform/event.h"

#include <algorithm>
#include <vector>

#include "platform/guarded.h"

namespace platform {

Subscription::Subscription(std::shared_ptr<bool> isOn) : on(std::move(isOn)) {}
Subscription::Subscription(Subscription&& other) noexcept = default;
Subscription& Subscription::operator=(Subscription&& other) noexcept {
    // The handler held so far is switched off before the new one takes its place.
    End();
    on = std::move(other.on);
    return *this;
}
Subscription::~Subscription() { End(); }

void Subscription::End() {
    if (on) *on = false;
    on.reset();
}

struct Subscribers::List {
    std::vector<std::shared_ptr<Subscriber>> all;
    int tellings = 0;

    void Forget() {  // those who have left, but not while anybody is being told
        // Erasing now would shift the entries under the index in TellAll.
        if (tellings > 0) return;
        std::vector<std::shared_ptr<Subscriber>> gone;  // what a handler holds may subscribe again when it goes
        for (auto& one : all)
            if (!one->isOn) gone.push_back(std::move(one));
        std::erase(all, nullptr);
    }
};

Subscribers::Subscribers() : list(std::make_shared<List>()) {}
Subscribers::~Subscribers() = default;

Subscription Subscribers::Add(std::unique_ptr<Subscriber> subscriber) {
    // Clears out only when the vector is full, so that it needn't grow while ended entries take up
    // room.
    if (list->all.size() == list->all.capacity()) list->Forget();
    const auto& added = list->all.emplace_back(std::move(subscriber));
    // Points at the flag but owns the whole subscriber, so the flag stays valid after the list has
    // dropped its entry.
    return Subscription(std::shared_ptr<bool>(added, &added->isOn));
}

void Subscribers::TellAll(const std::function<void(const Subscriber&)>& tell) const {
    const std::shared_ptr<List> kept = list;  // the event itself may be destroyed by a handler
    ++kept->tellings;
    // The end is fixed beforehand, so handlers added meanwhile wait for the next telling. An index
    // survives the reallocation that such an Add can cause.
    for (std::size_t i = 0, end = kept->all.size(); i < end; ++i)
        if (const Subscriber& one = *kept->all[i]; one.isOn) Guarded([&] { tell(one); });
    --kept->tellings;
    kept->Forget();
}

bool Subscribers::AreThere() const {
    return std::any_of(list->all.begin(), list->all.end(), [](const auto& one) { return one->isOn; });
}

}  // namespace platform
