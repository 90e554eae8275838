#pragma once

#include <functional>
#include <string>

namespace meta {

// Has the store sell a product. The player is told when there is no network, when the store doesn't answer, and when
// something is on its way of which nobody needs two.
void BuyProduct(const std::string& inappId, std::function<void()> onBought = {});

}  // namespace meta
