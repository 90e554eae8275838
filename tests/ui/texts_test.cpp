/*
 * Tries out small widgets and helpers one by one: texts and bars that set their own size,
 * listeners, a singleton, delayed calls and a pooled effect. Most tests build a piece from JSON or
 * with Object::Make, change one thing, and let a frame pass before looking, since many of these
 * parts notice changes once a frame. Listeners write into a list or a counter, so that both the
 * order and the number of calls can be checked.
 */
#include "framework/scene_component_extensions.h"
#include "platform/pool.h"
#include "platform/stage/particles.h"
#include "ui/widgets/input/canvas_group.h"
#include "ui/widgets/texts/animated_progressbar.h"
#include "ui/widgets/texts/text_sizer.h"
#include "ui/widgets/utilities/canvas_event_listener.h"
#include "ui/widgets/utilities/game_event.h"
#include "ui/widgets/utilities/mesh_bounds.h"
#include "ui/widgets/utilities/progress_bar.h"
#include "ui/widgets/utilities/rect_transform_listener.h"
#include "ui/widgets/utilities/singleton_component.h"
#include "ui/widgets/utilities/ui_effect.h"
#include "widgets_test.h"

namespace ui {
namespace {

using TextsTest = WidgetsTest;
using UtilitiesTest = WidgetsTest;

TEST_F(TextsTest, ABubbleIsAsWideAsItsWords) {
    // The width of the words is held between 100 and 300, and the padding of 20 comes on top. The
    // short "Oh" gives 100 + 20 = 120, and no text can exceed 320. The height stays at 70, as only
    // the horizontal axis is controlled.
    auto& sizer = On<TextSizer>(R"({"Rect": {"size": [50, 70]}, "TextSizer": {"axes": "Horizontal", "least": [100, 0],
        "most": [300, 1000], "padding": [20, 0]}, "parts": {"Words": {"TextView": {"plain": "Oh", "size": 40}}}})");
    const auto& rect = *sizer.GetObject().Find<views::Rect>();
    Frame();
    EXPECT_EQ(rect.Size(), (Vector2{50, 70}));  // nobody has told it to begin
    sizer.ForceUpdate();
    EXPECT_EQ(rect.size, (Vector2{120, 70}));
    // After the first ForceUpdate the sizer follows a new text by itself within a frame.
    sizer.Text()->SetText("Somebody has slept through every morning of her life");
    Frame();
    EXPECT_EQ(rect.size.y, 70);
    EXPECT_GT(rect.size.x, 200);
    EXPECT_LE(rect.size.x, 320);
    // With both axes controlled, the height now follows the wrapped lines as well.
    sizer.ControlAxes = TextSizer::Mode::Both;
    Frame();
    EXPECT_GT(rect.size.y, 100);
}

TEST_F(TextsTest, BarsFill) {
    auto& bar = On<ProgressBar>(R"({"Rect": {"size": [300, 40]}, "ProgressBar": {"amount": 0.5}, "parts": {
        "Fill": {"Rect": {"anchor": [0, 0.5]}, "SpriteView": {"sprite": "tile"}}}})");
    const auto& fill = *bar.GetObject().Child("Fill")->Find<views::Rect>();
    // Half of 300 is 150. The fill is right before any frame has passed.
    EXPECT_EQ(fill.Size(), (Vector2{150, 40}));
    bar.Amount = 0;
    Frame();
    // An empty bar switches its fill off instead of giving it a width of 0.
    EXPECT_FALSE(fill.IsActive());

    auto& stripes = On<AnimatedProgressbar>(R"({"AnimatedProgressbar": {"speed": 60, "period": 80}, "parts": {
        "Bar": {"Rect": {"size": [400, 40]}, "parts": {"Opening": {"Mask": {}, "parts": {"Pattern": {}}}}}}})");
    // Amounts are held to at most 1. A quarter of the 400 then opens the mask by 100.
    stripes.SetFillAmount(1.5);
    EXPECT_EQ(stripes.FillAmount(), 1);
    stripes.SetFillAmount(0.25);
    Frame();
    const auto& opening = *stripes.GetObject().FindBelow<stage::Mask>();
    EXPECT_EQ(opening.GetBox().Width(), 100);
    // At a speed of 60 this is a way of 79, just short of the period of 80, after which the
    // pattern begins anew. Its place has to stay below 80.
    Play(79 / 60.0);
    EXPECT_LT(opening.GetObject().Child("Pattern")->Position().x, 80);
}

class Plain : public platform::Component {};
class Diary : public SingletonComponent<Diary> {};

TEST_F(UtilitiesTest, ASingletonMakesItselfAgain) {
    Diary& diary = Diary::Instance();
    EXPECT_EQ(&Diary::Instance(), &diary);
    EXPECT_EQ(diary.GetObject().Name(), "Diary Instance");
    // The Ref shows that the first one is really gone, so the last line speaks of a new object
    // made on demand.
    const platform::Ref<Diary> first = diary;
    diary.GetObject().Destroy();
    Frame();
    EXPECT_FALSE(first);
    EXPECT_EQ(Diary::Instance().GetObject().Name(), "Diary Instance");
}

