#include "world/hosts/tank/TankBase.h"
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

namespace {

/// Keeps the tray's walls off the glass.
constexpr float GlassClearance = 0.01f;

/// The corners of a level rectangle.
struct Ring {
    Vector3 frontLeft, frontRight, backLeft, backRight;
};

Ring RingAround(const Bounds& volume, float offset, float height) {
    auto min = volume.Min() - Vector3::one * offset;
    auto max = volume.Max() + Vector3::one * offset;
    return {{min.x, height, min.z}, {max.x, height, min.z}, {min.x, height, max.z}, {max.x, height, max.z}};
}

/// Each quad is clockwise as seen from outside, and has vertices of its own, so that the edges stay sharp.
Ref<Mesh> MeshOfQuads(std::span<const std::array<Vector3, 4>> quads) {
    std::vector<Vector3> vertices;
    std::vector<std::int32_t> indices;
    for (auto& quad : quads) {
        for (auto corner : {3, 0, 1, 3, 1, 2}) indices.push_back(int(vertices.size()) + corner);
        vertices.insert(vertices.end(), quad.begin(), quad.end());
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetColors(std::vector(vertices.size(), Color(0, 0, 0, 0)));
    mesh->SetTriangles(indices);
    mesh->RecalculateNormals();
    return mesh;
}

}

SurroundMesh BuildBaseMesh(const Bounds& volume, const TankBaseSizes& sizes) {
    auto outer = sizes.baseThickness + sizes.glassThickness;
    auto inner = sizes.glassThickness + GlassClearance;
    auto floor = volume.Min().y;
    auto foot = RingAround(volume, outer, sizes.underside);
    auto top = RingAround(volume, outer, floor + sizes.baseThickness);
    auto lip = RingAround(volume, inner, floor + sizes.baseThickness);
    auto tray = RingAround(volume, inner, floor - sizes.baseThickness);

    // clang-format off
    const std::array<Vector3, 4> quads[] = {
        {top.frontLeft,   top.frontRight,  foot.frontRight, foot.frontLeft},    // front
        {foot.backRight,  top.backRight,   top.backLeft,    foot.backLeft},     // back
        {foot.frontLeft,  foot.frontRight, foot.backRight,  foot.backLeft},     // underside
        {foot.frontRight, top.frontRight,  top.backRight,   foot.backRight},    // right
        {foot.frontLeft,  foot.backLeft,   top.backLeft,    top.frontLeft},     // left
        {tray.frontRight, tray.frontLeft,  tray.backLeft,   tray.backRight},    // the tray's floor
        {top.frontRight,  top.frontLeft,   lip.frontLeft,   lip.frontRight},    // the rim and the tray's wall: front
        {lip.frontRight,  lip.frontLeft,   tray.frontLeft,  tray.frontRight},
        {top.backLeft,    top.backRight,   lip.backRight,   lip.backLeft},      // back
        {lip.backLeft,    lip.backRight,   tray.backRight,  tray.backLeft},
        {top.backRight,   top.frontRight,  lip.frontRight,  lip.backRight},     // right
        {tray.frontRight, tray.backRight,  lip.backRight,   lip.frontRight},
        {top.frontLeft,   top.backLeft,    lip.backLeft,    lip.frontLeft},     // left
        {tray.backLeft,   tray.frontLeft,  lip.frontLeft,   lip.backLeft},
    };
    // clang-format on

    auto material = New<Material>(Shader::Find(Shaders::TankBase));
    material->SetVector(ShaderProperties::BaseMin, Vector4(foot.frontLeft));
    material->SetVector(ShaderProperties::BaseMax, Vector4(top.backRight));
    return {MeshOfQuads(quads), {material}};
}

}
