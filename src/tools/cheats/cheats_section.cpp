#include "tools/cheats/cheats_section.h"

#include <algorithm>
#include <utility>

namespace tools {

double CheatsElement::GetWidth() const {
    constexpr double LeastButton = 200, LeastLabel = 250;
    if (IsLineBreaker()) return 0;
    return std::max(WidthPerChar * static_cast<double>(caption().size()), IsButton() ? LeastButton : LeastLabel);
}

CheatsSection& CheatsSection::AddButton(const std::string& caption, std::function<void()> onClick) {
    allElements.push_back({[caption] { return caption; }, std::move(onClick)});
    return *this;
}

CheatsSection& CheatsSection::AddLabel(const std::string& caption) {
    return AddDynamicLabel([caption] { return caption; });
}

CheatsSection& CheatsSection::AddDynamicLabel(std::function<std::string()> captionGenerator) {
    allElements.push_back({std::move(captionGenerator), {}});
    return *this;
}

CheatsSection& CheatsSection::AddLineBreaker() {
    allElements.push_back({});
    return *this;
}

std::vector<std::vector<CheatsSection::Placed>> CheatsSection::BuildRows(double maxRowWidth) const {
    std::vector<std::vector<Placed>> rows;
    double taken = 0;
    bool isOpen = false;
    for (const CheatsElement& element : allElements) {
        const double width = std::min(maxRowWidth, element.GetWidth());
        if (element.IsLineBreaker() || taken + width > maxRowWidth) isOpen = false;
        if (element.IsLineBreaker()) continue;
        if (!std::exchange(isOpen, true)) {
            rows.emplace_back();
            taken = 0;
        }
        rows.back().push_back({&element, width});
        taken += width;
    }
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
        if (element.IsLineBreaker()) continue;
        const std::string caption = element.caption();
        if (!element.IsButton())
            label = caption;
        else if (name == caption || name == label + "/" + caption)
            return &element;
    }
    return nullptr;
}

}  // namespace tools
