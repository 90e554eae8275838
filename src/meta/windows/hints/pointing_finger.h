#pragma once

#include "platform/pool.h"
#include "platform/stage/group.h"
#include "platform/stage/text_view.h"
#include "views/view.h"

namespace meta {

// Taps on a thing to show that it can be pressed. Once PointAt leads the finger, it leaves the thing's word readable,
// and is seen only while a press would reach the thing.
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
    bool isLed = false;  // else others place it, and it is always seen
};

}  // namespace meta
