/*
 * Checks when WindowQueueManager opens queued popups and in which order. The tests put models into
 * the one shared queue, drive it with CheckQueue, with RemoveWindowFromQueueByType or by letting
 * time pass in Play, and compare the kinds noted in `opened`. Noted popups tell the queue that
 * they hold the place of the current popup. CarelessModel and NotBuiltModel do not, so there the
 * queue has to find out by itself that a window has closed, vanished or never come up.
 */
#include "game/profile/level_progress.h"
#include "meta/ports/room_end_port.h"
#include "meta/windows/ui_manager.h"
#include "meta/windows/window_queue_models.h"
#include "meta_test.h"
#include "platform/stage/pointer_target.h"
#include "platform/templates.h"

namespace meta {
namespace {

using game::UserData::IsLevelStarted;
using testing::ElementsAre;
using testing::IsEmpty;

class WindowQueueTest : public MetaTest {
protected:
    // A popup that only says that it was opened.
    struct Noted : WindowQueueModel {
        // The list is kept by reference, so an opening is seen in the fixture's `opened` although
        // the model itself is a temporary.
        Noted(WindowKind itsKind, std::vector<WindowKind>& list) : WindowQueueModel(itsKind), opened(list) {}
        void Open() override {
            opened.push_back(kind);
            // Without this hold the queue would not know that the popup is still open; the hold
            // lasts until RemoveWindowFromQueueByType names the same kind.
            WindowQueueManager::Instance().HoldCurrentPopup(kind);
        }
        std::vector<WindowKind>& opened;
    };
    void Queue(WindowKind kind) { queue.EnqueueWindow(Noted(kind, opened)); }

