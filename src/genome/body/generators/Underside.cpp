#include "genome/body/generators/Underside.h"
#include "genome/body/BodySurfaceMapping.h"

namespace game {

float UndersideLevel(const BodySurface& surface, const engine::Vector2& topPoint) {
    // Rounding leaves the end of a curve a little to either side of the belly line.
    if (topPoint.y < 0.001f) return 1;
    float level = surface.LevelAt(topPoint.x, -topPoint.y, LevelChoice::Highest);
    if (level != BodySurface::NoLevel) return level;
    auto section = BodySurfaceMapping::CrossSectionAt(surface.Design(), topPoint.x);
    return section.ParameterAt(section.BlendedAnchor().y);
}

MeshVertex UndersideVertex(const BodySurface& surface, const engine::Vector2& topPoint) {
    return surface.VertexAtLevel(topPoint.x, UndersideLevel(surface, topPoint));
}

}
