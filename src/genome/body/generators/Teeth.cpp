/*
 * Walks along a polyline by arc length and sets one randomly sized and turned copy of the tooth
 * mesh at each stop. All vertices of a row share the one bone weight passed in.
 */
#include "genome/body/generators/Teeth.h"
#include "engine/math/Matrix4x4.h"
#include "engine/scene/Random.h"
#include "genome/FishDesign.h"

namespace game {

using engine::Vector3;

namespace {

// The draws come from the engine's shared random state in the order width, length, direction.
// Another order would change the teeth that a given state produces.
void PlaceTooth(const Vector3& point, const ToothRow& row, const ToothMesh& tooth, const engine::BoneWeight& weight,
                PartMeshBuilder& builder) {
    auto draw = [](float min, float max) { return engine::Mathf::Lerp(min, max, engine::Random::Value()); };
    float width = draw(row.widthMin, row.widthMax);
    float length = draw(row.lengthMin, row.lengthMax);
    auto direction = Vector3::Each(draw, row.directionMin, row.directionMax).Normalized();
    auto rotation = engine::Quaternion::LookRotation(direction);
    // The tooth's z axis is turned along the direction and stretched by the length. The offset
    // moves its origin back against the direction.
    auto placement = engine::Matrix4x4::TRS(point - direction * row.backOffset, rotation, {width, width, length});

    int first = builder.VertexCount();
    for (std::size_t i = 0; i < tooth.vertices.size(); ++i) {
        // The first vertex faces against the direction. The others use their own offset from the
        // tooth's origin as normal, turned and scaled but not normalised.
        auto normal = i == 0 ? -direction : placement.MultiplyVector(tooth.vertices[i]);
        builder.AddVertex({placement.MultiplyPoint3x4(tooth.vertices[i]), normal, tooth.uvs[i], FishDesign::DesignOrigin}, weight);
    }
    for (std::size_t i = 0; i + 2 < tooth.indices.size(); i += 3)
        builder.AddTriangle(first + tooth.indices[i], first + tooth.indices[i + 1], first + tooth.indices[i + 2]);
}

}

void PlaceTeethAlong(const ToothRow& row, std::span<const Vector3> points, const ToothMesh& tooth, const engine::BoneWeight& weight,
                     PartMeshBuilder& builder) {
    std::vector<float> distances{0};
    for (std::size_t i = 1; i < points.size(); ++i) distances.push_back(distances.back() + Vector3::Distance(points[i], points[i - 1]));
    float gap = row.count < 2 ? 0 : (row.endFraction - row.startFraction) * distances.back() / float(row.count - 1);
    float distance = row.startFraction * distances.back();

    // The segment's end is kept from tooth to tooth, as the distance grows, and it stops at the
    // last point.
    std::size_t next = 1;
    for (int i = 0; i < row.count; ++i) {
        while (next + 1 < points.size() && distances[next] < distance) ++next;
        float between = engine::Mathf::InverseLerp(distances[next - 1], distances[next], distance);
        PlaceTooth(Vector3::Lerp(points[next - 1], points[next], between), row, tooth, weight, builder);
        distance += gap;
    }
}

}
