#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>

namespace platform {

// A thing that others may outlive: a Ref to it answers none once it is gone.
class Watched {
public:
    Watched();
    Watched(const Watched&) : Watched() {}
    Watched& operator=(const Watched&) { return *this; }

protected:
    ~Watched();

private:
    friend class AnyRef;
    std::uint32_t life;      // which entry in the table of lives
    std::uint32_t lifeTurn;  // whose turn it is in that entry
};

class AnyRef {
public:
    bool IsAlive() const { return lifeTurn != 0 && turns[life] == lifeTurn; }
    bool IsGone() const { return turns[life] != lifeTurn; }  // false of one that never referred to anything
    bool operator==(const AnyRef&) const = default;

protected:
    AnyRef() = default;
    explicit AnyRef(const Watched& thing) : life(thing.life), lifeTurn(thing.lifeTurn) {}
    std::size_t Entry() const { return life; }  // in the table of lives; 0 of one that never referred to anything

private:
    friend class Watched;
    static constexpr std::uint32_t nobody = 0;
    static inline const std::uint32_t* turns = &nobody;  // whose turn it is in each entry of the table of lives

    std::uint32_t life = 0;
    std::uint32_t lifeTurn = 0;  // 0 is nobody's turn
};

// Refers to something that may be gone.
template <typename T>
class Ref : public AnyRef {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& target) : AnyRef(target), thing(&target) {}
    Ref(T* target) : Ref() {
        if (target) *this = Ref(*target);
    }
    template <std::derived_from<T> Other>
    Ref(const Ref<Other>& other) : Ref(other.Get()) {}

    T* Get() const { return IsAlive() ? thing : nullptr; }
    explicit operator bool() const { return IsAlive(); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }

private:
    T* thing = nullptr;
};

}  // namespace platform
