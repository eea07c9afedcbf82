#include "world/lights/MeshStamper.h"
#include "rendering/ShaderNames.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

namespace {

/// Turns a template's z into the world's up.
const Quaternion BaseRotation = Quaternion::Euler(-90, 0, 0);

Quaternion Yaw(float degrees) { return Quaternion::Euler(0, degrees, 0); }

}

MeshStamper::MeshStamper() : fixtureMaterial_(New<Material>(Shader::Find(Shaders::Lamp))) {}

BarFixtureMesh MeshStamper::BuildBarFixtureMesh(const SceneHost& host) {
    auto volume = host.GetVolumeBounds();
    auto top = volume.Max().y;
    auto depth = volume.Size().z;
    auto halfGlass = host.GetGlassThickness() / 2;

    auto stampSupport = [&](float x, const Quaternion& inwards) {
        StampRail(Quaternion::identity, {x, top, 0}, volume.extents.z, 0.5f);
        for (auto z : {depth / 8, -depth / 8}) StampBracket(inwards, {x, top + 2.25f, z}, 0.5f, 3);
    };
    stampSupport(volume.Max().x + halfGlass, Yaw(180));
    stampSupport(volume.Min().x - halfGlass, Quaternion::identity);

    Vector2 face(volume.Size().x - 5 + halfGlass, 0.33f * depth);
    StampPanel({-face.x / 2, -face.y / 2, face.x, face.y}, top + 3, 2, 2);
    return {.mesh = TakeMesh(), .panelBox = {.center = {0, top + 4, 0}, .extents = Vector3(face.x + 2, 2, face.y + 2) / 2}};
}

void MeshStamper::StampRail(const Quaternion& rotation, const Vector3& position, float length, float width) {
    Stamp(templates_.rail, position, rotation, {width, length, width});
}

void MeshStamper::StampBracket(const Quaternion& rotation, const Vector3& position, float scale, float postHeight) {
    Stamp(templates_.bracket, position, rotation, Vector3::one * scale);
    if (postHeight > 0.5f)
        Stamp(templates_.post, position + Vector3::down * (postHeight - 0.75f), rotation, {scale, scale, postHeight - 0.25f});
}

void MeshStamper::StampPanel(const Rect& area, float y, float height, float tileWidth) {
    auto stampCorner = [&](float x, float z, float yaw) {
        Stamp(templates_.panelCorner, {x, y, z}, Yaw(yaw), {tileWidth, tileWidth, height});
    };
    stampCorner(area.x, area.y, 0);
    stampCorner(area.XMax(), area.y, -90);
    stampCorner(area.XMax(), area.YMax(), 180);
    stampCorner(area.x, area.YMax(), 90);

    auto stampTile = [&](float x, float z, const Vector2& scale, std::size_t markedCount = 0) {
        Stamp(templates_.panelTile, {x, y, z}, Quaternion::identity, {scale.x, scale.y, height}, markedCount);
    };
    auto centre = area.Center();
    auto faceScale = area.Size() * 2;
    auto frameOffset = tileWidth / 4;
    stampTile(centre.x, area.y - frameOffset, {faceScale.x, tileWidth});
    stampTile(centre.x, area.YMax() + frameOffset, {faceScale.x, tileWidth});
    stampTile(area.XMax() + frameOffset, centre.y, {tileWidth, faceScale.y});
    stampTile(area.x - frameOffset, centre.y, {tileWidth, faceScale.y});
    stampTile(centre.x, centre.y, faceScale, 4);
}

void MeshStamper::Stamp(const MeshTemplate& piece, const Vector3& position, const Quaternion& rotation, const Vector3& scale,
                        std::size_t markedCount) {
    auto matrix = Matrix4x4::TRS(position, rotation * BaseRotation, scale);
    auto baseIndex = std::int32_t(stamped_.vertices.size());
    for (std::size_t i = 0; i < piece.vertices.size(); ++i) {
        stamped_.vertices.push_back(matrix.MultiplyPoint3x4(piece.vertices[i]));
        stamped_.normals.push_back(matrix.MultiplyVector(piece.normals[i]));
        colours_.push_back(i < markedCount ? MarkedColour : UnmarkedColour);
    }
    for (auto index : piece.triangles) stamped_.triangles.push_back(baseIndex + index);
}

Ref<Mesh> MeshStamper::TakeMesh() {
    auto mesh = New<Mesh>();
    mesh->SetVertices(stamped_.vertices);
    mesh->SetNormals(stamped_.normals);
    mesh->SetColors(colours_);
    mesh->SetTriangles(stamped_.triangles);
    stamped_ = {};
    colours_.clear();
    return mesh;
}

}
