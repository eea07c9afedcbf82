#pragma once
#include "base/Ref.h"
#include <concepts>
#include <cstdint>

namespace engine {

using game::New;
using game::Ref;
using game::WeakRef;

/// Base of everything that stays until somebody destroys it: scene objects, components, meshes, textures.
class Object : public virtual game::Shared {
public:
    /// The object counts as absent at once and goes when the frame ends. An empty reference is fine.
    static void Destroy(const Ref<Object>& object);
    /// Goes at once. Its memory stays until the frame ends, so an object may do this to itself.
    static void DestroyImmediate(const Ref<Object>& object);
    /// True also for everything that belongs to a destroyed scene object.
    virtual bool IsDestroyed() const { return state_ != State::Living; }

protected:
    /// Lets go of what the object holds. Called once.
    virtual void TearDown() {}

private:
    friend class World;
    friend class GameObject;
    enum class State : std::uint8_t { Living, Condemned, Gone };
    void End();
    State state_ = State::Living;
};

/// Whether there is an object and nobody has destroyed it.
template <class T> bool Alive(const T* object) {
    if (!object) return false;
    if constexpr (std::derived_from<T, Object>) return !object->IsDestroyed();
    else {
        auto own = dynamic_cast<const Object*>(object);
        return !own || !own->IsDestroyed();
    }
}
template <class T> bool Alive(const Ref<T>& object) { return Alive(object.Get()); }
template <class T> bool Alive(const WeakRef<T>& object) { return Alive(object.Lock()); }

}
