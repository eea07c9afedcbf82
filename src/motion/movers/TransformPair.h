#pragma once
#include "engine/scene/Transform.h"
#include <functional>

namespace game {

/// Two transforms and a place between them, as a fin has between two segments of a body.
struct TransformPair {
    WeakRef<engine::Transform> first;
    WeakRef<engine::Transform> second;
    float blend = 0;   ///< 0 at the first, 1 at the second

    bool IsAlive() const { return engine::Alive(first) && engine::Alive(second); }

    /// Returns what lies between the two transforms' values of a property, such as `&Transform::Rotation`.
    template <class Property> auto Between(Property property) const {
        using Value = std::remove_cvref_t<decltype(std::invoke(property, *first.Lock()))>;
        return Value::Lerp(std::invoke(property, *first.Lock()), std::invoke(property, *second.Lock()), blend);
    }
};

}
