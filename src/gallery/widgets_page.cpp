/*
 * Fills a page of widgets and makes them answer in words. Made subscribes to their events; most
 * handlers go through Say, which adds a row to the list and scrolls to it. The subscriptions are
 * kept in the page, beside the widgets they listen to.
 */
#include "gallery/widgets_page.h"

#include <fmt/core.h>

#include "platform/stage/text_view.h"
#include "platform/templates.h"
#include "views/button.h"
#include "views/drop_down.h"
#include "views/list.h"
#include "views/slider.h"
#include "views/text_field.h"
#include "views/toggle.h"

namespace gallery {
namespace {

using namespace views;

class WidgetsPage : public View {
protected:
    void Made() override {
        Listen(press->Clicked, [this] { Say("The button was pressed."); });
        Listen(volume->Moved, [this](double value) { Say(fmt::format("The slider is at {:.2f}.", value)); });
        Listen(steps->LetGo, [this](double value) { Say(fmt::format("Let go at {} of 5.", value)); });
        Listen(sound->Switched, [this](bool isOn) { Say(isOn ? "Now it is on." : "Now it is off."); });
        Listen(name->Ended, [this](const std::string& text) {
            Say(fmt::format("Good morning, {}! Did you know that a row is as high as its words need it?",
                            stage::AsTyped(text)));
        });
        // The index counts from 0 and the words from 1, so index 0 is told as option 1.
        Listen(title->Changed, [this](int index) { Say(fmt::format("Option {} was chosen.", index + 1)); });
        Listen(again->Clicked, [this] { scrolled->GoTo(0, 0.4); });
        // Write and not Say, so that 300 rows don't start 300 scrolls.
        for (int i = 1; i <= 300; ++i)
            Write(fmt::format("Row {} of many, of which only those exist that are seen.", i));
    }

private:
    template <typename Event, typename Handler>
    void Listen(Event& event, Handler handler) {
        heard.push_back(event.Subscribe(std::move(handler)));
    }
    void Write(const std::string& words) {
        // The words are copied into the handler, because a row may be filled after the caller's
        // string is gone.
        said->Add({"Chat Line", [words](Object& row) { row.FindBelow<stage::TextView>()->SetText(words); }});
    }
    void Say(const std::string& words) {
        Write(words);
        // The length is asked after the row is added, so that the scroll ends at the new row.
        said->GoTo(said->Length(), 0.2);
    }

    Part<Button> press{*this, "Press"};
    Part<Slider> volume{*this, "Volume"};
    Part<Slider> steps{*this, "Steps"};
    Part<Toggle> sound{*this, "Sound"};
    Part<TextField> name{*this, "Name"};
    Part<DropDown> title{*this, "Title"};
    Part<Button> again{*this, "Again"};
    Part<Scroll> scrolled{*this, "Scrolled"};
    Part<List> said{*this, "Said"};
    // Declared after the parts, so it is destroyed before them.
    std::vector<platform::Subscription> heard;
};

}  // namespace

void HangWidgets(Object& wall) { platform::Templates::Make("Widgets Page", &wall).Add<WidgetsPage>(); }

}  // namespace gallery
