#pragma once

namespace game {

/// On which layers things lie. Colliders and what is drawn have different ones.
struct SceneLayers {
    // Colliders.
    int creatureLayer = 1;
    int itemLayer = 1;
    int plantLayer = 1;    ///< solid, but no obstacle
    int groundLayer = 1;   ///< also the tank's boundary

    // What is drawn.
    int creatureRenderLayer = 1;
    int itemRenderLayer = 1;   ///< decorations, ground and wall backgrounds
    int glassLayer = 1;
    int waterLayer = 1;
    int roomLayer = 1;         ///< the tank's base too
    int mirrorCopyLayer = 1;   ///< mirrored copies of the wall background, seen only in mirrors
};

}
