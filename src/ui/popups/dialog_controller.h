/*
 * Keeps a list of pages and an index into it, and offers turning and skipping both to code and to
 * the layout through named operations. Subclasses can change how pages follow each other and how
 * the text appears.
 */
#pragma once

#include <string>
#include <vector>

#include "platform/stage/text_view.h"
#include "ui/popups/popup_controller.h"

namespace ui {

struct DialogPage {
    std::string Text;
};

// Says a few pages, one after the other, each typed letter by letter. A tap beside it turns the page too.
class DialogController : public PopupController {
public:
    // Empty before Init, and with at least one page after it.
    const std::vector<DialogPage>& Pages() const { return pages; }
    int CurrentPage() const { return currentPage; }

    void Init(const PopupArgs& args) override;
    void NextPageOrClose();
    // Closes at once, however many pages are left.
    virtual void Skip() { Close(); }
    // On the last page it returns false and changes nothing.
    virtual bool TryNextPage();
    virtual bool HasNextPage() const;

protected:
    void OnBackgroundClick() override;
    virtual void UpdatePage();
    // The text is taken by value because the routine runs on after the call and must not depend on
    // the list of pages.
    virtual platform::Routine SetTextRoutine(std::string newText, double speed);

private:
    views::Part<stage::TextView> text{*this, "Text"};
    views::Part<> nextPageSwitch{*this, "Next", views::Missing::IsAllowed};
    views::Part<> closePageSwitch{*this, "Last", views::Missing::IsAllowed};
    views::Part<> skipPageSwitch{*this, "Skip", views::Missing::IsAllowed};
    views::Operation next{*this, "NextPageOrClose", [this] { NextPageOrClose(); }};
    views::Operation skip{*this, "Skip", [this] { Skip(); }};

    std::vector<DialogPage> pages;
    int currentPage = 0;
    // Held so that UpdatePage can stop it before it starts the next.
    platform::Running setTextRunningRoutine;
};

}  // namespace ui
