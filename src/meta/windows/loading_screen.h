#pragma once

#include <functional>
#include <vector>

#include "views/view.h"

namespace meta {

// The curtain behind which everything else changes: strips of wallpaper that roll down one after the other.
class LoadingScreen : public views::View {
public:
    using Callback = std::function<void()>;

    void Show(Callback onShowed = {});   // told when nothing can be seen any more
    double Hide(Callback onHided = {});  // told when all can be seen again; answers how long it takes until it has gone
};

}  // namespace meta
