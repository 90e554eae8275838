#pragma once

#include <string>

#include "game/content/room_content.h"
#include "game/settings/vocabulary.h"
#include "meta/windows/window.h"
#include "platform/named_enum.h"
#include "platform/stage/sprite.h"
#include "platform/vector2.h"

namespace meta {

using platform::Vector2;

NAMED_ENUM(TutorialMaskType, Square = 0, Circle = 1);
NAMED_ENUM(TooltipPosition, Top = 0, Center = 1, Bottom = 2);

// What is done before some windows open.
class WindowPreparations {
protected:
    static void HideHint();
    static constexpr auto TakeHintAway = [](auto&...) { HideHint(); };
    static void HideUIBehind(Vector2& openPos, Callback& onHide, OnCancel& onCancel);
    static void FindOffer(game::OfferType& type, OnCancel& onCancel, Callback& onSuccess);
    static void TellTutorials(std::string& text);
};

// The windows of the game, each with what it is given. A window's class lives with its subject, which makes it known.
// Dialogs of the story are known by their ids. It is a template so that a file compiles only the windows that it opens.
template <typename = void>
class AllWindows : WindowPreparations {
    using Layer = WindowPlan::Layer;

public:
    // ---- The room, its story and the picture feed
    static inline Window<> CreateDialogsWindow{{.view = "Dialogs Window"}};
    // dialog, isTutorial, isSkipFirstMessage
    static inline Window<int, bool, bool> CreateChatPopup{{.view = "Chat Popup"}};
    static inline Window<int, bool, bool> CreateMetaDialog{{.view = "Meta Dialog Window"}};
    static inline Window<const stage::Sprite*> CreateDialogMediaViewer{{.view = "Dialog Media Viewer"}};
    // onItemClicked: the player has chosen another window, which takes the place of the one that opened the menu
    static inline Window<Callback> CreateSideMenu{{.view = "Side Menu"}};
    static inline Window<> CreateTasksWindow{{.view = "Tasks Window"}};
    static inline Window<> CreateInstagramWindow{{.view = "Instagram Window"}};
    static inline Window<> CreateInstagramMainWindow{{.view = "InstagramMainWindow"}};
    // variants, item, btn, onComplete, isEditMode
    static inline Window<const game::RoomObjectSO&, Object&, Object*, Callback, bool> CreateRoomItemVariantsPanel{
        {.view = "Select Room Element Panel"}, TakeHintAway};
    // roomIndex, needToAnimate
    static inline Window<int, bool> CreateSelectRoomWindow{{.view = "Select Room Window"}};
    static inline Window<> CreateRoomCompletedPopup{{.view = "Room Completed Popup", .beyond = 10}};
    static inline Window<> CreateMetaProgressbar{{.view = "Meta Progressbar"}};
    // isFinish, onFlashScreen
    static inline Window<bool, OnCancel> CreateFlash{{.view = "Screenshot Flash"}};
    static inline Window<> CreateFinishRoomEmotion{{.view = "Finish Room Emotion"}};
    // the avatars, onClaimSelection
    static inline Window<std::vector<int>, std::function<void(int)>> CreateItemSelectorPopup{
        {.view = "Item Selector Popup"}};
    // onClosed
    static inline Window<OnCancel> CreateEnterNamePopup{{.view = "Enter Name Popup"}};
    static inline Window<> CreateDeliveryPopup{{.view = "Delivery Tutorial Popup"}};

    // ---- What shows where to look, and the narrator's line
    // locKey, needToHide, timeToShow
    static inline Window<std::string, bool, double> Tooltip{{.view = "Tooltip Dialog", .beyond = {}}};
    // showPosition, locKey, needToHide, hideInterval
    static inline Window<TooltipPosition, std::string, bool, double> TutorialTooltip{
        {.view = "Tutorial Tooltip Dialog", .beyond = {}}};
    // unmaskRect, type, startScale, endScale
    static inline Window<Object&, TutorialMaskType, double, double> TutorialPanel{{.view = "Tutorial Panel"}};
    // key, onFinish, needBG
    static inline Window<std::string, OnCancel, bool> NarrativeMessage{{.view = "Narrative Message"}};

