/*
 * Builds the gallery's world and a canvas with four pages over it, and fills the first page with
 * six cards that show what the stage can draw, move and play. Small helpers place objects, sprites
 * and texts under a parent; each Show function for a card puts its samples on the card it is
 * given, in that card's own coordinates. What moves is driven by components that start themselves,
 * and Pages switches the page objects on and off.
 */
#include "gallery/gallery.h"

#include <string>
#include <utility>
#include <vector>

#include "gallery/game_widgets_page.h"
#include "gallery/widgets_page.h"
#include "gallery/windows_page.h"
#include "platform/asked_names.h"
#include "platform/stage/camera.h"
#include "platform/stage/canvas.h"
#include "platform/stage/clip_player.h"
#include "platform/stage/line_view.h"
#include "platform/stage/mask.h"
#include "platform/stage/particles.h"
#include "platform/stage/pointer_target.h"
#include "platform/stage/sheet_animator.h"
#include "platform/stage/sounds.h"
#include "platform/stage/sprite_view.h"
#include "platform/stage/text_view.h"
#include "platform/templates.h"
#include "views/button.h"

namespace gallery {
namespace {

using namespace stage;

const Color Ink{0.36f, 0.2f, 0.24f, 1};
const Color Wine{0.49f, 0.07f, 0.19f, 1};
constexpr Vector2 CardSize{590, 400};

// Show, Write and Card all go through here, so whatever they make hangs under the given parent, at
// a position relative to it.
Object& Place(std::string name, Object& parent, Vector2 position) {
    Object& object = Object::Make(std::move(name), &parent);
    object.SetPosition(position);
    return object;
}

// The sprite's name also becomes the name of the object. Two of the same sprite under one parent
// therefore share a name.
SpriteView& Show(std::string_view sprite, Object& parent, Vector2 position, Color color = {}) {
    auto& view = Place(std::string(sprite), parent, position).Add<SpriteView>(sprite);
    view.SetColor(color);
    return view;
}

TextView& Write(std::string text, Object& parent, Vector2 position, TextStyle style, Color color = Ink) {
    auto& view = Place("text", parent, position).Add<TextView>(std::move(text), style);
    view.SetColor(color);
    return view;
}

// The title is copied for the object's name first and moved into the text last; after that move it
// must not be read again.
Object& Card(Object& wall, Vector2 position, std::string title) {
    Object& card = Place(title, wall, position);
    card.Add<SpriteView>("panel_small").SetSize(CardSize);
    Write(std::move(title), card, {0, 138}, {.size = 34});
    return card;
}

void ShowBlending(Object& card) {
    struct Way {
        const char* name;
        Blend blend;
    };
    // Columns at -168, 0 and 168. Each gets the same plate, marble and glow, so the blend alone
    // makes the difference between them.
    double x = -168;
    for (const Way& way :
         {Way{"normal", Blend::Normal}, Way{"additive", Blend::Additive}, Way{"multiply", Blend::Multiply}}) {
        Show("booster_plate", card, {x, 8});
        Show("marble_fox", card, {x, 8});
        auto& light = Show("glow", card, {x + 18, 22}, {0.35f, 0.8f, 1, 1});
        light.SetBlend(way.blend);
        light.SetSize({150, 150});
        Write(way.name, card, {x, -102}, {.size = 27});
        x += 168;
    }
}

// The template has to bring a ClipPlayer and a child "Body" with a SpriteView in or below it, as
// neither lookup is checked. Only the sprite is exchanged; the movements stay those of the
// template.
ClipPlayer& Toy(std::string_view sprite, Object& parent, Vector2 position) {
    auto& toy = platform::Templates::Make<ClipPlayer>("Toy"_template, &parent);
    toy.GetObject().SetPosition(position);
    toy.GetObject().Child("Body")->FindBelow<SpriteView>()->SetSprite(sprite);
    return toy;
}

void ShowClips(Object& card) {
    Toy("marble_frog", card, {-140, -30}).Play("hop", 0.2);
    Show("box_3", card, {130, -30}).GetObject().Add<SheetAnimator>("box").Play();
    Write("a clip", card, {-140, -128}, {.size = 25});
    Write("a sheet", card, {130, -128}, {.size = 25});
}

// Changes its looks as walls and floors of rooms do: one dissolves while the other appears.
class Redecorated : public platform::Component {
public:
    // Keeps references, so both views must live as long as this component. ShowFading sees to that
    // by making them children of the object that carries it.
    Redecorated(SpriteView& oneLook, SpriteView& otherLook) : one(oneLook), other(otherLook) {}

protected:
    void Started() override {
        // One number drives both views: at 0.3 the first is dissolved by 0.3 and the other has
        // appeared by 0.3. There and back takes two seconds each way, so the first look is whole
        // again after four.
        platform::Change(0, 1, [this](double part) { one.SetDissolved(part), other.SetAppeared(part); })
            .Over(2)
            .With(platform::Ease::InOutSine)
            .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
            .SetTarget(*this)
            .Play();
    }

private:
    SpriteView& one;
    SpriteView& other;
};

// Goes from one movement to the other and back, slowly enough to see both at once.
class Dreamer : public platform::Component {
protected:
    void Started() override { Start(Dream()); }

private:
    // Each co_await gives control back to the frame loop, which is why this can go on forever
    // without holding up a frame. The player is looked up once, so it has to be on the object
    // before the routine starts and stay there.
    platform::Routine Dream() {
        auto* player = GetObject().Find<ClipPlayer>();
        while (true) {
            player->Play("sway"_movement, 0, 0.8);
            co_await platform::Seconds(2);
            player->Play("breathe"_movement, 0, 0.8);
            co_await platform::Seconds(2);
        }
    }
};

void ShowFading(Object& card) {
    // Counts columns: the pig stands at -165, the owl at 0, which leaves 165 for the chest. Their
    // common label at -82 is centred between the two.
    int i = 0;
    for (const char* sprite : {"marble_pig", "marble_owl"})
        Toy(sprite, card, {-165.0 + 165 * i++, -20}).GetObject().Add<Dreamer>();
    Write("breathe · sway", card, {-82, -128}, {.size = 25});
    Object& chest = Place("chest", card, {165, -20});
    chest.SetScale(1.25);
    // Both looks lie on the same spot, as one has to turn into the other in place. The order in
    // the call below matters: the closed box is the one that starts out whole.
    auto &closed = Show("jewelry_box_2", chest, {0, 0}), &open = Show("jewelry_box_1", chest, {0, 0});
    chest.Add<Redecorated>(closed, open);
    Write("dissolve", card, {165, -128}, {.size = 25});
}

void ShowParticles(Object& card) {
    auto& opening = Place("opening", card, {0, 0}).Add<Mask>();
    // With a card of 590 by 400 this is a box from -273 to 273 across and from -176 to 110
    // upwards. It ends below the card's title at 138.
    opening.SetBox({-CardSize.x / 2 + 22, -CardSize.y / 2 + 24, CardSize.x / 2 - 22, 110});
    Object& fountain = Place("fountain", opening.GetObject(), {0, -50});
    auto& stars = fountain.Add<Particles>("stars");
    stars.Play();
    Show("jewelry_box_1", opening.GetObject(), {0, -84}).SetOwnScale({1.3, 1.3});
    // Each window is a star-shaped mask inside the box-shaped one, so its garden and marble are
    // under two masks at once.
    for (double x : {-180.0, 180.0}) {
        Object& window = Place("window", opening.GetObject(), {x, 10});
        window.Add<Mask>().SetSprite("score_star");
        Show("garden", window, {0, 0}).SetSize({288, 162});
        Show(x < 0 ? "marble_cat" : "marble_mouse", window, {0, -6}).SetSize({84, 84});
    }
}

void ShowTexts(Object& card) {
    // Wrapping at 500 leaves 45 on either side of a card that is 590 wide.
    TextStyle style{.size = 29, .wrapWidth = 500, .fitHeight = 220, .lineSpacing = 1.05};
    Write(
        "A house <i>of your own</i> for <sprite=coin> <b>250</b>: paint the walls, <link=ask>ask the neighbours</link> "
        "in.\n"
        "<i>Собственный</i> дом за <sprite=coin> <b>250</b>: покрась стены, позови <color=#C0392B>соседей</color>.",
        card, {0, -24}, style);
}

// A bar that fills and empties.
class Bar : public platform::Component {
protected:
    // Finds the sprite on its own object at every step, so it must be added to one that has a
    // SpriteView. Three seconds up and three down make a round of six.
    void Started() override {
        platform::Change(0, 1, [this](double part) { GetObject().Find<SpriteView>()->SetFill(part); })
            .Over(3)
            .With(platform::Ease::InOutSine)
            .Loop(platform::Endless, platform::LoopKind::ThereAndBack)
            .SetTarget(*this)
            .Play();
    }
};

class SoundButton : public platform::Component {
protected:
    void Started() override {
        // The subscription is kept in a member so that clicks are heard for as long as the button
        // exists.
        onClick = GetObject().Add<PointerTarget>().Clicked.Subscribe([this] {
            Sounds::Play("m3_win", {.limit = 1});
            platform::PunchScale(GetObject(), {0.08, 0.08}).Over(0.3).Play();
        });
        platform::Change(0, 1, [this](double place) { GetObject().Find<SpriteView>()->SetLight(place); })
            .Over(2)
            .With(platform::Ease::Linear)
            .Loop(platform::Endless)
            .SetTarget(*this)
            .Play();
    }

private:
    platform::Subscription onClick;
};

void ShowTheRest(Object& card) {
    Show("score_bar", card, {0, 84});
    // Lies exactly on the bar beneath it; only this upper sprite is filled and emptied.
    Show("score_fill", card, {0, 84}).GetObject().Add<Bar>();
    Place("line", card, {0, 0})
        .Add<LineView>()
        .SetPoints({{-200, 8}, {-120, 40}, {-40, 8}, {40, 40}, {120, 8}, {200, 40}});
    // The chain above ends without keeping the view, so it is fetched again through the name
    // "line".
    auto* line = card.Child("line")->Find<LineView>();
    line->SetWidth(9);
    line->SetColor({0.18f, 0.57f, 0.94f, 1});
    auto& button = Show("button_primary", card, {0, -88});
    button.GetObject().Add<SoundButton>();
    // The last argument replaces Ink with the default Color. The text is a child of the button and
    // so follows its punch when clicked.
    Write("Play a sound", button.GetObject(), {0, 4}, {.size = 36, .edge = 3, .edgeColor = {0.1f, 0.35f, 0.15f, 1}},
          {});
}

// A button turns from one page to the next.
class Pages : public platform::Component {
public:
    explicit Pages(std::vector<Object*> all) : pages(std::move(all)) {}

