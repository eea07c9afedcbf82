#pragma once
#include "engine/math/Shapes.h"
#include "world/ScenePart.h"
#include "world/dressing/DressingStroke.h"
#include "world/dressing/PartDressing.h"

namespace game {

/// A part that never moves and is strewn with dressing: the ground, or a relief wall.
/// A change of the anchors shows after `RebuildScatterMeshes`.
class StrewnPart : public ScenePart {
public:
    const PartDressing& Dressing() const { return dressing_; }

    // Anchors.
    /// Replaces them by stored ones. Unknown dressings are left out.
    void InitScatter(const DressingSource& records) { dressing_.Restore(records); }
    /// Adds anchors where the rays hit the part; those that are there already take the stroke's values.
    void AddScatter(const engine::Ray& ray, const DressingStroke& stroke, const Ref<SurfaceScatterSettings>& settings);
    /// Removes the anchors that reach into a sphere in the world.
    void RemoveScatterNear(const engine::Vector3& point, float radius, const Ref<SurfaceScatterSettings>& settings);
    void ClearScatter() { dressing_.ClearAnchors(); }
    /// Also removes their meshes.
    void RemoveDressingKinds(DressingGroups groups) { dressing_.RemoveKinds(groups); }

    // Meshes.
    /// Does nothing while the part is unbuilt, or its dressing is built. Anchors below a stone stay, without a mesh.
    virtual void BuildScatterMeshes();
    virtual void ClearScatterMeshes() { dressing_.ClearObjects(); }
    void RebuildScatterMeshes();

protected:
    virtual void ScatterAlongRay(const engine::Ray& ray, const DressingStroke& stroke, std::vector<DressingAnchor>& anchors) = 0;

    PartDressing dressing_{*this};
};

}
