#pragma once

#include <string>
#include <vector>

#include "platform/content_names.h"
#include "platform/event.h"
#include "platform/ref.h"
#include "platform/stage/text_view.h"
#include "views/caller.h"
#include "views/rect.h"
#include "views/view.h"

namespace views {

// Shows the chosen one of its options; a press opens the list of all, over everything else. Two more templates say how
// that looks: the list has a "Panel" with a scrolled column "Options", and each option in it is an object that can be
// pressed, with a text.
class DropDown : public View, public Caller {
public:
    DropDown() { with = 0.0; }

    std::vector<std::string> options;  // keys of texts, or the words themselves
    platform::TemplateName listTemplate = "Drop Down List"_template;
    platform::TemplateName optionTemplate = "Drop Down Option"_template;

    int Chosen() const { return chosen; }
    void Choose(int index);  // tells nobody

    platform::Event<int> Changed;  // by the player; the operation is called with it

protected:
    void Made() override;
    void Disabled() override { Close(); }

private:
    void Open();
    void Close();
    void Pick(int index);

    Part<Rect> field{*this};
    Part<stage::TextView> label{*this, "Label"};
    int chosen = 0;
    platform::Ref<Object> list;
    platform::Subscription onClick;
    std::vector<platform::Subscription> onOptions;
};

}  // namespace views
