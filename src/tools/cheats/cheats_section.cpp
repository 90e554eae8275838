/*
 * Builds the entries of a cheats section, lays them out in rows and finds them by name. An entry's
 * handler takes text, so the typed variants wrap the caller's function in a conversion, and
 * numbers that can't be read are dropped. A section is one flat sequence in which breakers end
 * rows and labels name the entries after them, so the order of the adding calls decides both
 * layout and lookup.
 */
#include "tools/cheats/cheats_section.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <memory>
#include <utility>

#include "tools/cheats/cheats.h"

namespace tools {

using Kind = CheatsElement::Kind;

// An estimate from the number of letters, with a least width for short captions: a button of two
// letters comes to 60 and gets 200, such a label gets 250. A slider adds 150 + 400 to its text.
double CheatsElement::GetWidth() const {
    constexpr double Least = 250, LeastButton = 200, ValueOfSlider = 150, LeastSlider = 400;
    if (kind == Kind::LineBreaker) return 0;
    const double text = Cheats::CalcTextWidth(caption());
    if (kind == Kind::Slider) return text + ValueOfSlider + LeastSlider;
    return std::max(text, kind == Kind::Button || kind == Kind::Input ? LeastButton : Least);
}

// Commas are dropped wherever they stand, so "1,250" reads as 1250 and "1,5" as 15. The result is
// empty unless all that remains is one finite number.
std::optional<double> ParseNumber(std::string text) {
    std::erase_if(text, [](char letter) { return letter == ' ' || letter == ',' || letter == '\t'; });
    // Brackets mean a negative number, as in bookkeeping: "(1,250)" gives -1250. The size test
    // leaves "()" to fail below.
    const bool isNegative = text.size() > 2 && text.front() == '(' && text.back() == ')';
    if (isNegative) text = text.substr(1, text.size() - 2);
    // from_chars accepts no leading plus.
    if (text.starts_with('+')) text.erase(0, 1);
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars stops at the first letter it can't use and also accepts "inf" and "nan", so the
    // end and the value are both tested: "12a" gives nothing.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
    return isNegative ? -number : number;
}

CheatsSection& CheatsSection::Add(Kind kind, const std::string& caption, std::function<void(const std::string&)> onUse,
                                  std::function<bool()> isEnabled) {
    return AddElement({.kind = kind,
                       .caption = [caption] { return caption; },
                       .onUse = std::move(onUse),
                       .isEnabled = std::move(isEnabled)});
}

CheatsSection& CheatsSection::AddButton(const std::string& caption, std::function<void()> onClick,
                                        std::function<bool()> isEnabled) {
    return Add(
        Kind::Button, caption, [onClick](const std::string&) { onClick(); }, std::move(isEnabled));
}

CheatsSection& CheatsSection::AddToggle(const std::string& caption, std::function<void(bool)> onChanged,
                                        std::function<bool()> isEnabled, bool isOn) {
    Add(
        Kind::Toggle, caption, [onChanged](const std::string& value) { onChanged(value == "1"); },
        std::move(isEnabled));
    allElements.back().value = isOn;
    // A toggle that starts on reports this at once, while the section is being built; one that
    // starts off calls nothing.
    if (isOn) onChanged(true);
    return *this;
}

CheatsSection& CheatsSection::AddSlider(const std::string& caption, std::function<void(double)> onChange, double min,
                                        double max, double initialValue, bool onlyWhole) {
    Add(Kind::Slider, caption, [onChange, min, max](const std::string& value) {
        // The range is applied to what comes in: 15 on a slider from 1 to 10 is passed on as 10.
        // std::clamp needs min to be no greater than max.
        if (const auto number = ParseNumber(value)) onChange(std::clamp(*number, min, max));
    });
    CheatsElement& slider = allElements.back();
    // Unlike a toggle that starts on, a slider doesn't report its first value.
    slider.value = initialValue;
    slider.least = min;
    slider.most = max;
    slider.onlyWhole = onlyWhole;
    return *this;
}

CheatsSection& CheatsSection::AddButtonInt(const std::string& caption, std::function<void(int)> onClick,
                                           std::function<bool()> isEnabled) {
    const auto use = [onClick](const std::string& value) {
        const auto number = ParseNumber(value);
        // The range is tested before the cast, since casting a double that doesn't fit an int is
        // undefined. "2.0" passes as 2, while "2.5" is dropped silently.
        if (number && *number == std::trunc(*number) && std::abs(*number) <= std::numeric_limits<int>::max())
            onClick(static_cast<int>(*number));
    };
    Add(Kind::Input, caption, use, std::move(isEnabled));
    allElements.back().letters = views::Letters::Whole;
    return *this;
}

CheatsSection& CheatsSection::AddButtonFloat(const std::string& caption, std::function<void(double)> onClick,
                                             std::function<bool()> isEnabled) {
    const auto use = [onClick](const std::string& value) {
        if (const auto number = ParseNumber(value)) onClick(*number);
    };
    Add(Kind::Input, caption, use, std::move(isEnabled));
    allElements.back().letters = views::Letters::Decimal;
    return *this;
}

CheatsSection& CheatsSection::AddButtonString(const std::string& caption,
                                              std::function<void(const std::string&)> onClick,
                                              std::function<bool()> isEnabled) {
    // The text goes to onClick as it comes, unparsed, even when it is empty.
    return Add(Kind::Input, caption, std::move(onClick), std::move(isEnabled));
}

CheatsSection& CheatsSection::AddValueChangeShortcut(const std::string& caption, double value,
                                                     std::function<void(double)> valueChanged,
                                                     const std::vector<double>& values) {
    // The label and the buttons outlive this call and share this one number, so a click shows in
    // the label. It starts as a copy of value and then follows these buttons alone.
    const auto current = std::make_shared<double>(value);
    AddLineBreaker().AddLabel(caption).AddLineBreaker();
    AddDynamicLabel([current] { return fmt::format("{}", *current); });
    // One row of decreases, then one of increases. From 10 with the steps 1 and 5, adding 5 passes
    // 15 to valueChanged, and taking 1 after that passes 14.
    for (const double sign : {-1, 1}) {
        AddLineBreaker();
        for (const double step : values)
            AddButton(fmt::format("{}{}", sign < 0 ? "-" : "+", step),
                      [current, valueChanged, change = sign * step] { valueChanged(*current += change); });
    }
    return AddLineBreaker();
}

CheatsSection& CheatsSection::AddLabel(const std::string& caption, bool boundsVisible) {
    return AddDynamicLabel([caption] { return caption; }, boundsVisible);
}

CheatsSection& CheatsSection::AddDynamicLabel(std::function<std::string()> captionGenerator, bool boundsVisible) {
    return AddElement({.kind = Kind::Label, .caption = std::move(captionGenerator), .boundsVisible = boundsVisible});
}

// An element with nothing set has to count as a line breaker, so its default kind must stay that.
CheatsSection& CheatsSection::AddLineBreaker() { return AddElement({}); }

CheatsSection& CheatsSection::AddElement(CheatsElement element) {
    allElements.push_back(std::move(element));
    LayoutBecameDirty.Raise();
    return *this;
}

std::vector<std::vector<CheatsSection::Placed>> CheatsSection::BuildRows(double maxRowWidth) {
    std::vector<std::vector<Placed>> rows;
    double taken = 0;
    bool isOpen = false;
    for (CheatsElement& element : allElements) {
        // An element wider than the row is cut down to it, so that it fits a row of its own.
        const double width = std::min(maxRowWidth, element.GetWidth());
        // This just closes the row. The next element that isn't a breaker opens a new one, so
        // breakers at the start, at the end or in succession leave no empty rows.
        if (element.kind == Kind::LineBreaker || taken + width > maxRowWidth) isOpen = false;
        if (element.kind == Kind::LineBreaker) continue;
        if (!std::exchange(isOpen, true)) {
            rows.emplace_back();
            taken = 0;
        }
        rows.back().push_back({&element, width});
        taken += width;
    }
    // Stretches each row to the full width in proportion: 250 and 200 in a row of 900 become 500
    // and 400. A row has at least one element, so whole is above zero whenever maxRowWidth is.
    for (std::vector<Placed>& row : rows) {
        double whole = 0;
        for (const Placed& placed : row) whole += placed.width;
        for (Placed& placed : row) placed.width *= maxRowWidth / whole;
    }
    return rows;
}

const CheatsElement* CheatsSection::Find(const std::string& name) const {
    std::string label;
    for (const CheatsElement& element : allElements) {
        if (element.kind == Kind::LineBreaker) continue;
        const std::string caption = element.caption();
        // A label is no result itself but names the entries up to the next label, so "Beside each
        // other/Plain" finds a button in the demo's "Mixed" section. Captions are asked for
        // afresh, and the first match wins.
        if (element.kind == Kind::Label)
            label = caption;
        else if (name == caption || name == label + "/" + caption)
            return &element;
    }
    return nullptr;
}

}  // namespace tools
