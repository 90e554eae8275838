#pragma once

#include <memory>
#include <vector>

#include "platform/object.h"

namespace platform {

// Every object there is, and the walks of a step over their components. Memory is freed only in Bury, which runs
// between the callbacks, so that whoever calls a component may keep plain pointers.
class World {
public:
    static World& Shared();

    void StartComponents();
    void Update();
    void LateUpdate();
    void Bury();

    enum class Whom { AllButThoseThatStay, All };
    void DestroyAll(Whom whom);

    // Another number whenever an object's IsActive() or its place in the tree has changed.
    unsigned TreeEdition() const { return treeEdition; }

    // Components made while one of these lives hear Created when the last has gone, so that they find each other.
    class Birth {
    public:
        Birth() { ++Shared().births; }
        ~Birth();
        Birth(const Birth&) = delete;
        Birth& operator=(const Birth&) = delete;
    };

private:
    friend class Object;

    void Attach(Component& component);
    void Refresh(Object& object);  // finds out whether it is active in the tree, and tells the components
    void SwitchBelow(Object& object, bool isOn);
    void Tell(Component& component);
    void CollectBuried(Object& object);
    void FreeBuried();

    std::vector<Object*> roots;
    std::vector<Component*> components;  // by age
    std::vector<Component*> updated;     // in this step
    std::vector<Component*> unstarted;
    std::vector<Component*> starting;
    std::vector<Component*> born;
    std::vector<Component*> toTell;  // used as a stack
    std::vector<Object*> condemned;
    std::vector<Object*> buried;
    unsigned long made = 0;
    int births = 0;
    unsigned treeEdition = 0;
};

}  // namespace platform
