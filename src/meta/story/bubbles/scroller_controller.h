#pragma once

#include <deque>

#include "meta/story/bubbles/scroller_data.h"
#include "platform/stage/group.h"
#include "views/list.h"
#include "views/view.h"

namespace meta {

// The messages of a chat. They stand at the bottom: above a short conversation there is an empty space, its first row.
class ScrollerController : public views::View {
public:
    void InitScroller();  // a new conversation

    // Adds a row and glides there, but not for a system message or the history: whoever adds these calls
    // UpdateSizeAndJump or JumpToEnd when all rows are there.
    void AddNewRow(ScrollerData row, bool isHistory = false);
    ScrollerData* FindRow(int messageId);  // the first one of that message
    void SetTextToData(int messageId, const std::string& text);
    void RefreshCells();       // after rows have changed
    void UpdateSizeAndJump();  // glides to the last message
    void JumpToEnd();          // is there at once

    std::size_t CountRows() const { return data.size(); }
    const ScrollerData& Row(std::size_t index) const { return data.at(index); }

protected:
    void Disabled() override;

private:
    void ResetSpacer();

    views::Part<views::List> scroller{*this};
    std::deque<ScrollerData> data;  // the rows of the list look at them
    platform::Tween jump;
};

}  // namespace meta
