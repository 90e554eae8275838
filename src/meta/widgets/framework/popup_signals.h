/*
 * Two empty signals, told apart by their type alone.
 */
#pragma once

namespace meta::framework {

struct ShowWelcomePopupSignal {};
struct CloseAllPopupsSignal {};

}  // namespace meta::framework
