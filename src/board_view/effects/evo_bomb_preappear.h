#pragma once

#include <string>

#include "platform/pool.h"
#include "platform/stage/sheet_animator.h"
#include "views/view.h"

namespace board_view {

// The bomb that the selected pieces would make, over the last of them.
class EvoBombPreappear : public views::View, public platform::PoolListener {
public:
    void Play() {
        preappear1->Play();
        preappear2->Play();
    }
    bool PlayGhost(int level) {  // whether it has changed
        if (level == _curLvl) return false;
        _curLvl = level;
        ghostAnim->Play("evo_bomb-" + std::to_string(level));
        return true;
    }
    void OnDespawned() override {
        _curLvl = -1;
        for (const auto* part : {&preappear1, &preappear2, &ghostAnim}) (*part)->Stop();
    }

private:
    views::Part<stage::SheetAnimator> preappear1{*this, "Glow 1"};
    views::Part<stage::SheetAnimator> preappear2{*this, "Glow 2"};
    views::Part<stage::SheetAnimator> ghostAnim{*this, "Ghost"};
    int _curLvl = -1;
};

}  // namespace board_view
