#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/object.h"

namespace platform {

class Pooled;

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
// template's own place, angle and scale again; tweens of its earlier use end.
class Pool {
public:
    static Pool& Named(std::string_view name);

    bool Has(std::string_view templateName) const;
    template <typename T = Object>
    Spawned<T> Spawn(std::string_view templateName, Object* parent = nullptr);  // none when there is no such thing
    void Despawn(Object& object, Object* newParent = nullptr);                  // nothing when it is not handed out
    void Despawn(Object& object, double afterSeconds);
    bool IsSpawned(const Object& object) const;
    static unsigned HandOut(const Object& object);  // the number of the present hand-out, 0 when there is none

    int CountInstances() const { return static_cast<int>(instances.size()); }  // handed out or not
    std::vector<Object*> HandedOut() const;                                    // the earliest hand-out first
    static const std::string& TemplateOf(const Object& object);                // empty for what is from no pool

private:
    friend class Pooled;
    using Shelf = std::vector<Pooled*>;

    explicit Pool(std::string_view itsName) : name(itsName) {}
    Spawned<> Take(std::string_view templateName, Object* parent);
    Pooled& TakeFromShelf(std::string_view templateName);
    Object& Home();

    std::string name;
    std::map<std::string, Shelf, std::less<>> shelves;  // by template
    std::vector<Pooled*> instances;
    Ref<Object> home;  // holds what is not handed out, unless Despawn put it elsewhere
};

template <typename T>
T* Spawned<T>::Get() const {
    const Object* root = object.Get();
    return root && handOut != 0 && Pool::HandOut(*root) == handOut ? thing : nullptr;
}

template <typename T>
Spawned<T> Pool::Spawn(std::string_view templateName, Object* parent) {
    const Spawned<> taken = Take(templateName, parent);
    if constexpr (std::is_same_v<T, Object>) {
        return taken;
    } else {
        if (!taken) return {};
        if (T* thing = taken->template FindBelow<T>(true)) return {thing, *taken, HandOut(*taken)};
        Despawn(*taken);
        return {};
    }
}

}  // namespace platform
