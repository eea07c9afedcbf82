#pragma once
#include "base/TypeName.h"
#include "core/ContextBehaviour.h"
#include "engine/system/Debug.h"

namespace game {

/// A component of which there is one, wherever it stands in the scene.
template <class T> class SingletonBehaviour : public ContextBehaviour {
public:
    /// Made when there is none, on a scene object of its own that stays for the next scene.
    /// While the application quits nothing is made any more: then the answer is empty, with a log entry.
    static Ref<T> GetInstance() {
        auto known = known_.Lock();
        if (engine::Alive(known)) return known;
        auto instance = engine::FindObjectOfType<T>(true);
        if (!instance) instance = Make();
        known_ = instance;
        return instance;
    }

private:
    static Ref<T> Make() {
        if (ContextBehaviour::IsQuitting()) {
            engine::Debug::LogError("The application quits: no " + TypeName<T>() + " is made any more.");
            return {};
        }
        auto object = New<engine::GameObject>(TypeName<T>());
        object->staysForNextScene = true;
        return object->template AddComponent<T>();
    }
    static inline WeakRef<T> known_;
};

}
