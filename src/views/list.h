#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/pool.h"
#include "views/scroll.h"

namespace views {

// Rows one below the other, of which only those are there that can be seen. They come from the pool of the windows.
class List : public Scroll {
public:
    struct Row {
        std::string view;                   // its template; none is an empty space
        std::function<void(Object&)> fill;  // shows what the row stands for; it is also filled to be measured
        double height = 0;                  // 0 is what its layout takes once it is filled
    };
    double gap = 0;

    void Add(Row row);
    void FillAgain(std::size_t index);                 // what the row stands for has changed, and perhaps its height
    void SetHeight(std::size_t index, double height);  // of an empty space
    void Clear();
    std::size_t Count() const { return rows.size(); }

    double Top(std::size_t index);  // from the top of the first
    double Height(std::size_t index);
    Object* Shown(std::size_t index) const;  // none while it is out of sight
    double Length() override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    struct Kept {
        Row row;
        double top = 0;
        double height = 0;
        platform::Spawned<> shown;
    };
    void Measure();
    double HeightOf(const Row& row);
    void Grow(std::size_t index, double height);
    platform::Spawned<> Bring(const Row& row, Object& parent);
    void Arrange();

    std::vector<Kept> rows;
    std::size_t measured = 0;  // those before this one know their place
    double width = 0;          // with which they were measured
    Object* unseen = nullptr;  // holds what is measured
    platform::Subscription onDraw;
};

}  // namespace views
