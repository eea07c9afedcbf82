#pragma once
#include "engine/physics/Collider.h"

namespace game {

class BodyChain;
class CreatureBuildData;

/// Gives a chain its convex colliders, which ignore each other, and returns them: the head, a slice of the body on each segment but
/// the last, and on that one the soft tail fin, if there is one.
std::vector<Ref<engine::Collider>> BuildBodyColliders(const BodyChain& chain, const CreatureBuildData& build);

}
