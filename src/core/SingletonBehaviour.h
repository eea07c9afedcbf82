#pragma once
#include "base/TypeName.h"
#include "core/ContextBehaviour.h"
#include "engine/system/Debug.h"

namespace game {

/// A component with a single instance, anywhere in the scene.
template <class T> class SingletonBehaviour : public ContextBehaviour {
public:
    /// Returns the instance. When there is none, creates it on a new scene object that survives scene loads.
    /// While the application is quitting, logs an error and returns an empty reference instead of creating one.
    static Ref<T> GetInstance() {
        auto cached = cached_.Lock();
        if (engine::Alive(cached)) return cached;
        auto instance = engine::FindObjectOfType<T>(true);
        if (!instance) instance = Create();
        cached_ = instance;
        return instance;
    }

private:
    static Ref<T> Create() {
        if (ContextBehaviour::IsQuitting()) {
            engine::Debug::LogError("Can't create " + TypeName<T>() + " while the application is quitting.");
            return {};
        }
        auto object = New<engine::GameObject>(TypeName<T>());
        object->staysForNextScene = true;
        return object->template AddComponent<T>();
    }
    static inline WeakRef<T> cached_;
};

}
