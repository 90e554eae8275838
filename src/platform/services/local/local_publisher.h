/*
 * Stands in for the publisher and the attribution service, noting what is reported and answering
 * from public fields that can be changed at any time.
 */
#pragma once

#include <string>

#include "platform/services/attribution.h"
#include "platform/services/local/stand_in.h"
#include "platform/services/publisher.h"

namespace services {

class LocalPublisher : public Publisher, public StandIn {
public:
    LocalPublisher() : StandIn("publisher") {}

    void Start(const Settings&) override { Note("start"); }
    Request<std::string> DeviceId() override;
    // Read straight from the field, with no note and no delay, and empty until it is set.
    std::string DeviceCountry() override { return country; }
    std::string DeviceModel() override { return model; }
    void SetUserId(const std::string& id) override;
    // The metric's own name becomes the call in the note, with no fixed call name around it.
    void RecordMetric(const std::string& metric, int value) override { Note(metric, {{"value", value}}); }

    NextAnswer<std::string> nextId{.value = "desktop"};  // the same also after a new installation
    std::string country;
    std::string model;
};

// Knows of no campaign unless it is told of one.
class LocalAttribution : public Attribution, public StandIn {
public:
    LocalAttribution() : StandIn("attribution") {}

    void Start(const Settings&) override;

    NextAnswer<Facts> next;
};

}  // namespace services
