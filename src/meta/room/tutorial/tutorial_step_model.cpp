#include "meta/room/tutorial/tutorial_step_model.h"

#include <algorithm>

#include "platform/content_reader.h"
#include "platform/json_record.h"
#include "platform/log.h"

template <>
constexpr auto platform::JsonMembers<meta::TutorialStepModel> =
    std::tuple{JsonMember{"id", &meta::TutorialStepModel::id},
               JsonMember{"type", &meta::TutorialStepModel::type},
               JsonMember{"finishAction", &meta::TutorialStepModel::finishAction},
               JsonMember{"messageId", &meta::TutorialStepModel::messageId},
               JsonMember{"messageIds", &meta::TutorialStepModel::messageIds},
               JsonMember{"prevStepId", &meta::TutorialStepModel::prevStepId},
               JsonMember{"rewindToStepId", &meta::TutorialStepModel::rewindToStepId},
               JsonMember{"iterationId", &meta::TutorialStepModel::iterationId},
               JsonMember{"nextMessageId", &meta::TutorialStepModel::nextMessageId},
               JsonMember{"dialogId", &meta::TutorialStepModel::dialogId},
               JsonMember{"delay", &meta::TutorialStepModel::delay},
               JsonMember{"screenshotName", &meta::TutorialStepModel::screenshotName},
               JsonMember{"isInstagramPost", &meta::TutorialStepModel::isInstagramPost},
               JsonMember{"locKey", &meta::TutorialStepModel::locKey},
               JsonMember{"needToHide", &meta::TutorialStepModel::needToHide},
               JsonMember{"tooltipPosition", &meta::TutorialStepModel::tooltipPosition},
               JsonMember{"callHideButtons", &meta::TutorialStepModel::callHideButtons}};

namespace meta {
namespace {

const platform::ContentReader reader("tutorials", [](const auto& file) {
    const std::vector<TutorialStepModel> steps = ReadTutorialSteps(file);
    const auto count = [&](int id) { return std::ranges::count(steps, id, &TutorialStepModel::id); };
    for (const TutorialStepModel& step : steps) {
        if (count(step.id) > 1) platform::LogError("the step {} stands there twice", step.id);
        for (const int other : {step.prevStepId, step.rewindToStepId})
            if (other != -1 && count(other) == 0)
                platform::LogError("the step {} leads to {}, which isn't there", step.id, other);
    }
});

}  // namespace

std::vector<TutorialStepModel> ReadTutorialSteps(const platform::Files::Path& script) {
    std::vector<TutorialStepModel> steps;
    if (const auto text = platform::Files::Read(script)) platform::ReadJson(*text, steps);
    std::ranges::stable_sort(steps, {}, &TutorialStepModel::id);
    return steps;
}

}  // namespace meta
