/*
 * Lays out a button for each window exhibit and keeps at most one exhibit open. The buttons and
 * OpenExhibit both go through Open, which closes the one before; Escape closes without opening
 * another. What is open is held in one pointer, and the page shows its columns only while that is
 * null.
 */
#include "gallery/windows_page.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "gallery/exhibits/window_exhibits.h"
#include "meta/windows/ui_manager.h"
#include "platform/asked_names.h"
#include "platform/stage/keys.h"
#include "platform/stage/text_view.h"
#include "platform/templates.h"
#include "views/button.h"
#include "views/view.h"

namespace gallery {
namespace {

using platform::Object;

// Points at an element of WindowExhibits(), which must stay in place while this is set.
const WindowExhibit* current = nullptr;

void Close() {
    if (current) current->close();
    current = nullptr;
}

void Open(const WindowExhibit& exhibit) {
    Close();
    OpenRoom();
    exhibit.open();
    // Set only once open() has returned: if that throws, nothing counts as open.
    current = &exhibit;
}

class WindowsPage : public views::View {
protected:
    void Made() override {
        int count = 0;
        for (const WindowExhibit& exhibit : WindowExhibits()) {
            const auto& all = columns->Children();
            // Deals the buttons out in turn: with 3 columns, exhibits 0 to 4 go to columns 0, 1,
            // 2, 0, 1. At least one column is needed, since the remainder divides by their number.
            Object& column = *all[static_cast<std::size_t>(count++) % all.size()];
            auto& button = platform::Templates::Make<views::Button>("Wide Button"_template, &column);
            button.GetObject().SetName(exhibit.name);
            button.GetObject().FindBelow<stage::TextView>()->SetText(exhibit.name);
            onClicks.push_back(button.Clicked.Subscribe([&exhibit] { Open(exhibit); }));
        }
    }
    void Update() override {
        if (stage::Keys::WentDown("Escape")) Close();
        columns->SetActive(!current);
        meta::UIManager::Instance().SetUIState(false);
    }

private:
    views::Part<> columns{*this, "Columns"};
    std::vector<platform::Subscription> onClicks;
};

}  // namespace

void HangWindows(Object& wall) { platform::Templates::Make("Windows Page", &wall).Add<WindowsPage>(); }

void OpenExhibit(std::string_view name) {
    const auto found = std::ranges::find(WindowExhibits(), name, &WindowExhibit::name);
    if (found == WindowExhibits().end()) throw std::runtime_error("there is no window " + std::string(name));
    Open(*found);
}

}  // namespace gallery
