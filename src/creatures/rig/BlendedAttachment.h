#pragma once
#include "engine/scene/Component.h"
#include "motion/movers/TransformPair.h"

namespace game {

/// Keeps its object between two bones that have the same parent as the object itself. Without them it only moves its offset.
/// It stays where it is when one of the bones is destroyed.
class BlendedAttachment : public engine::Component {
public:
    bool active = false;   ///< whether it follows the references
    TransformPair references;
    engine::Vector3 offset;           ///< from the place between the references, turned with them; else the local position
    engine::Vector3 rotationOffset;   ///< Euler angles, applied after the references' rotation

    bool moving = false;   ///< whether `moveAmount` times `moveDirection` is added to the offset
    engine::Vector3 moveDirection;
    float moveAmount = 0;

    /// Multiplies the offset and the direction in which it moves.
    void Scale(float factor);

    void LateUpdate() override;
    /// Draws a sphere at the object and at each reference.
    void OnDrawGizmos() const;
};

}
