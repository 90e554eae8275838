#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

#include "platform/object.h"
#include "platform/stage/marker_receiver.h"
#include "views/operation.h"

namespace views {

using platform::Object;

class AnyPart;

// The code behind a template. Its header lists what it takes from the layout and what the layout may call, a line each:
//     class PreLosePopup : public View {
//         Part<stage::TextView> price{*this, "Price"};
//         Operation buy{*this, "OnBuyClicked", [this] { Buy(); }};
//     };
// Parts are found by name when the template is made, however deep they lie. A view below has names of its own.
class View : public platform::Component, public stage::MarkerReceiver {
public:
    View() = default;
    View(const View&) = delete;

    const Operation* Find(std::string_view operation) const;  // its own; none when it has none of that name
    bool OnMarker(std::string_view operation) override;

protected:
    // In place of Created: its parts are there, and the views below are made. The check of the content makes views
    // without a game, so what a view needs of the game comes later, through a function such as Show.
    virtual void Made() {}

private:
    friend class AnyPart;
    friend class Operation;
    void Created() final;
    void TakePartsBelow(const Object& object);

    AnyPart* parts = nullptr;
    const Operation* operations = nullptr;
    bool isMade = false;
};

enum class Missing { IsAFault, IsAllowed };

class AnyPart {
public:
    AnyPart(const AnyPart&) = delete;
    virtual ~AnyPart() = default;

protected:
    AnyPart(View& view, std::string_view itsName, Missing whenMissing);
    [[noreturn]] void Refuse() const;

private:
    friend class View;
    virtual bool Take(Object& from) = 0;  // false when it isn't there
    virtual const std::type_info& Kind() const = 0;
    void Check(const View& view) const;

    std::string_view name;
    AnyPart* next;
    unsigned short found = 0;  // how many have its name
    bool isTaken = false;
    bool mayMiss;
};

// A component, or the object itself, that a view takes from its layout. Without a name it is on the view's own object.
template <typename T = Object>
class Part : public AnyPart {
public:
    explicit Part(View& view, std::string_view itsName = {}, Missing whenMissing = Missing::IsAFault)
        : AnyPart(view, itsName, whenMissing) {}

    T& operator*() const {
        if (!thing) Refuse();
        return *thing;
    }
    T* operator->() const { return &**this; }
    explicit operator bool() const { return thing != nullptr; }

private:
    bool Take(Object& from) override {
        if constexpr (std::same_as<T, Object>)
            thing = &from;
        else
            thing = from.Find<T>();
        return thing != nullptr;
    }
    const std::type_info& Kind() const override { return typeid(T); }

    T* thing = nullptr;
};

}  // namespace views
