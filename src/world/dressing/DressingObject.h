#pragma once
#include "world/ScenePart.h"
#include "world/dressing/DressingSurface.h"
#include "world/dressing/shapes/ScatterBatch.h"

namespace game {

class AppearanceEntry;

/// Shows all pieces of one dressing on one part, as one mesh in the world's space.
class DressingObject : public ScenePart {
public:
    // The two builders return an empty reference when no piece finds room.
    /// Adds no pieces beyond the host's limit of vertices. Removes the anchors that reach no triangle.
    static Ref<DressingObject> BuildFromAnchors(SceneHost& host, const Ref<SurfaceScatterSettings>& settings, DressingSurface& surface,
                                                std::vector<DressingAnchor>& anchors, ScenePart& part);
    /// The set must have its parent. These pieces belong to the model, and are built whatever the limit.
    static Ref<DressingObject> BuildFromScatterSet(SceneHost& host, const ScatterSet& set, ScenePart& part);
    /// Takes over the mesh and the markers, and gives each spot a collider.
    static Ref<DressingObject> Create(SceneHost& host, const Ref<SurfaceScatterSettings>& settings, ScatterResult pieces);

    const Ref<SurfaceScatterSettings>& Settings() const { return settings_; }
    int PieceCount() const { return pieceCount_; }

    /// Tints it with the blend of two coatings, each with the share that it covers. Either may be empty.
    void SetTintBlend(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second, float secondAmount);
    /// Sets how far it sways in the current.
    void SetShaderValues(float flowStrength);
    /// Its pieces take on the ground's colour where they touch it.
    void EnableMaterialKeyword();
    /// Whether the option "surface detail" is on.
    bool IsOptionOn() const;

    /// Also takes its markers from the host.
    void Release() override;

private:
    Ref<SurfaceScatterSettings> settings_;
    int pieceCount_ = 0;
    std::vector<Ref<InterestPoint>> markers_;
};

}