TEST_F(UtilitiesTest, AWaitEndsWithItsComponent) {
    auto& one = Object::Make("One").Add<Plain>();
    int called = 0;
    framework::SceneComponentExtensions::WaitAndRun(one, 0.2, [&] { ++called; });
    framework::SceneComponentExtensions::WaitAndRun(one, 0.5, [&] { ++called; });
    Play(0.3);
    // Destroyed after 0.3 s: the wait of 0.2 s has run by then, and the one of 0.5 s must not call
    // back for a component that is gone.
    one.GetObject().Destroy();
    Play(0.5);
    EXPECT_EQ(called, 1);
}

TEST_F(UtilitiesTest, ListenersOfAnEventMayLeaveWhileItIsRaised) {
    // Static because a local class cannot use the ordinary variables of the function around it.
    static std::vector<std::string> told;
    class Listener : public GameEventListener {
    public:
        Listener() { Event = "morning"; }
        void OnEventRaised(const GameEventData*) override {
            told.push_back(GetObject().Name());
            // Switching off takes the listener out of the event while the event is still going
            // through its listeners. It goes from the last to the first, so nobody is skipped, and
            // the second Raise finds nobody.
            GetObject().SetActive(false);
        }
    };
    for (const char* name : {"one", "two", "three"}) Object::Make(name).Add<Listener>();
    GameEventObject::Named("morning").Raise();
    GameEventObject::Named("morning").Raise();
    EXPECT_THAT(told, testing::ElementsAre("three", "two", "one"));
}

TEST_F(UtilitiesTest, TellsOfANewSize) {
    auto& listener = On<RectTransformListener>(R"({"Rect": {"size": [10, 10]}, "RectTransformListener": {}})");
    int changes = 0;
    const auto onChange = listener.OnSizeChanged.Subscribe([&] { ++changes; });
    Frame();
    listener.GetObject().Find<views::Rect>()->size.x = 20;
    Frame();
    // A frame without a change must stay silent, and so must the first size, seen before size.x
    // was set.
    Frame();
    EXPECT_EQ(changes, 1);
}

TEST_F(UtilitiesTest, TellsWhatHasChangedAround) {
    Object& group = Object::Make("Group", &canvas);
    auto& allows = group.Add<CanvasGroup>();
    auto& listener = Object::Make("Thing", &canvas).Add<CanvasEventListener>();
    std::vector<std::string> told;
    const auto onMoving =
        listener.BeforeTransformParentChanged.Subscribe([&](const auto&) { told.push_back("moves"); });
    const auto onParent = listener.TransformParentChanged.Subscribe([&](const auto&) { told.push_back("parent"); });
    const auto onGroup = listener.CanvasGroupChanged.Subscribe([&](const auto&) { told.push_back("group"); });
    const auto onCanvas = listener.CanvasHierarchyChanged.Subscribe([&](const auto&) { told.push_back("canvas"); });
    Frame();
    // Going into the group and switching the group off tell "group" once between them. Leaving for
    // no parent takes the thing off the canvas too, so "canvas" is told and "group" once more.
    listener.GetObject().SetParent(&group);
    Frame();
    allows.SetInteractable(false);
    Frame();
    listener.GetObject().SetParent(nullptr);
    Frame();
    EXPECT_THAT(told, testing::ElementsAre("moves", "parent", "group", "moves", "parent", "canvas", "group"));
}

TEST_F(UtilitiesTest, FindsABoxAroundAllPictures) {
    // With the root at 100 and a scale of 2, the pictures stand at x = 0 and 200 and y = 0 and 40,
    // so the middle is 100, 20. Both have the same square size, which leaves 200 - 40 = 160
    // between width and height. "Far" is not active and must not widen the box.
    const Object& root = On<views::Rect>(R"({"at": [100, 0], "scale": 2, "Rect": {"size": [10, 10]}, "parts": {
        "Left": {"at": [-50, 0], "SpriteView": {"sprite": "white"}}, "Right": {"at": [50, 20], "SpriteView": {"sprite": "white"}},
        "Far": {"at": [900, 0], "active": false, "SpriteView": {"sprite": "white"}}, "Empty": {}}})")
                             .GetObject();
    const stage::Box box = CalcMeshBounds(root, canvas, {});
    EXPECT_NEAR(box.Middle().x, 100, 1e-6);
    EXPECT_NEAR(box.Middle().y, 20, 1e-6);
    EXPECT_NEAR(box.Width(), box.Height() + 160, 1e-6);
    // Without any picture below the object, the box handed in is returned.
    EXPECT_EQ(CalcMeshBounds(*root.Child("Empty"), canvas, {1, 2, 3, 4}), (stage::Box{1, 2, 3, 4}));
}

TEST_F(UtilitiesTest, AnEffectGoesBackToItsPoolWithItsLastParticle) {
    // A burst of one particle that lives exactly 0.2 s: it is there after 0.1 s and gone after 0.4
    // s.
    stage::ParticleRecipe::Add("one puff", {.sprites = {stage::Sprites::Find("tile")}, .burst = 1, .life = {0.2, 0.2}});
    Read(R"({"Puff": {"parts": {"Cloud": {"Particles": {"recipe": "one puff"}, "UIParticleDestroyer": {}}}}})");
    // The handle turns false when the object goes back to the pool. The destroyer sits on the
    // child "Cloud", yet the whole "Puff" has to return.
    const auto puff = platform::Pool::Named("UIPool").Spawn("Puff");
    puff->FindBelow<stage::Particles>()->Play();
    Play(0.1);
    EXPECT_TRUE(puff);
    Play(0.3);
    EXPECT_FALSE(puff);
}

}  // namespace
}  // namespace ui
