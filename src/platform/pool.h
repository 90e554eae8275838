#pragma once

#include <string>
#include <string_view>

#include "platform/object.h"

namespace platform {

class Pool;

// Told to a template's own components, not to pooled objects that hang below them.
class PoolListener {
public:
    virtual ~PoolListener() = default;
    virtual void OnSpawned() {}
    virtual void OnDespawned() {}
};

// A thing from a pool, for as long as this hand-out lasts: the next user's is another one.
template <typename T = Object>
class Spawned {
public:
    Spawned() = default;
    Spawned(T* held, Object& root, unsigned number) : thing(held), object(root), handOut(number) {}

    T* Get() const;  // none once it went back, also when it was handed out again
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    Object* GetObject() const { return Get() ? object.Get() : nullptr; }

private:
    T* thing = nullptr;
    Ref<Object> object;
    unsigned handOut = 0;
};

// Hands out instances of templates and takes them back. An instance keeps what its components hold and gets its
// template's own place, angle and scale again.
class Pool {
public:
    static Pool& Named(std::string_view name);

    bool Has(std::string_view templateName) const;
    template <typename T = Object>
    Spawned<T> Spawn(std::string_view templateName, Object* parent = nullptr);
    void Despawn(Object& object, Object* newParent = nullptr);  // nothing when it is not handed out
    void Despawn(Object& object, double afterSeconds);
    bool IsSpawned(const Object& object) const;
    static unsigned HandOut(const Object& object);  // the number of the present hand-out, 0 when there is none
};

}  // namespace platform
