/*
 * Signals without data: the type by itself is the whole message.
 */
#pragma once

namespace framework {

struct ShowWelcomePopupSignal {};
struct CloseAllPopupsSignal {};

}  // namespace framework
