#include "world/lights/MeshStamper.h"
#include "rendering/ShaderNames.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/CircularFixtureObject.h"
#include "world/lights/LightDefinition.h"

namespace game {

using namespace engine;

namespace {

/// Turns a template's z into the world's up.
const Quaternion BaseRotation = Quaternion::Euler(-90, 0, 0);

Quaternion Yaw(float degrees) { return Quaternion::Euler(0, degrees, 0); }

/// Where a round lamp's arms leave their wall.
struct WallMount {
    Vector3 anchor;
    Quaternion alongWall;
    Quaternion inwards;
};

WallMount MountFor(const SceneHost& host, const LightDefinition& lamp) {
    auto rim = host.GetVolumeBounds();
    auto top = rim.Max().y;
    rim.Expand(host.GlassThickness());
    auto& place = lamp.GetPosition();
    switch (lamp.nearestWall) {
        case WallSide::Left: return {{rim.Min().x, top, place.y}, Yaw(0), Yaw(0)};
        case WallSide::Right: return {{rim.Max().x, top, place.y}, Yaw(0), Yaw(180)};
        case WallSide::Front: return {{place.x, top, rim.Min().z}, Yaw(90), Yaw(270)};
        default: return {{place.x, top, rim.Max().z}, Yaw(90), Yaw(90)};
    }
}

}

MeshStamper::MeshStamper() : fixtureMaterial_(New<Material>(Shader::Find(Shaders::Lamp))) {}

BarFixtureMesh MeshStamper::BuildBarFixtureMesh(const SceneHost& host) {
    auto volume = host.GetVolumeBounds();
    auto top = volume.Max().y;
    auto depth = volume.Size().z;
    auto halfGlass = host.GlassThickness() / 2;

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

Ref<Mesh> MeshStamper::BuildCircularFixtureMesh(const SceneHost& host, const LightDefinition& lamp, float baseHeight,
                                                const Ref<Mesh>& former) {
    Vector3 centre(lamp.GetPosition().x, baseHeight, lamp.GetPosition().y);
    auto mount = MountFor(host, lamp);
    StampPuck(centre, lamp.radius);
    StampRail(mount.alongWall, mount.anchor, 0.8f * lamp.radius + 2, 0.5f);

    constexpr float ArmScale = 0.5f;
    auto reach = Vector3::Dot(centre - mount.anchor, mount.inwards * Vector3::right);
    auto arm = templates_.bracket;
    for (auto& vertex : arm.vertices)
        if (vertex.x > 3) vertex.x += reach / ArmScale;
    for (auto offset : {0.4f * lamp.radius, -0.4f * lamp.radius}) {
        auto foot = mount.anchor + mount.alongWall * Vector3(0, 0, offset);
        Stamp(arm, {foot.x, baseHeight - 0.75f, foot.z}, mount.inwards, Vector3::one * ArmScale);
    }

    if (!former) return TakeMesh();
    former->SetVertices(stamped_.vertices);
    former->SetNormals(stamped_.normals);
    former->RecalculateBounds();
    stamped_ = {};
    colours_.clear();
    return former;
}

void MeshStamper::StampPuck(const Vector3& centre, float radius) {
    constexpr int Sides = 40;
    constexpr float Height = CircularFixtureObject::Height;
    AddPuckVertex(centre + Vector3::up * Height, Vector3::up, UnmarkedColour);
    AddPuckVertex(centre, Vector3::down, MarkedColour);

    // Rings in the same place differ in normal or colour, which keeps the edges sharp. Without a normal a ring faces outwards.
    auto addRing = [&](float ringRadius, float height, std::optional<Vector3> normal, const Color& colour = UnmarkedColour) {
        auto first = std::int32_t(stamped_.vertices.size());
        for (int side = 0; side < Sides; ++side) {
            auto angle = float(side) * (2 * Mathf::PI / Sides);
            Vector3 outwards(std::sin(angle), 0, std::cos(angle));
            AddPuckVertex(centre + outwards * ringRadius + Vector3::up * height, normal.value_or(outwards), colour);
        }
        return first;
    };
    auto top = addRing(radius, Height, Vector3::up);
    auto flank = addRing(radius, Height, {});
    addRing(radius, 0, {});
    auto rim = addRing(radius, 0, Vector3::down);
    addRing(radius - 0.5f, 0, Vector3::down);
    auto face = addRing(radius - 0.5f, 0, Vector3::down, MarkedColour);

    auto& triangles = stamped_.triangles;
    for (int side = 0; side < Sides; ++side) {
        auto previous = (side + Sides - 1) % Sides;
        triangles.insert(triangles.end(), {0, top + previous, top + side});
        for (auto ring : {flank, rim}) {
            auto next = ring + Sides;
            triangles.insert(triangles.end(), {ring + previous, next + side, ring + side, ring + previous, next + previous, next + side});
        }
        triangles.insert(triangles.end(), {1, face + side, face + previous});
    }
}

void MeshStamper::AddPuckVertex(const Vector3& position, const Vector3& normal, const Color& colour) {
    stamped_.vertices.push_back(position);
    stamped_.normals.push_back(normal);
    colours_.push_back(colour);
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
