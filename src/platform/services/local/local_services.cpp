/*
 * Lets JSON steer the local services while they run. Tell looks up each member of the object in
 * one table by service and name, and the function in that row writes the value into a public field
 * or calls the service. Most answers change only for requests made later, while a delivery or a
 * change in the videos on offer sets off events of its own. Names that the table doesn't know are
 * refused.
 */
#include "platform/services/local/local_services.h"

#include <algorithm>
#include <array>
#include <limits>
#include <string>
#include <utility>

#include "platform/device.h"
#include "platform/json_value.h"

namespace services {
namespace {

using Told = const platform::JsonValue&;

// Finds the value that goes with a text, which must match exactly: "bought" gives Result::Bought,
// but "Bought" is refused. Fail is relied on not to return, as there is no value to give after it.
template <typename Value, std::size_t count>
Value Named(Told told, const std::array<std::pair<std::string_view, Value>, count>& names) {
    const std::string text = told.Text();
    for (const auto& [name, value] : names)
        if (name == text) return value;
    told.Fail("\"" + text + "\" is none of its answers");
}

Purchase::Result PurchaseResult(Told told) {
    using Result = Purchase::Result;
    return Named(told, std::to_array<std::pair<std::string_view, Result>>({{"bought", Result::Bought},
                                                                           {"cancelled", Result::Cancelled},
                                                                           {"failed", Result::Failed},
                                                                           {"pending", Result::Pending}}));
}

LocalVideos::Result VideoResult(Told told) {
    using Result = LocalVideos::Result;
    return Named(told, std::to_array<std::pair<std::string_view, Result>>(
                           {{"watched", Result::Watched}, {"skipped", Result::Skipped}, {"failed", Result::Failed}}));
}

// Takes two members of the same object: {"deliver": "gems", "order": "A1"} delivers gems under
// order A1. Without "order" the id is empty, and the store makes a new one.
void Deliver(LocalServices& all, Told product, Told order) {
    const auto id = order.Member("order");
    all.store.Deliver(product.Text(), id ? id->Text() : "");
}

// Replaces the whole list, so an empty array means that nothing is missing any more.
void SetMissing(LocalServices& all, Told keys) {
    all.content.missing.clear();
    for (std::size_t i = 0; i < keys.ItemCount(); ++i) all.content.missing.push_back(keys.ItemAt(i).Text());
}

// Null makes the delay infinite, so a request for the id is never answered. A text such as "abc"
// sets the delay back to 0 as well, or the answers would not come again after a null.
void SetDeviceId(LocalServices& all, Told id) {
    all.publisher.nextId.delay = id.IsNull() ? std::numeric_limits<double>::infinity() : 0;
    if (!id.IsNull()) all.publisher.nextId.value = id.Text();
}

// Apply gets the whole object besides its own value, for a setting that needs its neighbour.
struct Setting {
    std::string_view service;
    std::string_view name;
    void (*apply)(LocalServices& all, Told value, Told whole);
};

// A service is known here by having at least one row. The row for "order" does nothing by itself,
// but without it Tell would refuse the member that "deliver" reads.
const Setting settings[] = {
    {"network", "online", [](auto&, Told value, Told) { platform::Device::Here().isOnline = value.Bool(); }},
    {"server", "delay", [](auto& all, Told value, Told) { all.account.next.delay = value.Number(); }},
    {"server", "fails", [](auto& all, Told value, Told) { all.account.next.fails = value.Bool(); }},
    {"store", "result", [](auto& all, Told value, Told) { all.store.next.value = PurchaseResult(value); }},
    {"store", "delay", [](auto& all, Told value, Told) { all.store.next.delay = value.Number(); }},
    {"store", "listDelay", [](auto& all, Told value, Told) { all.store.nextProducts.delay = value.Number(); }},
    {"store", "listFails", [](auto& all, Told value, Told) { all.store.nextProducts.fails = value.Bool(); }},
    {"store", "deliver", Deliver},
    {"store", "order", [](auto&, Told, Told) {}},  // goes with "deliver"
    {"videos", "available", [](auto& all, Told value, Told) { all.videos.SetAvailable(value.Bool()); }},
    {"videos", "result", [](auto& all, Told value, Told) { all.videos.next.value = VideoResult(value); }},
    {"videos", "late", [](auto& all, Told value, Told) { all.videos.next.delay = value.Number(); }},
    {"camera", "there", [](auto& all, Told value, Told) { all.camera.isThere = value.Bool(); }},
    {"content", "missing", [](auto& all, Told value, Told) { SetMissing(all, value); }},
    {"content", "slow", [](auto& all, Told value, Told) { all.content.bytesPerSecond = value.Number(); }},
    {"updates", "available",
     [](auto& all, Told value, Told) {
         // The one bool fills both members of the answer.
         all.updates.next.value = {value.Bool(), value.Bool()};
     }},
    {"device", "id", [](auto& all, Told value, Told) { SetDeviceId(all, value); }},
    {"device", "country", [](auto& all, Told value, Told) { all.publisher.country = value.Text(); }},
    {"device", "system",
     [](auto&, Told value, Told) { platform::Device::Here().androidVersion = static_cast<int>(value.Whole(1, 1000)); }},
};

}  // namespace

void LocalServices::Tell(std::string_view service, std::string_view json) {
    const platform::JsonDocument document(json);
    const platform::JsonValue whole = document.Root();
    // Checked before the loop, since an empty object has no member at which a wrong service name
    // would show.
    if (std::ranges::count(settings, service, &Setting::service) == 0)
        whole.Fail("there is no service \"" + std::string(service) + "\"");
    // Members take effect one by one in their order. In {"result": "bought", "speed": 1} for the
    // store the result is already set when "speed" is refused.
    for (std::size_t i = 0; i < whole.MemberCount(); ++i) {
        const platform::JsonValue value = whole.MemberAt(i);
        const auto setting = std::ranges::find_if(
            settings, [&](const Setting& known) { return known.service == service && known.name == value.Key(); });
        if (setting == std::end(settings))
            value.Fail("the service \"" + std::string(service) + "\" has no such setting");
        setting->apply(*this, value, whole);
    }
}

}  // namespace services
