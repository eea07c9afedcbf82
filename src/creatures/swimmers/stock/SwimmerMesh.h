#pragma once
#include "creatures/swimmers/stock/SwimmerFacts.h"
#include "engine/assets/Mesh.h"

namespace game::SwimmerMesh {

/// The skin, with weights and bind poses for the bones of `SwimmerRig`.
Ref<engine::Mesh> BuildSkin(const SwimmerShape& shape);
/// One convex hull for each segment, in that segment's space.
std::vector<Ref<engine::Mesh>> BuildHulls(const SwimmerShape& shape);

}
