#pragma once
#include "base/TypeName.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace game {

/// Finds the scene's only component of type T, and remembers it while it lives.
template <class T> class SceneInstance {
public:
    /// Returns an empty reference if the scene has none.
    static Ref<T> Find() {
        if (!engine::Alive(instance_)) instance_ = engine::FindObjectOfType<T>();
        return instance_.Lock();
    }
    /// Returns the scene's instance. Logs an error if there is none.
    static Ref<T> Require() {
        auto instance = Find();
        if (!instance) engine::Debug::LogError("The scene has no " + TypeName<T>() + ".");
        return instance;
    }

    static void Set(T& component) { instance_ = &component; }
    /// Makes the component the scene's instance, unless another one is alive: then destroys the component's scene object and returns false.
    static bool Claim(T& component) {
        if (engine::Alive(instance_) && instance_.Peek() != &component) {
            engine::Object::Destroy(&component.GetGameObject());
            return false;
        }
        Set(component);
        return true;
    }
    static void Forget() { instance_ = {}; }

private:
    static inline WeakRef<T> instance_;
};

}
