/*
 * Keeps the list of a model's collider specs and computes their shapes. A fit gathers the selected
 * triangles once, hands them to the helper for the spec's kind, and stores the result in the spec
 * itself. Nothing in the scene changes until a rig writes the shapes into colliders.
 */
#include "geometry/fitting/ColliderSetAsset.h"
#include "engine/system/Debug.h"
#include "geometry/fitting/BoxFitting.h"
#include "geometry/fitting/EnclosingSphere.h"
#include <numeric>

namespace game {

using namespace engine;

namespace {

/// From so many indices on, a hull counts as large.
constexpr std::size_t LargeHullIndices = 256;

std::string Quoted(const ColliderSpec& spec) { return "\"" + spec.name + "\""; }

// A collider on the model's own object can't be turned by itself, so the fit method counts only
// for one on a child.
std::optional<FramedBox> FitBox(const ColliderSpec& spec, const SelectionGeometry& selection) {
    if (!spec.onChild) return BoxFitting::FitBounds(selection);
    switch (spec.boxFitMethod) {
        case BoxFitMethod::FixedAxes: return BoxFitting::FitFixedAxes(selection);
        case BoxFitMethod::MinimumVolume: return BoxFitting::FitMinimumVolume(selection);
        case BoxFitMethod::FacetAligned: return BoxFitting::FitFacetAligned(selection);
    }
    return {};
}

void FitNormalBox(ColliderSpec& spec, const SelectionGeometry& selection, float thickness) {
    auto box = spec.onChild ? BoxFitting::FitAlongNormal(selection) : BoxFitting::FitBounds(selection);
    if (!box) return;
    auto forward = spec.onChild ? Vector3::forward : selection.MeanFaceAxis();
    // What the triangles lack in depth is added behind them.
    auto missing = forward * std::max(0.0f, thickness - std::abs(Vector3::Dot(box->size, forward)));
    // The centre moves back by half of what is added, so the front stays in place. With a
    // thickness of 0.1, forward (0, 0, 1) and no depth, the centre moves by -0.05 in z and the box
    // reaches from 0 to -0.1.
    spec.normalBoxCentre = box->localCentre - missing / 2;
    // The larger of both signs is the absolute value, as forward may point down an axis.
    spec.normalBoxSize = box->size + Vector3::Max(missing, -missing);
    spec.normalBoxRotation = box->frame.rotation;
}

/// Returns the mesh, which is created at first, without its old content.
Mesh& Emptied(Ref<Mesh>& mesh, const ColliderSpec& spec) {
    if (!Alive(mesh)) mesh = New<Mesh>();
    mesh->name = spec.name;
    mesh->Clear();
    return *mesh;
}

void FitHull(ColliderSpec& spec, const SelectionGeometry& selection) {
    auto& mesh = Emptied(spec.hullMesh, spec);
    spec.shellMesh = {};
    HullTriangles hull;
    // When the hull can't be built, the error is logged and `hull` stays empty, so the mesh ends
    // up empty with a count of 0.
    try {
        if (!selection.IsEmpty()) hull = selection.BuildHull();
    } catch (const std::exception& error) {
        Debug::LogError("There is no convex hull for the collider " + Quoted(spec) + ": " + error.what());
    }
    spec.hullTriangleCount = int(hull.indices.size() / 3);
    Debug::Log("The convex hull of the collider " + Quoted(spec) + " has " + std::to_string(spec.hullTriangleCount) + " triangles.");
    // At three indices a triangle, 85 triangles make 255 and pass, while 86 make 258 and count as
    // large.
    if (hull.indices.size() >= LargeHullIndices) spec.tooLargeForConvex = spec.inflate = true;
    mesh.SetVertices(hull.vertices);
    mesh.SetTriangles(hull.indices);
}

/// Gives each triangle a copy that lies behind it.
void FitShell(ColliderSpec& spec, const SelectionGeometry& selection, float thickness) {
    auto& mesh = Emptied(spec.shellMesh, spec);
    spec.hullMesh = {};
    std::vector<Vector3> vertices;
    for (auto& triangle : selection.Triangles()) {
        auto behind = SelectionGeometry::FaceNormal(triangle) * -thickness;
        vertices.insert(vertices.end(), triangle.begin(), triangle.end());
        for (auto& corner : triangle) vertices.push_back(corner + behind);
    }
    // No corner is shared, so each index is its own position: two triangles give 12 vertices and
    // four triangles, front and back in turn.
    std::vector<std::int32_t> indices(vertices.size());
    std::iota(indices.begin(), indices.end(), 0);
    mesh.SetVertices(vertices);
    mesh.SetTriangles(indices);
}

}

Ref<ColliderSpec> ColliderSetAsset::AddSpec(ColliderOptions options) {
    auto spec = specs.emplace_back(New<ColliderSpec>(std::move(options)));
    selectedIndex = int(specs.size()) - 1;
    // The number is the count at this moment, not a lasting identity: after a removal, a new spec
    // can get a number that is still in use.
    spec->name += " " + std::to_string(specs.size());
    spec->colour = palette[std::size_t(selectedIndex) % palette.size()];
    return spec;
}

void ColliderSetAsset::RemoveSpecAt(int index) {
    if (index < 0 || index >= std::ssize(specs)) throw IndexError("There is no collider spec " + std::to_string(index) + ".");
    specs.erase(specs.begin() + index);
}

bool ColliderSetAsset::UsesMesh(const Ref<Mesh>& mesh) const {
    // Specs without a mesh hold empty references, which an empty argument would otherwise match.
    return mesh && std::ranges::any_of(specs, [&](auto& spec) { return spec->hullMesh == mesh || spec->shellMesh == mesh; });
}

void ColliderSetAsset::FitSpec(ColliderSpec& spec, std::span<const Vector3> vertices, std::span<const std::int32_t> triangles) const {
    // Built before the spec is touched, so a selection that throws leaves the old shape whole.
    const SelectionGeometry selection(spec.selection, vertices, triangles);
    if (selection.IsEmpty()) Debug::LogError("The collider " + Quoted(spec) + " selects no triangles.");
    spec.tooLargeForConvex = false;
    switch (spec.kind) {
        case ColliderSpecKind::FittedBox:
            if (auto box = FitBox(spec, selection)) spec.ApplyBounds(*box);
            return;
        case ColliderSpecKind::HullMesh: return FitHull(spec, selection);
        case ColliderSpecKind::Sphere:
            if (!selection.IsEmpty()) spec.sphere = EnclosingSphere::Compute(selection.Points());
            return;
        case ColliderSpecKind::ShellMesh: return FitShell(spec, selection, thickness);
        case ColliderSpecKind::NormalBox: return FitNormalBox(spec, selection, thickness);
    }
}

}
