/*
 * Lets a window wait in a queue: a model is built with the arguments of its window, and Open is
 * what later opens it. The kind goes to the WindowQueueModel base, the arguments stay in the
 * fields, and Open passes them to an entry of WindowTable. Windows without arguments share one
 * template; the others have a struct of their own.
 */
#pragma once

#include <functional>
#include <utility>

#include "game/profile/offer_progress.h"
#include "game/settings/vocabulary.h"
#include "meta/windows/window_queue_manager.h"
#include "meta/windows/window_table.h"

namespace meta {

// A popup whose window is given nothing.
template <WindowKind Kind, auto& Create>
struct PlainModel : WindowQueueModel {
    PlainModel() : WindowQueueModel(Kind) {}
    // Create is a reference fixed at compile time, so the model stores nothing for it. It must
    // name an object with static storage, as the entries of WindowTable are.
    void Open() override { Create(); }
};

using RestoreProgressPopupModel =
    PlainModel<WindowKind::RestoreProgressPopup, WindowTable::CreateRestoreProgressWindow>;
using HeloweenOfferPopupModel = PlainModel<WindowKind::HeloweenOfferPopup, WindowTable::CreateHeloweenOfferPopup>;
using HairOfferPopupModel = PlainModel<WindowKind::HairsOfferWindow, WindowTable::CreateHairOfferPopup>;
using UpdateAppPopupModel = PlainModel<WindowKind::AppUpdateWindow, WindowTable::CreateUpdateAppWindow>;
using WinStreakSalePopupModel = PlainModel<WindowKind::WinStreakSalePopup, WindowTable::CreateWinStreakSalePopup>;
using CrystalsPopupModel = PlainModel<WindowKind::CrystalsPopup, WindowTable::CreateDailyRewardPopup>;
using WinStreakModel = PlainModel<WindowKind::WinStreakPopup, WindowTable::CreateWinStreakPopup>;
using RewardPopupModel = PlainModel<WindowKind::RewardWindow, WindowTable::CreateRewardPopup>;
using MetaM3RoomObjectsEventModel =
    PlainModel<WindowKind::MetaM3RoomObjectsEventWindow, WindowTable::CreateM3RoomObjectEventPopup>;

struct HeloweenContinuePopupModel : WindowQueueModel {
    HeloweenContinuePopupModel(bool isRestart, bool isStart, bool isReward)
        : WindowQueueModel(WindowKind::HeloweenContinuePopup),
          isRestartPopup(isRestart),
          isStartPopup(isStart),
          isRewardPopup(isReward) {}
    void Open() override { WindowTable::CreateHeloweenPopup(isRestartPopup, isStartPopup, isRewardPopup); }

    bool isRestartPopup, isStartPopup, isRewardPopup;
};

struct HeloweenBuyPopupModel : WindowQueueModel {
    HeloweenBuyPopupModel(bool isRestart, bool isStart)
        : WindowQueueModel(WindowKind::HeloweenBuyPopup), isRestartPopup(isRestart), isStartPopup(isStart) {}
    // Opens the same window as HeloweenContinuePopupModel, though under another kind. The last
    // argument is isReward, so this model never asks for the reward form.
    void Open() override { WindowTable::CreateHeloweenPopup(isRestartPopup, isStartPopup, false); }

    bool isRestartPopup, isStartPopup;
};

struct SelectZodiakModel : WindowQueueModel {
    explicit SelectZodiakModel(std::function<void(int sign)> onClaim)
        : WindowQueueModel(WindowKind::SelectZodiakPopup), mOnClaim(std::move(onClaim)) {}
    void Open() override { WindowTable::CreateSelectZodiakPopup(mOnClaim); }

    std::function<void(int sign)> mOnClaim;
};

struct WeeklyPopupModel : WindowQueueModel {
    explicit WeeklyPopupModel(bool isFromButton)
        : WindowQueueModel(WindowKind::WeeklyPopup), isFromButtonOpened(isFromButton) {}
    void Open() override { WindowTable::CreateWeeklyBonusWindow(isFromButtonOpened); }

    bool isFromButtonOpened;
};

struct OfferPopupModel : WindowQueueModel {
    // Unknown is settled here and not in Open, so the offer that is on when the model is made is
    // the one shown, even if another has begun meanwhile. WindowTable::FindOffer replaces only
    // Unknown and leaves a settled type alone.
    explicit OfferPopupModel(game::OfferType type)  // Unknown is the one that is on now
        : WindowQueueModel(WindowKind::OfferPopup),
          curType(type == game::OfferType::Unknown ? game::UserData::CurrentOfferType() : type) {}
    // The empty pair is onCancel and onSuccess: nobody is told how the popup ends.
    void Open() override { WindowTable::CreateOfferPopup(curType, {}, {}); }

    game::OfferType curType;
};

// The chat, or the story in the room, whichever the next message belongs to.
struct DialogPopupModel : WindowQueueModel {
    // The order is the one that CreateChatPopup and CreateMetaDialog share. Swapped bools would
    // still compile.
    DialogPopupModel(int dialog, bool isTutorial, bool isSkipFirstMessage)
        : WindowQueueModel(WindowKind::DialogPopup),
          dialogModel(dialog),
          isFromTutorial(isTutorial),
          skipFirstMsg(isSkipFirstMessage) {}
    void Open() override;

    int dialogModel;
    bool isFromTutorial, skipFirstMsg;
};

}  // namespace meta
