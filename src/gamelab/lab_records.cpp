/*
 * Gathers log lines, actions and service calls in JSON lists through subscriptions made in the
 * constructor, while sounds are read on demand from the record that stage::Sounds keeps. The
 * subscriptions are declared after the lists, so they are destroyed before the lists that their
 * callbacks write to.
 */
#include "gamelab/lab_records.h"

#include "meta/ports/action_bus.h"
#include "platform/json_text.h"
#include "platform/log.h"
#include "platform/services/local/stand_in.h"
#include "platform/stage/sounds.h"

namespace gamelab {

LabRecords::LabRecords()
    : onLine(platform::Log::Written().Subscribe([this](const platform::LogLine& line) {
          // Whatever is neither Info nor Error is listed as a warning.
          if (line.level == platform::LogLevel::Info) return;
          errors.push_back(
              {{"level", line.level == platform::LogLevel::Error ? "error" : "warning"}, {"text", line.text}});
      })),
      onAction(meta::ActionBus::Happened.Subscribe([this](std::string_view name, const meta::ActionBus::Ids& ids) {
          actions.push_back({{"name", name}, {"ids", ids}});
      })),
      onAsked(services::Asked().Subscribe([this](const services::Question& question) {
          asked.push_back({{"service", question.service},
                           {"call", question.call},
                           {"data", platform::ParseIfJson<Json>(question.data)}});
      })) {}

Json LabRecords::TakeSounds() {
    Json sounds = Json::array();
    const auto& played = stage::Sounds::Played();
    // With 10 heard and 4 in the record now, counting starts again at 0 and all 4 are returned.
    if (soundsHeard > played.size()) soundsHeard = 0;  // the record has been emptied or cut since
    for (; soundsHeard < played.size(); ++soundsHeard) {
        const stage::Sounds::Record& sound = played[soundsHeard];
        sounds.push_back({{"name", sound.name}, {"volume", sound.volume}, {"pitch", sound.pitch}});
    }
    return sounds;
}

}  // namespace gamelab
