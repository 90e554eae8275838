#include "meta/windows/ui_manager.h"
#include "meta_test.h"
#include "platform/stage/pointer.h"
#include "views/button.h"

namespace meta {
namespace {

class PopupsTest : public MetaTest {
protected:
    // Whether the popup's button answers in its first moment, when the finger has just been there.
    bool AnswersAtOnce(platform::Vector2 finger) {
        stage::Pointer::FeedClick(finger);
        Play(0.02);
        UIManager::CreateNoInternetPopup();
        Play(0.02);
        Press(Button());
        Play(0.3);
        return !UIManager::CreateNoInternetPopup.Current();
    }
    static const platform::Object& Button() {
        return UIManager::CreateNoInternetPopup.Current()->FindBelow<views::Button>()->GetObject();
    }
};

TEST_F(PopupsTest, TakeEveryTapButTheSecondOfAHastyFinger) {
    EXPECT_TRUE(AnswersAtOnce({100, 100}));
    UIManager::CreateNoInternetPopup();
    Play(0.02);
    const platform::Vector2 place = Button().WorldPosition();
    Play(0.5);
    Press(Button());
    Play(0.5);
    EXPECT_FALSE(AnswersAtOnce(place));
    Press(Button());
    Play(0.3);
    EXPECT_FALSE(UIManager::CreateNoInternetPopup.Current()) << "the next tap is meant";
}

}  // namespace
}  // namespace meta