    // Pages count from 1 and wrap around: of four, page 5 is page 1 again and page 7 is page 3.
    // There must be at least one page. The others are switched off, not destroyed, so they can be
    // turned to again.
    void Turn(int page) {
        shown = (page - 1) % static_cast<int>(pages.size()) + 1;
        for (Object* one : pages) one->SetActive(one == pages[static_cast<std::size_t>(shown - 1)]);
    }

protected:
    // The button becomes a child of the object that carries Pages, not of a page. So it stays when
    // the page it was pressed on is switched off.
    void Created() override {
        auto& button = platform::Templates::Make<views::Button>("Round Button", &GetObject());
        button.GetObject().SetPosition({860, 462});
        onClick = button.Clicked.Subscribe([this] { Turn(shown + 1); });
    }

private:
    std::vector<Object*> pages;
    int shown = 1;
    platform::Subscription onClick;
};

}  // namespace

// The camera, garden and petals belong to the world, the pages to the canvas, so turning a page
// leaves the background as it is.
void Hang(int page) {
    Object& world = Object::Make("world");
    Place("camera", world, {0, 0}).Add<Camera>().SetHalfHeight(5.4);
    Show("garden", world, {0, 0}).SetOwnScale({1.35, 1.35});  // also fills a wider screen
    auto& petals = Place("petals", world, {0, 6}).Add<Particles>("petals");
    petals.Play();

    Object& canvas = Object::Make("canvas");
    canvas.Add<Canvas>();
    Show("ribbon", canvas, {0, 462}).SetOwnScale({1.3, 1.1});
    Write("Gallery · Галерея", canvas, {0, 470}, {.size = 50, .edge = 4, .edgeColor = Wine}, {});
    Object& wall = Place("stage", canvas, {0, 0});
    Object& widgets = Place("widgets", canvas, {0, 0});
    HangWidgets(widgets);
    Object& windows = Place("windows", canvas, {0, 0});
    HangWindows(windows);
    Object& game = Place("game", canvas, {0, 0});
    HangGameWidgets(game);
    // The order in this list gives the pages their numbers. Turning comes before the cards are
    // hung: with page 2, the wall is already switched off when it gets them.
    canvas.Add<Pages>(std::vector{&wall, &widgets, &windows, &game}).Turn(page);
    // Columns 620 apart and rows 440 apart leave gaps of 30 and 40 between the cards.
    ShowBlending(Card(wall, {-620, 180}, "Three blends"));
    ShowClips(Card(wall, {0, 180}, "Clips and sheets"));
    ShowFading(Card(wall, {620, 180}, "A cross-fade"));
    ShowParticles(Card(wall, {-620, -260}, "Particles in a mask"));
    ShowTexts(Card(wall, {0, -260}, "Two alphabets"));
    ShowTheRest(Card(wall, {620, -260}, "Fill, line, sound"));
}

}  // namespace gallery