    WindowQueueManager& queue = WindowQueueManager::Instance();
    std::vector<WindowKind> opened;
};

TEST_F(WindowQueueTest, OpensTheMostImportantFirstAndOneAtATime) {
    IsLevelStarted = true;
    // OfferPopup is asked for twice, so five requests leave four in the queue.
    for (const WindowKind kind : {WindowKind::HeloweenBuyPopup, WindowKind::OfferPopup, WindowKind::WeeklyPopup,
                                  WindowKind::RestoreProgressPopup, WindowKind::OfferPopup})
        Queue(kind);
    EXPECT_EQ(queue.GetQueueCount(), 4) << "one of a kind waits";
    queue.CheckQueue();
    EXPECT_THAT(opened, IsEmpty()) << "not while a level runs";
    IsLevelStarted = false;
    queue.CheckQueue();
    // The second check must change nothing, as the first popup still holds the place.
    queue.CheckQueue();
    EXPECT_THAT(opened, ElementsAre(WindowKind::RestoreProgressPopup));
    // Each removal opens the next popup by itself, with no CheckQueue between: three removals
    // bring the list from one entry to four.
    for (const WindowKind kind : {WindowKind::RestoreProgressPopup, WindowKind::WeeklyPopup, WindowKind::OfferPopup})
        queue.RemoveWindowFromQueueByType(kind, true);
    EXPECT_THAT(opened, ElementsAre(WindowKind::RestoreProgressPopup, WindowKind::WeeklyPopup, WindowKind::OfferPopup,
                                    WindowKind::HeloweenBuyPopup));
}

TEST_F(WindowQueueTest, WaitsForTheRoom) {
    Queue(WindowKind::WeeklyPopup);
    // Two states hold the queue back: a room whose welcome is still open, and no room at all. The
    // request has to outlast both.
    room->isWelcomeClosed = false;
    queue.CheckQueue();
    room.reset();
    queue.CheckQueue();
    EXPECT_THAT(opened, IsEmpty());
    room.emplace();
    queue.CheckQueue();
    EXPECT_THAT(opened, ElementsAre(WindowKind::WeeklyPopup));
}

TEST_F(WindowQueueTest, LeavesTheEndOfARoomToTheStory) {
    struct Ending : RoomEndPort {
        Ending() { Connect(); }
        bool IsRoomEnding() const override { return isEnding; }
        bool isEnding = true;
    } end;
    for (const WindowKind kind : {WindowKind::OfferPopup, WindowKind::DialogPopup, WindowKind::WeeklyPopup})
        Queue(kind);
    // While the room ends only the dialog opens, and removing it does not let the other two
    // follow.
    queue.CheckQueue();
    queue.RemoveWindowFromQueueByType(WindowKind::DialogPopup, true);
    EXPECT_THAT(opened, ElementsAre(WindowKind::DialogPopup));
    // WeeklyPopup now comes before OfferPopup, although it was queued later: importance decides,
    // not age.
    end.isEnding = false;
    queue.CheckQueue();
    EXPECT_THAT(opened, ElementsAre(WindowKind::DialogPopup, WindowKind::WeeklyPopup)) << "what has waited";
}

TEST_F(WindowQueueTest, ARequestThatCameWhileItsLikeWasOpenIsAnsweredAfterIt) {
    // The first round opens the popup. The second asks for the same kind while it is open, which
    // is kept as a new request, since only a waiting one counts as a duplicate.
    for (int i = 0; i < 2; ++i) {
        Queue(WindowKind::WeeklyPopup);
        queue.CheckQueue();
    }
    queue.RemoveWindowFromQueueByType(WindowKind::WeeklyPopup, true);
    EXPECT_THAT(opened, ElementsAre(WindowKind::WeeklyPopup, WindowKind::WeeklyPopup));
}

// A popup whose window knows nothing of the queue.
using CarelessModel = PlainModel<WindowKind::WeeklyPopup, WindowTable::CreateNoInternetPopup>;

TEST_F(WindowQueueTest, AWindowLetsNothingBePressedThatItHasOpenedOver) {
    auto& button = platform::Object::Make("Button", &UIManager::Instance().WindowsParent()).Add<stage::PointerTarget>();
    button.SetBox({-50, -50, 50, 50});
    int presses = 0;
    const auto onPressed = button.Clicked.Subscribe([&] { ++presses; });
    const platform::Vector2 finger = button.GetObject().WorldPosition();
    // A plain press first, to show that the button does count when nothing lies over it.
    stage::Pointer::FeedDown(finger);
    Play(0.1);
    stage::Pointer::FeedUp(finger);
    Play(0.1);
    EXPECT_EQ(presses, 1);
    // The finger goes down before the window opens and up afterwards, so the count has to stay at
    // 1.
    stage::Pointer::FeedDown(finger);
    Play(0.1);
    queue.EnqueueWindow(CarelessModel());
    queue.CheckQueue();
    stage::Pointer::FeedUp(finger);
    Play(0.1);
    EXPECT_EQ(presses, 1);
}

TEST_F(WindowQueueTest, GoesOnWhenAWindowHasClosed) {
    queue.EnqueueWindow(CarelessModel());
    Queue(WindowKind::OfferPopup);
    queue.CheckQueue();
    // A window that the queue did not open comes and goes while the queued one is still up; this
    // must not be taken for the end of the queued one.
    UIManager::CreateComingSoonPopup();
    UIManager::CreateComingSoonPopup.Hide();
    Play(1);
    queue.CheckQueue();
    EXPECT_THAT(opened, IsEmpty()) << "another one has closed";
    // Here Play alone is enough: the closing itself makes the queue go on, without a CheckQueue.
    UIManager::CreateNoInternetPopup.Call("OnCloseClicked");
    Play(1);
    EXPECT_THAT(opened, ElementsAre(WindowKind::OfferPopup));
}

TEST_F(WindowQueueTest, GoesOnWhenAWindowIsGoneWithoutClosing) {
    queue.EnqueueWindow(CarelessModel());
    Queue(WindowKind::OfferPopup);
    queue.CheckQueue();
    // Despawn takes the window away without its closing steps, so the queue learns of it only in
    // the next CheckQueue.
    UIManager::UIPool().Despawn(*UIManager::CreateNoInternetPopup.Current());
    queue.CheckQueue();
    EXPECT_THAT(opened, ElementsAre(WindowKind::OfferPopup));
}

Window<OnCancel> notBuilt{{.view = "Nothing"}};

struct NotBuiltModel : WindowQueueModel {
    NotBuiltModel() : WindowQueueModel(WindowKind::WeeklyPopup) {}
    void Open() override { notBuilt({}); }
};

TEST_F(WindowQueueTest, AWindowThatIsNotBuiltLetsTheNextOneOpen) {
    queue.EnqueueWindow(NotBuiltModel());
    Queue(WindowKind::OfferPopup);
    queue.CheckQueue();
    // A single CheckQueue passes over the window that failed and opens the next one.
    EXPECT_THAT(opened, ElementsAre(WindowKind::OfferPopup));
    bool isCancelled = false;
    // Called directly, the window answers with its cancel callback at once, so a caller is not
    // left waiting for it.
    notBuilt([&] { isCancelled = true; });
    EXPECT_TRUE(isCancelled);
}

TEST_F(WindowQueueTest, ADialogWaitsForASecondInWhichNothingCanBePressed) {
    stage::Pointer::FeedDown({});
    Play(0.1);
    queue.EnqueueWindow(DialogPopupModel(4, false, false));
    queue.CheckQueue();
    // The dialog has been taken from the queue but waits; presses are off meanwhile, and the
    // finger put down above no longer counts as held.
    EXPECT_FALSE(stage::Pointer::AreTargetsOn());
    EXPECT_FALSE(stage::Pointer::IsDown()) << "nor held any longer";
    Play(1.1);
    EXPECT_TRUE(stage::Pointer::AreTargetsOn());
    EXPECT_THAT(room->asked, ElementsAre("levels off", "levels on"));
}

}  // namespace
}  // namespace meta
