/*
 * Opens popups through UIManager, lets time pass in small steps with Play() and looks at what is
 * current afterwards. The tests cover three moments of a popup's life: the first tap on it, its
 * closing with the function that follows, and the place from which it grows.
 */
#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/stage/pointer.h"
#include "platform/templates.h"
#include "ui/popups/base_popup.h"
#include "views/button.h"

namespace meta {
namespace {

class PopupsTest : public MetaTest {
protected:
    // Whether the popup's button answers in its first moment, after a click at this place.
    bool AnswersAtOnce(platform::Vector2 finger) {
        // The press below comes 0.04 seconds after this click, so at the same place it looks like
        // the second tap of a hasty finger.
        stage::Pointer::FeedClick(finger);
        Play(0.02);
        UIManager::CreateNoInternetPopup();
        Play(0.02);
        Press(Button());
        Play(0.3);
        // A tap that was taken has closed the popup by now, so no current popup means yes.
        return !UIManager::CreateNoInternetPopup.Current();
    }
    static const platform::Object& Button() {
        return UIManager::CreateNoInternetPopup.Current()->FindBelow<views::Button>()->GetObject();
    }
};

TEST_F(PopupsTest, TakeEveryTapButTheSecondOfAHastyFinger) {
    EXPECT_TRUE(AnswersAtOnce({100, 100}));
    // This popup is opened to learn where its button lies, and is closed again before the click at
    // that place.
    UIManager::CreateNoInternetPopup();
    Play(0.02);
    const platform::Vector2 place = Button().WorldPosition();
    Play(0.5);
    Press(Button());
    Play(0.5);
    EXPECT_FALSE(AnswersAtOnce(place));
    // The refused tap has left the popup open, so this press goes to the same one.
    Press(Button());
    Play(0.3);
    EXPECT_FALSE(UIManager::CreateNoInternetPopup.Current()) << "the next tap is meant";
}

class Farewell : public ui::BasePopup {
public:
    void Show() { BaseShowAnim(); }
    using BasePopup::Close;
};

TEST_F(PopupsTest, EndOnceAndDoWhatFollowsWhenTheyAreGone) {
    platform::Templates::Add("Farewell", [](platform::Object& made) {
        platform::Object::Make("Body", &made);
        made.Add<Farewell>();
    });
    static Window<> farewell{{.view = "Farewell"}};
    farewell.Is<Farewell>(&Farewell::Show);
    std::vector<bool> seen;
    for (int i = 0; i < 2; ++i) {  // the second time it comes from the pool
        auto& popup = *farewell()->Find<Farewell>();
        // Close() is called twice at once and a third time when the popup is gone. One function
        // per round may run, and it must find no current popup: two rounds give {false, false},
        // while a late call that still ran would add true.
        for (int j = 0; j < 2; ++j) popup.Close([&] { seen.push_back(farewell.Current() != nullptr); });
        Play(0.5);
        popup.Close([&] { seen.push_back(true); });
        Play(0.5);
    }
    EXPECT_THAT(seen, testing::ElementsAre(false, false));
}

TEST_F(PopupsTest, GrowOutOfTheirButtonFromTheFirstMomentOn) {
    constexpr platform::Vector2 Place{1900, 500};
    const auto look = [](const platform::Object* popup) {
        // ASSERT_TRUE leaves just this lambda, so the popups after a missing one are still looked
        // at.
        ASSERT_TRUE(popup);
        const platform::Object& body = *popup->Child("Body");
        const double start = body.WorldPosition().x;
        EXPECT_GT(start, 1100) << popup->Name();
        Play(1.0 / 60);
        // One frame may move the body by 60 at most; a popup that first showed elsewhere and then
        // jumped to its button would fail.
        EXPECT_NEAR(body.WorldPosition().x, start, 60) << popup->Name();
    };
    UIManager::CreateLivesPopup(Place, {}, {});
    look(UIManager::CreateLivesPopup.Current());
    UIManager::CreateNotEnoughtMoneyPopup(Place);
    look(UIManager::CreateNotEnoughtMoneyPopup.Current());
    UIManager::CreatePreBoosterPopup(Place, {}, false);
    look(UIManager::CreatePreBoosterPopup.Current());
    UIManager::CreateShopWindow(Place, {}, {});
    look(UIManager::CreateShopWindow.Current());
}

}  // namespace
}  // namespace meta
