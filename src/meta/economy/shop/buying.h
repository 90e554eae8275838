#pragma once

#include <functional>
#include <string>

namespace meta {

// Has the store sell a product. The player is told when there is no network, or when the store doesn't answer.
void BuyProduct(const std::string& inappId, std::function<void()> onBought = {},
                std::function<void()> onCancelled = {});

}  // namespace meta
