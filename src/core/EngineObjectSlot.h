#pragma once
#include "engine/scene/Object.h"
#include <utility>

namespace game {

/// The base of objects that hold one engine object, which is created on demand. A destroyed object counts as missing.
template <class T> class EngineObjectSlot {
public:
    const Ref<T>& GetObject() const { return object_; }
    /// Does not release the previous object.
    void SetObject(Ref<T> object) { object_ = std::move(object); }

    /// Creates the object if it is missing.
    const Ref<T>& EnsureObject() {
        if (!engine::Alive(object_)) object_ = CreateObject();
        return object_;
    }
    /// Does nothing if the object is missing.
    void ReleaseObject() {
        if (!engine::Alive(object_)) return;
        Release(object_);
        object_ = {};
    }

protected:
    ~EngineObjectSlot() = default;
    virtual Ref<T> CreateObject() = 0;
    virtual void Release(const Ref<T>& object) = 0;

private:
    Ref<T> object_;
};

}
