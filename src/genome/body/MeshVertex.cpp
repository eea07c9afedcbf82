/*
 * Blends two vertices into one and writes a vertex out as text.
 */
#include "genome/body/MeshVertex.h"
#include <sstream>

namespace game {

using engine::Vector2;
using engine::Vector3;

// Blending shortens a normal, hence the renormalising: halfway between (1, 0, 0) and (0, 1, 0)
// lies (0.5, 0.5, 0), whose length is about 0.71.
MeshVertex MeshVertex::Lerp(const MeshVertex& a, const MeshVertex& b, float t) {
    return {.position = Vector3::Lerp(a.position, b.position, t),
            .normal = Vector3::Lerp(a.normal, b.normal, t).Normalized(),
            .uv = Vector2::Lerp(a.uv, b.uv, t),
            .uv2 = Vector2::Lerp(a.uv2, b.uv2, t)};
}

std::string MeshVertex::ToText() const {
    std::ostringstream text;
    text << "position (" << position.x << ", " << position.y << ", " << position.z << ")";
    text << " normal (" << normal.x << ", " << normal.y << ", " << normal.z << ")";
    text << " uv (" << uv.x << ", " << uv.y << ")";
    text << " uv2 (" << uv2.x << ", " << uv2.y << ")";
    return text.str();
}

}
