#pragma once
#include "base/Ref.h"
#include <concepts>
#include <cstdint>

namespace engine {

using game::New;
using game::Ref;
using game::WeakRef;

/// Stored for the game's code; without an editor the flags have no effect.
enum class HideFlags : std::uint8_t { None = 0, DontSave = 52, HideAndDontSave = 61 };

/// Base of everything that lives until it is explicitly destroyed: scene objects, components, meshes, textures.
class Object : public virtual game::Shared {
public:
    HideFlags hideFlags = HideFlags::None;

    /// The object counts as destroyed at once and is torn down when the frame ends. Ignores an empty reference.
    static void Destroy(const Ref<Object>& object);
    /// Tears the object down now. A scene object or component stays allocated until the frame ends, so it may destroy itself.
    static void DestroyImmediate(const Ref<Object>& object);
    /// True also for everything that belongs to a destroyed scene object.
    virtual bool IsDestroyed() const { return state_ != State::Alive; }

protected:
    /// Called once, when the object begins to count as destroyed.
    virtual void OnDestroyRequested() {}
    /// Releases the object's resources. Called once.
    virtual void TearDown() {}

private:
    friend class World;
    friend class GameObject;
    enum class State : std::uint8_t { Alive, PendingDestroy, Destroyed };
    void DestroyNow();
    State state_ = State::Alive;
};

/// Whether the object exists and has not been destroyed.
template <class T> bool Alive(const T* object) {
    if (!object) return false;
    if constexpr (std::derived_from<T, Object>) return !object->IsDestroyed();
    else {
        auto engineObject = dynamic_cast<const Object*>(object);
        return !engineObject || !engineObject->IsDestroyed();
    }
}
template <class T> bool Alive(const Ref<T>& object) { return Alive(object.Get()); }
template <class T> bool Alive(const WeakRef<T>& object) { return Alive(object.Lock()); }

}
