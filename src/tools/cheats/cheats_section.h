#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/event.h"
#include "views/text_field.h"

namespace tools {

// One thing of a section. Its caption may change while it is shown.
struct CheatsElement {
    enum class Kind { LineBreaker, Label, Button, Toggle, Slider, Input };  // the last is a button with a field
    bool IsEnabled() const { return !isEnabled || isEnabled(); }
    double GetWidth() const;  // that it asks for

    Kind kind = Kind::LineBreaker;
    std::function<std::string()> caption = {};
    std::function<void(const std::string& value)> onUse = {};  // a button has no value, a toggle 0 or 1
    std::function<bool()> isEnabled = {};
    bool boundsVisible = false;  // a label's frame
    double value = 0;            // that a toggle or slider is set to
    double least = 0;
    double most = 1;
    bool onlyWhole = false;
    views::Letters letters = views::Letters::Any;  // that an input takes
};

// Signs, brackets for what is below 0, groups of thousands and exponents are understood. None when it is no number.
std::optional<double> ParseNumber(std::string text);

// What belongs to one subject, a line of code each:
//     Cheats::GetSection("Coins", "Resources").AddButton("+1", [] { ... });
class CheatsSection {
public:
    CheatsSection(std::string itsHeader, std::string itsTab) : Header(std::move(itsHeader)), Tab(std::move(itsTab)) {}

    CheatsSection& AddButton(const std::string& caption, std::function<void()> onClick,
                             std::function<bool()> isEnabled = {});
    CheatsSection& AddToggle(const std::string& caption, std::function<void(bool)> onChanged,
                             std::function<bool()> isEnabled = {}, bool isOn = false);
    CheatsSection& AddSlider(const std::string& caption, std::function<void(double)> onChange, double min, double max,
                             double initialValue, bool onlyWhole = false);
    // These buttons hand over what is typed beside them. What is no such value does nothing.
    CheatsSection& AddButtonInt(const std::string& caption, std::function<void(int)> onClick,
                                std::function<bool()> isEnabled = {});
    CheatsSection& AddButtonFloat(const std::string& caption, std::function<void(double)> onClick,
                                  std::function<bool()> isEnabled = {});
    CheatsSection& AddButtonString(const std::string& caption, std::function<void(const std::string&)> onClick,
                                   std::function<bool()> isEnabled = {});
    // A value, with buttons that make it smaller and larger by each of `values`.
    CheatsSection& AddValueChangeShortcut(const std::string& caption, double value,
                                          std::function<void(double)> valueChanged, const std::vector<double>& values);
    CheatsSection& AddLabel(const std::string& caption, bool boundsVisible = false);
    CheatsSection& AddDynamicLabel(std::function<std::string()> captionGenerator, bool boundsVisible = false);
    CheatsSection& AddLineBreaker();
    CheatsSection& AddElement(CheatsElement element);

    // Each element with its width. A row of several is stretched over the whole width, and one alone takes it all.
    struct Placed {
        CheatsElement* element;
        double width;
    };
    std::vector<std::vector<Placed>> BuildRows(double maxRowWidth);

    // The control of this caption, or of a label and a caption, as in "Hours/+1".
    const CheatsElement* Find(const std::string& name) const;

    static inline platform::Event<> LayoutBecameDirty;  // a section has more to show

    std::string Header;
    std::string Tab;
    bool IsExpanded = false;

private:
    CheatsSection& Add(CheatsElement::Kind kind, const std::string& caption,
                       std::function<void(const std::string&)> onUse, std::function<bool()> isEnabled = {});

    std::deque<CheatsElement> allElements;  // a deque, so that the window may point to them
};

}  // namespace tools
