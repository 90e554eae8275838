#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/affine.h"
#include "platform/component.h"

namespace platform {

class Pooled;

// A place in the tree of things on the screen: y grows upwards, angles are degrees counter-clockwise.
class Object : public Watched {
public:
    static Object& Make(std::string name, Object* parent = nullptr);
    static const std::vector<Object*>& Roots();  // those without a parent
    void Destroy();  // it and all below it: switched off and without tweens at once, gone at the end of the step
    bool IsDestroyed() const;
    void StayAcrossScenes();  // leaves its parent, and is still there when a scene is loaded alone

    template <std::derived_from<Component> C, typename... Args>
    C& Add(Args&&... args) {
        auto made = std::make_unique<C>(std::forward<Args>(args)...);
        C& component = *made;
        Attach(std::move(made));
        return component;
    }
    template <typename C>
    C* Find() const {
        return static_cast<C*>(Find(As<C>));
    }
    template <typename C>
    C* FindBelow(bool alsoInactive = false) const {  // here first, then in the children, depth first
        return static_cast<C*>(FindBelow(As<C>, alsoInactive));
    }

    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }

    Object* Parent() const { return parent; }
    const std::vector<Object*>& Children() const { return children; }
    Object* Child(std::string_view childName) const;
    std::string Way() const;  // the names of all above it and its own: Shop/Head/Title
    enum class Keep { Local, World };
    void SetParent(Object* newParent, Keep keep = Keep::Local);
    std::size_t PlaceAmongSiblings() const;
    void SetPlaceAmongSiblings(std::size_t place);  // others keep their order; below a canvas a later one lies on top
    static constexpr std::size_t Last = static_cast<std::size_t>(-1);

    void SetActive(bool active);
    bool IsActiveSelf() const { return isActive; }
    bool IsActive() const { return isOn; }  // it and all above it are active

    Vector2 Position() const { return position; }
    double Angle() const { return angle; }
    Vector2 Scale() const { return scale; }
    double Depth() const { return depth; }  // only orders drawing
    void SetPosition(Vector2 local) { position = local; }
    void SetAngle(double degrees) { angle = degrees; }
    void SetScale(Vector2 newScale) { scale = newScale; }
    void SetScale(double both) { scale = {both, both}; }
    void SetDepth(double z) { depth = z; }

    Vector2 WorldPosition() const;
    void SetWorldPosition(Vector2 world);
    double WorldAngle() const;
    void SetWorldAngle(double degrees);
    Vector2 ToWorld(Vector2 local) const;
    Vector2 ToLocal(Vector2 world) const;
    Affine ToWorld() const;  // of the space that its children and drawings live in

    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

private:
    friend class World;
    friend class Pool;
    explicit Object(std::string objectName) : name(std::move(objectName)) {}
    void Attach(std::unique_ptr<Component> component);
    template <typename C>
    static void* As(Component& component) {  // none when it is no such component
        return dynamic_cast<C*>(&component);
    }
    void* Find(void* (*as)(Component&)) const;
    void* FindBelow(void* (*as)(Component&), bool alsoInactive) const;
    std::vector<Object*>& Siblings() const;
    void TakePlace(const Affine& world);

    std::string name;
    Object* parent = nullptr;
    std::vector<Object*> children;
    std::vector<std::unique_ptr<Component>> components;
    Pooled* pooled = nullptr;  // when it is the top of an instance from a pool
    bool isActive = true;
    bool isOn = false;  // active in the tree
    bool isDestroyed = false;
    bool isBuried = false;
    bool stays = false;
    Vector2 position;
    double angle = 0;
    Vector2 scale{1, 1};
    double depth = 0;
};

}  // namespace platform
