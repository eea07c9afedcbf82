#pragma once
#include "engine/scene/Transform.h"

namespace game {

/// The room whose views the camera can stand at. Implemented by a component, so `engine::Alive` applies.
class IViewpointAnchor : public virtual Shared {
public:
    /// The space in which the viewpoints are given.
    virtual engine::Transform& GetTransform() const = 0;
    /// `outside` is true while the camera stands at none of the viewpoints.
    virtual void SetOutsideView(bool outside) = 0;
};

}
