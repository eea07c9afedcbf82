#pragma once
#include "creatures/walkers/stock/CrabRig.h"
#include "engine/assets/Mesh.h"

namespace game::CrabMesh {

/// Returns the mesh that is drawn. It is armour: each vertex follows one bone of the rig.
Ref<engine::Mesh> BuildSkin(const CrabFacts& facts, const CrabRig& rig);
/// Returns a coarse shell for the collider.
Ref<engine::Mesh> BuildHull(const CrabFacts& facts);

}