    // ---- The shop, rewards and events
    // openPos, onSuccess, onCancel
    static inline Window<Vector2, Callback, OnCancel> CreateShopWindow{{.view = "Shop Window", .beyond = 10},
                                                                       HideUIBehind};
    // type, onCancel, onSuccess
    static inline Window<game::OfferType, OnCancel, Callback> CreateOfferPopup{{.view = "Offer Popup"}, FindOffer};
    // fromBtn
    static inline Window<bool> CreateWeeklyBonusWindow{{.view = "Weekly Window", .beyond = 10}};
    static inline Window<> CreateRewardPopup{{.view = "Reward Popup"}};
    static inline Window<> CreateComingSoonPopup{{.view = "Coming Soon Popup"}};
    static inline Window<> CreateDailyRewardPopup{{.view = "Daily Reward Popup", .beyond = 10}};
    // onClaimSelection
    static inline Window<std::function<void(int sign)>> CreateSelectZodiakPopup{{.view = "Select Zodiak Popup"}};
    static inline Window<> CreateWinStreakPopup{{.view = "Win Streak Popup"}};
    static inline Window<> CreateWinStreakSalePopup{{.view = "Win Streak Sale Popup"}};
    // continueCb, closeCb
    static inline Window<Callback, OnCancel> CreateWinStreakPrelosePopup{{.view = "Win Streak Prelose Popup"}};
    // decrease
    static inline Window<bool> CreateWinStreakFlashPopup{{.view = "Win Streak Flash Popup"}};
    static inline Window<> CreateHairOfferPopup{{.view = "Hair Offer Popup"}};
    static inline Window<> CreateM3RoomObjectEventPopup{{.view = "Room Objects Event Popup", .beyond = 10}};
    // isRestart, isStart, isReward
    static inline Window<bool, bool, bool> CreateHeloweenPopup{{.view = "Heloween Popup"}};
    static inline Window<> CreateHeloweenOfferPopup{{.view = "Heloween Offer Popup"}};
    // openPos, onSuccess, onCancel, which is also called when the player leaves the shop that this popup opens
    static inline Window<Vector2, Callback, OnCancel> CreateLivesPopup{{.view = "Lives Popup", .beyond = 10},
                                                                       TakeHintAway};
    static inline Window<Vector2> CreateNotEnoughtMoneyPopup{{.view = "Not Enought Money Popup"}, TakeHintAway};
    static inline Window<std::string> CreateTempMessagePopup{{.view = "Temp Message Popup"}, TellTutorials};
    static inline Window<> CreateDeliverPopup{{.view = "Deliver Popup"}};

    // ---- Notices
    static inline Window<> CreateRestoreProgressWindow{{.view = "Restore Progress Window"}};
    static inline Window<> CreateUpdateAppWindow{{.view = "Update App Window"}};
    static inline Window<> CreateNoInternetPopup{{.view = "No Internet Popup"}};
    // titleKey, bodyKey
    static inline Window<std::string, std::string> CreateAttentionPopup{{.view = "Attention Popup"}, TakeHintAway};

    // ---- Around a level, and the settings
    // openPos, onLevelStart, restart
    static inline Window<Vector2, Callback, bool> CreatePreBoosterPopup{{.view = "Pre Booster Window", .beyond = 10},
                                                                        TakeHintAway};
    static inline Window<> CreateMetaSettings{{.view = "Settings Popup", .beyond = 10}, TakeHintAway};
    static inline Window<> CreateM3Settings{{.view = "Settings Popup", .beyond = 10, .layer = Layer::Level}};
    static inline Window<game::M3BoosterKind> CreateBuyBoosterPopup{
        {.view = "Buy Booster Popup", .beyond = 10, .layer = Layer::Level}};
    static inline Window<game::M3BoosterKind> CreateBoosterHelpPopup{
        {.view = "Booster Help Popup", .beyond = 10, .layer = Layer::Level}};
    // onClosed
    static inline Window<OnCancel> CreateLevelCompletePopup{{.view = "Level Complete Popup"}};
    static inline Window<> CreateTapToSkipPopup{{.view = "Tap To Skip Popup"}};
};
using WindowTable = AllWindows<>;

}  // namespace meta
