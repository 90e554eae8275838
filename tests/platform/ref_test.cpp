/*
 * Checks that a Ref is empty once its object is gone, even if a new one lands at the same address.
 */
#include "platform/ref.h"

#include <gtest/gtest.h>

#include <memory>

namespace platform {
namespace {

struct Lamp : Watched {};

TEST(Ref, AnswersNoneOnceItsThingIsGoneAlsoWhenAnotherTookThePlace) {
    auto lamp = std::make_unique<Lamp>();
    Ref<Lamp> ref = *lamp;
    EXPECT_EQ(ref.Get(), lamp.get());
    lamp = nullptr;
    Lamp next;
    EXPECT_FALSE(ref);
    EXPECT_EQ(Ref<Lamp>(next).Get(), &next);
    EXPECT_FALSE(Ref<Lamp>());
}

}  // namespace
}  // namespace platform
