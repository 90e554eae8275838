#pragma once

#include "platform/class_name.h"
#include "platform/object.h"

namespace ui {

// A component that there is one of. It makes itself when it is first asked for, and stays when scenes change.
//     class Diary : public SingletonComponent<Diary> { ... };
template <typename T>
class SingletonComponent : public platform::Component {
public:
    static T& Instance() {
        if (!instance) {
            auto& object = platform::Object::Make(platform::ClassName(typeid(T)) + " Instance");
            object.StayAcrossScenes();
            instance = object.Add<T>();
        }
        return *instance;
    }

private:
    static inline platform::Ref<T> instance;
};

}  // namespace ui
