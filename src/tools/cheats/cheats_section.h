#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace tools {

// A button, a label, or the end of a row. A caption may change while it is shown.
struct CheatsElement {
    static constexpr double WidthPerChar = 30;
    double GetWidth() const;  // that it asks for
    bool IsLineBreaker() const { return !caption; }
    bool IsButton() const { return onClick != nullptr; }

    std::function<std::string()> caption;
    std::function<void()> onClick;
};

// What belongs to one subject, a line each:
//     Cheats::GetSection("Coins", "Resources").AddButton("+1", [] { ... });
class CheatsSection {
public:
    CheatsSection(std::string itsHeader, std::string itsTab) : Header(std::move(itsHeader)), Tab(std::move(itsTab)) {}

    CheatsSection& AddButton(const std::string& caption, std::function<void()> onClick);
    CheatsSection& AddLabel(const std::string& caption);
    CheatsSection& AddDynamicLabel(std::function<std::string()> captionGenerator);
    CheatsSection& AddLineBreaker();

    // Each element with its width. A row of several is stretched over the whole width, and one alone takes it all.
    struct Placed {
        const CheatsElement* element;
        double width;
    };
    std::vector<std::vector<Placed>> BuildRows(double maxRowWidth) const;

    // The button of this caption, or of a label and a caption, as in "Hours/+1".
    const CheatsElement* Find(const std::string& name) const;

    std::string Header;
    std::string Tab;
    bool IsExpanded = false;

private:
    std::vector<CheatsElement> allElements;
};

}  // namespace tools
