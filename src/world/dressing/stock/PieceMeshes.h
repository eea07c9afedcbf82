#pragma once
#include "world/dressing/shapes/ScatterShapes.h"

/// The small meshes of which pieces are copies. Each is about one unit wide, and what doesn't tumble stands on its origin.
namespace game::PieceMeshes {

ScatterMeshSet Ferns();
ScatterMeshSet Clover();
ScatterMeshSet SeaLettuce();
ScatterMeshSet FallenLeaves();
ScatterMeshSet Barnacles();
ScatterMeshSet Seashells();
ScatterMeshSet Pebbles();
ScatterMeshSet LavaChips();
ScatterMeshSet SlateChips();
ScatterMeshSet CoralRubble();

}
