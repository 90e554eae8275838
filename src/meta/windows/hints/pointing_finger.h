#pragma once

#include "platform/pool.h"
#include "platform/stage/group.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// Taps on a thing to show that it can be pressed, and leaves its word readable. It is seen only while that is so.
class PointingFinger : public views::View, public platform::PoolListener {
public:
    void PointAt(const platform::Object& thing);
    void OnSpawned() override;

protected:
    void LateUpdate() override { Follow(); }

private:
    void Follow();
    void TouchBeside(const stage::TextView& word);

    views::Part<stage::Group> group{*this};
    platform::Ref<const platform::Object> target;
    bool isLed = false;  // else it stays where it was put, and is always seen
};

}  // namespace meta
