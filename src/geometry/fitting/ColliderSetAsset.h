#pragma once
#include "geometry/fitting/ColliderSpec.h"

namespace game {

class SelectionGeometry;

/// The colliders of a model. A `ColliderRig` puts them into a scene:
///
///     auto spec = set->AddSpec({.kind = ColliderSpecKind::Sphere});
///     spec->selection = {0, 1, 2};
///     set->FitSpec(*spec, mesh->Vertices(), mesh->Triangles());
class ColliderSetAsset final : public engine::Object {
public:
    /// Taken in turn, so that neighbours differ.
    std::array<engine::Color, 13> palette{{{0, 1, 1, 0.7f},
                                           {1, 0, 1, 0.7f},
                                           {1, 1, 0, 0.7f},
                                           {1, 0, 0, 0.7f},
                                           {0, 1, 0, 0.7f},
                                           {0, 0, 1, 0.7f},
                                           {1, 1, 1, 0.7f},
                                           {1, 0.5f, 0, 0.7f},
                                           {1, 0, 0.5f, 0.7f},
                                           {0.5f, 1, 0, 0.7f},
                                           {0, 1, 0.5f, 0.7f},
                                           {0.5f, 0, 1, 0.7f},
                                           {0, 0.5f, 1, 0.7f}}};
    int selectedIndex = -1;   ///< may lie outside the specs
    float thickness = 0.1f;   ///< of a `ShellMesh`, and at least of a `NormalBox`
    std::vector<Ref<ColliderSpec>> specs;

    /// Appends and selects a spec with a number in its name and the next colour.
    Ref<ColliderSpec> AddSpec(ColliderOptions options);
    /// Throws IndexError without such a spec. Leaves `selectedIndex` as it is, and so does `ClearSpecs`.
    void RemoveSpecAt(int index);
    void ClearSpecs() { specs.clear(); }
    bool HasSelection() const { return selectedIndex >= 0 && selectedIndex < std::ssize(specs); }
    /// Returns an empty reference when none is selected.
    Ref<ColliderSpec> GetSelected() const { return HasSelection() ? specs[std::size_t(selectedIndex)] : Ref<ColliderSpec>(); }
    /// Whether the mesh was made for one of the specs.
    bool UsesMesh(const Ref<engine::Mesh>& mesh) const;

    /// Computes the shape of the spec's kind from the triangles that it selects. Logs an error when they give none: a box or a sphere
    /// then stays as it was, and a mesh is empty. Throws and changes nothing for a selection that doesn't fit the mesh, as
    /// `SelectionGeometry` does.
    void FitSpec(ColliderSpec& spec, std::span<const engine::Vector3> vertices, std::span<const std::int32_t> triangles) const;
};

}
