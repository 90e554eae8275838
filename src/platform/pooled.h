#pragma once

#include <utility>
#include <vector>

#include "platform/pool.h"

namespace platform {

// What a pool knows of an instance. It hangs on the instance's top object.
class Pooled : public Component {
public:
    Pooled(Pool& owner, const std::string& itsTemplate, Pool::Shelf& itsShelf)
        : pool(owner), templateName(itsTemplate), shelf(itsShelf) {}

    void Refresh();  // gives it its template's place again and ends what still moves it
    void TellSpawned();
    void TellDespawned();

    Pool& pool;
    const std::string& templateName;
    Pool::Shelf& shelf;
    unsigned handOut = 0;  // the number of the present one

protected:
    void Created() override;
    void Destroyed() override;

private:
    void FindListeners(const Object& object);

    std::vector<std::pair<Ref<Component>, PoolListener*>> listeners;
    Vector2 position;
    double angle = 0;
    Vector2 scale;
};

}  // namespace platform
