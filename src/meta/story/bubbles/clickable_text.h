#pragma once

#include <string>

#include "platform/event.h"
#include "platform/stage/pointer_target.h"

namespace stage {
class TextView;
}

namespace meta {

// Opens what the text on its object links to: a page, or a letter to somebody. Elsewhere it takes no touch.
class ClickableText : public stage::PointerTarget {
public:
    bool Covers(platform::Vector2 world) const override;

protected:
    void Created() override;

private:
    static void OnPointerClick(const std::string& link);

    stage::TextView* text = nullptr;
    platform::Subscription onTouch;
};

}  // namespace meta
