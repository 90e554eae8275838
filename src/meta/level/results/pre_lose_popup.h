#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/model/goals.h"
#include "game/settings/vocabulary.h"
#include "meta/ports/video_offer.h"
#include "platform/content_names.h"
#include "platform/ordered_map.h"
#include "platform/stage/text_view.h"
#include "ui/popups/popup_controller.h"

namespace meta {

using views::Operation;
using views::Part;

// A step of the ladder on which a level sells more moves. Each is dearer than the one before, and all but the first
// bring pre-boosters, too.
struct PreloosePreboosters {
    int movesCount = 5;
    std::vector<game::PreBoosterType> items;  // one of each
    int cost = 0;                             // in crystals; the first step has a price of its own
    platform::PictureName preboosterSprite;
};

// A level is about to be lost: more moves, another try, or the way out.
class PreLosePopup : public ui::PopupController {
public:
    using Goals = platform::OrderedMap<engine::M3TaskKind, engine::M3Task>;
    using AddsAdMoves = std::function<void(const std::function<void()>& onAdded)>;  // unless it is too late for them

    std::vector<PreloosePreboosters> preboosters;

    static constexpr int kRewardAmount = 1;  // moves for a video
    static constexpr int kRewardCrystalPrice = 180;
    static constexpr double kPseudoTimerTime = 10;  // seconds that it counts down, only for show

    void Init(const ui::PopupArgs& args) override;

protected:
    void Made() override;
    void OnShowing() override;

private:
    using Callback = std::function<void()>;

    void ShowWho();
    void ShowGoals(const Goals& goals);
    void ShowWays();
    void ShowVideoOffer();
    void OnTimerTick(double delta);
    bool TakesChoice() const { return isSeen && State() < ui::PopupState::Closing; }

    void AddMoves();
    bool MayBuyWithCrystals() const;
    int Price() const;
    void AddAdMoves();
    void OnRestartClicked();
    void Exit();

    Part<stage::TextView> popupLabelText{*this, "Title"};
    Part<stage::TextView> descriptionLabelText{*this, "Words"};
    Part<stage::SpriteView> titleBG{*this, "Ribbon"};
    Part<> hardLevelObjects{*this, "Hard Level"};
    Part<> TasksContainer{*this, "Goals"};
    Part<stage::SpriteView> character{*this, "Character"};
    Part<> pets{*this, "Pets"};
    Part<> roomObjects{*this, "Room Objects"};
    Part<stage::SpriteView> roomObjectImg{*this, "Room Object"};
    Part<stage::TextView> roomObjectsCount{*this, "Room Objects Count"};
    Part<> buttonsLayout{*this, "Buy"};
    Part<stage::SpriteView> btnImg{*this, "Buy"};
    Part<stage::TextView> movesCount{*this, "Moves Count"};
    Part<stage::SpriteView> boosterImage{*this, "Booster"};
    Part<stage::TextView> boosterCost{*this, "Price"};
    Part<> restartButtonObject{*this, "Restart"};
    Part<> pseudoTimer{*this, "Time Plate"};
    Part<stage::TextView> pseudoTimerLbl{*this, "Time"};
    Part<> adRewardButton{*this, "For A Video"};
    Part<stage::TextView> rewardLbl{*this, "Video Moves"};
    Operation buy{*this, "AddMoves", [this] { AddMoves(); }};
    Operation watch{*this, "AddAdMoves", [this] { AddAdMoves(); }};
    Operation restart{*this, "OnRestartClicked", [this] { OnRestartClicked(); }};
    Operation exit{*this, "Exit", [this] { Exit(); }};

    static constexpr VideoOffer video{game::AdVideoCfg::PlacementType::PreLoose};
    VideoChanges videos;
    Callback exitCallback, restartCallback;
    AddsAdMoves addAdMovesCallback;
    std::function<void(const PreloosePreboosters&)> addMovesCallback;
    std::size_t boostersBuyCount = 0;  // the present step of the ladder
    double pseudoTimerTime = kPseudoTimerTime;
    bool isSeen = false;  // a tap before that was meant for the board
    platform::Subscription onTick;
};

}  // namespace meta
