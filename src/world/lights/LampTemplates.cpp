#include "world/lights/LampTemplates.h"
#include "engine/math/Matrix4x4.h"

namespace game {

using namespace engine;

namespace {

/// A convex polygon, counter-clockwise.
using Profile = std::vector<Vector2>;
/// Each matrix places the profile once; its z points along the path.
using Path = std::vector<Matrix4x4>;

constexpr int StepsPerQuarter = 6;
/// A profile's corners of more degrees than this are shaded as edges.
constexpr float CreaseAngle = 40;

Vector2 OnCircle(float radius, float degrees) {
    return Vector2(std::cos(degrees * Mathf::Deg2Rad), std::sin(degrees * Mathf::Deg2Rad)) * radius;
}

void AddQuarterArc(Profile& profile, const Vector2& centre, float radius, float startAngle) {
    for (int step = 0; step <= StepsPerQuarter; ++step)
        profile.push_back(centre + OnCircle(radius, startAngle + 90.0f * float(step) / StepsPerQuarter));
}

Profile Circle(float radius) {
    Profile profile;
    for (int step = 0; step < 4 * StepsPerQuarter; ++step) profile.push_back(OnCircle(radius, 90.0f * float(step) / StepsPerQuarter));
    return profile;
}

Matrix4x4 Frame(const Vector3& position, const Vector3& angles = {}) {
    return Matrix4x4::TRS(position, Quaternion::Euler(angles), Vector3::one);
}

void AddVertex(MeshTemplate& mesh, const Matrix4x4& frame, const Vector2& point, const Vector3& normal) {
    mesh.vertices.push_back(frame.MultiplyPoint3x4(Vector3(point)));
    mesh.normals.push_back(frame.MultiplyVector(normal));
}

/// `facing` is 1 for the cap at the path's end, and -1 for the one at its start.
void AddCap(MeshTemplate& mesh, Profile profile, const Matrix4x4& frame, float facing) {
    if (facing < 0) std::reverse(profile.begin(), profile.end());
    auto first = int(mesh.vertices.size());
    for (auto& point : profile) AddVertex(mesh, frame, point, {0, 0, facing});
    for (int i = 2; i < int(profile.size()); ++i) mesh.triangles.insert(mesh.triangles.end(), {first, first + i - 1, first + i});
}

/// Adds the strip that the profile's edge from point `edge` to the next one sweeps.
void AddStrip(MeshTemplate& mesh, const Profile& profile, std::size_t edge, const Path& path) {
    auto count = profile.size();
    auto normalOf = [&](std::size_t index) {
        auto along = profile[(index + 1) % count] - profile[index % count];
        return Vector3(along.y, -along.x).Normalized();
    };
    auto blendedWith = [&](std::size_t neighbour) {
        auto isSmooth = Vector3::Angle(normalOf(edge), normalOf(neighbour)) < CreaseAngle;
        return isSmooth ? (normalOf(edge) + normalOf(neighbour)).Normalized() : normalOf(edge);
    };
    for (auto& frame : path) {
        auto next = int(mesh.vertices.size());
        AddVertex(mesh, frame, profile[edge], blendedWith(edge + count - 1));
        AddVertex(mesh, frame, profile[(edge + 1) % count], blendedWith(edge + 1));
        if (&frame != &path.front()) mesh.triangles.insert(mesh.triangles.end(), {next - 2, next - 1, next + 1, next - 2, next + 1, next});
    }
}

/// The first vertices are the cap at the path's start.
MeshTemplate Sweep(const Profile& profile, const Path& path) {
    MeshTemplate mesh;
    AddCap(mesh, profile, path.front(), -1);
    AddCap(mesh, profile, path.back(), 1);
    for (std::size_t edge = 0; edge < profile.size(); ++edge) AddStrip(mesh, profile, edge, path);
    return mesh;
}

MeshTemplate Upright(const Profile& profile) { return Sweep(profile, {Frame({}), Frame({0, 0, 1})}); }

MeshTemplate Rail() {
    Profile profile = {{-1.8f, -1.5f}, {1.8f, -1.5f}};
    AddQuarterArc(profile, {1.2f, 0.3f}, 0.6f, 0);
    AddQuarterArc(profile, {-1.2f, 0.3f}, 0.6f, 90);
    return Sweep(profile, {Frame({0, 0.5f, 0}, {90, 0, 0}), Frame({0, -0.5f, 0}, {90, 0, 0})});
}

MeshTemplate Bracket() {
    constexpr float Height = 3.5f;
    constexpr float BendRadius = 1.8f;
    Path path = {Frame({})};
    for (int step = 0; step <= StepsPerQuarter; ++step) {
        auto angle = 90.0f * float(step) / StepsPerQuarter;
        auto offset = OnCircle(BendRadius, angle);
        path.push_back(Frame({BendRadius - offset.x, 0, Height - BendRadius + offset.y}, {0, angle, 0}));
    }
    path.push_back(Frame({4.5f, 0, Height}, {0, 90, 0}));
    return Sweep(Circle(0.55f), path);
}

MeshTemplate PanelCorner() {
    Profile profile = {Vector2::zero};
    AddQuarterArc(profile, {}, 0.5f, 90);
    return Upright(profile);
}

}

LampTemplates LampTemplates::Create() {
    return {
        .rail = Rail(),
        .bracket = Bracket(),
        .post = Upright(Circle(0.8f)),
        .panelTile = Upright({{-0.25f, -0.25f}, {0.25f, -0.25f}, {0.25f, 0.25f}, {-0.25f, 0.25f}}),
        .panelCorner = PanelCorner(),
    };
}

}
