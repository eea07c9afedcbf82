/*
 * Builds one mesh that holds every fish of a school. The model is first turned and scaled; then
 * each copy draws a sway and a place whose swept box is free, and appends its vertices, with sway
 * and place repeated on each vertex for the shader. The vertices themselves stay at the origin, so
 * the drawn bounds have to be worked out separately.
 */
#include "dives/shoals/ShoalMesh.h"
#include "engine/scene/Random.h"
#include "engine/system/Debug.h"

namespace game {

using namespace engine;

namespace {

constexpr int MaxDraws = 100;
// A 16-bit index reaches from 0 to 65,535, so exactly this many vertices still fit.
constexpr std::size_t MaxShortIndexVertices = 65'536;

/// The fish at the size of the settings, with its nose at z = 0 and its body behind.
struct ScaledFish {
    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    Vector3 size;
};

ScaledFish Scale(const Mesh& fish, const Vector3& modelAxis, float length) {
    auto turn = Quaternion::FromToRotation(modelAxis, Vector3::forward);
    ScaledFish scaled;
    for (auto& vertex : fish.Vertices()) scaled.vertices.push_back(turn * vertex);
    for (auto& normal : fish.Normals()) scaled.normals.push_back(turn * normal);

    // The bounds start at the first vertex, because starting at the origin would enlarge those of
    // a model that lies away from it.
    Bounds bounds{.center = scaled.vertices.empty() ? Vector3() : scaled.vertices.front(), .extents = {}};
    for (auto& vertex : scaled.vertices) bounds.Encapsulate(vertex);
    auto size = bounds.Size();
    auto longest = std::max({size.x, size.y, size.z});
    // Written as a negation, the test also refuses a length that is not a number.
    if (!(longest > 0 && length > 0)) throw ArgumentError("The fish of a shoal needs a size.");
    // For z from -1 to 3 as the longest side and a length of 2, the factor is 0.5, and z then runs
    // from -2 to 0.
    for (auto& vertex : scaled.vertices) vertex = (vertex - Vector3(0, 0, bounds.Max().z)) * (length / longest);
    scaled.size = size * (length / longest);
    return scaled;
}

float DrawAboveZero() {
    // The logarithm of 0 would make the radius in `DrawCentred` infinite.
    auto value = Random::Value();
    while (value == 0) value = Random::Value();
    return value;
}

/// Normally distributed around 0.5, and rarely outside 0 to 1.
float DrawCentred() {
    // This is the Box-Muller transform. With a deviation of 0.16, the limits 0 and 1 lie about
    // three deviations from the middle.
    auto radius = std::sqrt(-2 * std::log(DrawAboveZero()));
    return 0.5f + 0.16f * radius * std::cos(2 * Mathf::PI * DrawAboveZero());
}

/// Finds a place for one fish after the other.
class Packer {
public:
    Packer(const Bounds& box, const Vector3& fishSize) : box_(box), fishSize_(fishSize) {}

    Vector3 Place(const Vector3& sway) {
        // The box covers the fish at its place, at the end of its sway, and between them. A length
        // of 2 and a sway of 1 along z give an extent of 1.5 around a centre moved by 0.5.
        auto sweptExtents = (fishSize_ + Vector3::Max(sway, -sway)) / 2;
        for (int draw = 0; draw < MaxDraws; ++draw) {
            auto place = DrawPlace();
            Bounds swept{place + sway / 2, sweptExtents};
            if (std::ranges::any_of(taken_, [&](const Bounds& other) { return other.Intersects(swept); })) continue;
            taken_.push_back(swept);
            return place;
        }
        // The place drawn now is not recorded, so later fish do not avoid it.
        isCrowded_ = true;
        return DrawPlace();
    }
    bool IsCrowded() const { return isCrowded_; }

private:
    Vector3 DrawPlace() const { return box_.Min() + Vector3::Scale(box_.Size(), Vector3{DrawCentred(), DrawCentred(), DrawCentred()}); }

    const Bounds box_;
    const Vector3 fishSize_;
    std::vector<Bounds> taken_;
    bool isCrowded_ = false;
};

}

ShoalMesh BuildShoalMesh(const Mesh& fish, const Vector3& modelAxis, const ShoalSettings& settings) {
    auto scaled = Scale(fish, modelAxis, settings.fishSize);
    auto fishTriangles = fish.Triangles();
    Packer packer(settings.packingBox, scaled.size);
    std::vector<Vector3> vertices, normals, sways, places;
    std::vector<Vector4> uvs;
    std::vector<std::int32_t> triangles;
    for (int copy = 0; copy < settings.count; ++copy) {
        auto ownNumber = Random::Value();
        auto sway = Random::OnUnitSphere() * settings.swayRadius;
        // No fish sways backwards from its place.
        sway.z = std::abs(sway.z);
        auto place = packer.Place(sway);
        auto scale = Random::Range(0.8f, 1.0f);

        // The indices must come before this copy's vertices, as the current vertex count is their
        // offset: 200 for the third copy of a fish with 100 vertices.
        for (auto index : fishTriangles) triangles.push_back(index + std::int32_t(vertices.size()));
        for (std::size_t index = 0; index < scaled.vertices.size(); ++index) {
            auto uv = fish.UVs(0).empty() ? Vector4() : fish.UVs(0)[index];
            // The place along the body uses the vertex before the copy's own scale, so it is the
            // same in all copies: z = -0.5 at a fish size of 2 gives 0.25.
            uvs.emplace_back(uv.x, uv.y, -scaled.vertices[index].z / settings.fishSize, ownNumber);
            vertices.push_back(scaled.vertices[index] * scale);
        }
        normals.insert(normals.end(), scaled.normals.begin(), scaled.normals.end());
        // Only the entries added for this copy are filled; earlier ones keep their values.
        sways.resize(vertices.size(), sway);
        places.resize(vertices.size(), place);
    }
    if (packer.IsCrowded()) Debug::LogWarning("A shoal has too little room, so some of its fish overlap.");

    auto mesh = New<Mesh>();
    mesh->SetIndexFormat(vertices.size() > MaxShortIndexVertices ? IndexFormat::UInt32 : IndexFormat::UInt16);
    mesh->SetVertices(vertices);
    mesh->SetUVs(0, uvs);
    mesh->SetUVs(1, sways);
    mesh->SetUVs(2, places);
    mesh->SetNormals(normals);
    mesh->SetTriangles(triangles);
    mesh->RecalculateTangents();
    // The whole fish size is added, not half of it, because the body lies entirely behind its
    // place.
    return {mesh, {settings.packingBox.center, settings.packingBox.extents + scaled.size + Vector3::one * settings.swayRadius}};
}

}
