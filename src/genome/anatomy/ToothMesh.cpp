/*
 * Builds a spike from three side faces that share the tip, vertex 0; the base gets no face.
 */
#include "genome/anatomy/ToothMesh.h"

namespace game {

ToothMesh BuildToothMesh(const AtlasRect& mouthRegion) {
    constexpr float ThirdOfATurn = 2.0943952f;
    ToothMesh mesh{.vertices = {{0, 0, 1}}, .uvs = {mouthRegion.MapUv(0.1f, 0)}, .indices = {1, 0, 2, 2, 0, 3, 1, 3, 0}};
    for (int corner = 0; corner < 3; ++corner) {
        auto angle = float(corner) * ThirdOfATurn;
        mesh.vertices.emplace_back(std::cos(angle), std::sin(angle), 0);
        // The corners get u = 0.2, 0.05 and 0.05, around the tip's 0.1.
        mesh.uvs.push_back(mouthRegion.MapUv((std::cos(angle) + 1) * 0.5f * 0.2f, 1));
    }
    return mesh;
}

}
