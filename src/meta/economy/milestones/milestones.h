#pragma once

namespace meta {

// Some levels bring a present when they are won.
void AddMilestones();

}  // namespace meta
