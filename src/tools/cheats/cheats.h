#pragma once

#include <list>
#include <string>
#include <string_view>

#include "platform/event.h"
#include "platform/ref.h"
#include "tools/cheats/cheats_window.h"

namespace tools {

// The developers' window: sections in tabs, with buttons that change the player's state at once. It is there in builds
// that allow it, from the first look at the room on, also over a level.
class Cheats {
public:
    static void AddViews();

    Cheats();  // watches for the room

    static bool IsShown() { return window && window->IsShown(); }
    static void Show();  // where there are cheats
    static void Hide();

    static CheatsSection& GetSection(const std::string& header, const std::string& tab = "Default");
    static std::list<CheatsSection>& Sections();

    static constexpr double WidthPerChar = 30;  // that a caption asks for
    static double CalcTextWidth(std::size_t length) { return WidthPerChar * static_cast<double>(length); }
    static double CalcTextWidth(std::string_view text);

    static void AskLevel(CheatsWindow& asked);  // for what it offers now, in a tab of its own

    static void InitDemo();  // a sample of each kind, in tabs of their own

    // An entry by its caption, or by its way, as "Time Shift/Hours/+1", but none of the level. None when there is no
    // such thing now.
    static const CheatsElement* Find(const std::string& name);

private:
    void LookForRoom();

    static inline platform::Ref<CheatsWindow> window;
    platform::Subscription onFrame;
};

}  // namespace tools
