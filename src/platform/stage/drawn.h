#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/stage/place.h"
#include "platform/stage/sorting_layer.h"

namespace stage {

class Painter;

// The last two add nothing: Keep clears where the drawn picture is transparent, Cut where it is opaque.
enum class Blend { Normal, Additive, Multiply, Keep, Cut };

// What can be seen. Things are drawn by sorting layer, order, depth and age; below a canvas the place in the tree
// stands for the age.
class Drawn : public platform::Component {
public:
    Drawn();
    ~Drawn() override;

    void SetLayer(std::string_view name) { layer = SortingLayers::Number(name); }
    const std::string& Layer() const { return SortingLayers::Name(layer); }
    void SetOrder(int newOrder) { order = newOrder; }
    int Order() const { return order; }
    int LayerRank() const { return SortingLayers::Rank(layer); }
    unsigned Age() const { return age; }  // the higher, the younger
    void SetVisible(bool visible) { isVisible = visible; }
    bool IsVisible() const { return isVisible; }

    // The place leads from the object's own space to the painter's.
    virtual void Draw(Painter& painter, const Affine& place) = 0;

protected:
    void Enabled() override;  // who overrides these calls them too
    void Disabled() override;

private:
    friend class DrawingList;
    std::size_t listPlace = 0;
    unsigned age;
    int layer = 0;
    int order = 0;
    bool isVisible = true;
};

}  // namespace stage
