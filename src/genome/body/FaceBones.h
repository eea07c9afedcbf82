#pragma once
#include "engine/assets/Mesh.h"
#include "engine/math/Vector.h"
#include "genome/body/BoneWeightSource.h"
#include <optional>

namespace game {

class FishDesign;

/// The bones of a fish's face, as one kind of skeleton numbers them. They move the same skin in every skeleton.
struct FaceBones {
    int head;       ///< carries the rigid pieces of the head
    int jawHinge;   ///< carries the corner of the mouth
    int upperJaw;
    int lowerJaw;
    int throat;   ///< turns with the lower jaw
    int leftEye;

    /// Returns the weights of a piece of the face, or nothing when the code names none.
    std::optional<engine::BoneWeight> WeightOfPiece(BoneCode code, float amount) const;
    /// Returns the weights of skin that the jaws move, or nothing for any other. The position lies in design space.
    std::optional<engine::BoneWeight> WeightOfSkin(const FishDesign& design, const engine::Vector3& position) const;
};

}
