#pragma once
#include "models/scatter/ScatterSet.h"
#include "world/dressing/PartDressing.h"
#include "world/items/PlacedItem.h"

namespace game {

/// A placed item on which dressing and coatings can grow.
class DressablePart : public PlacedItem {
public:
    // Dressing.
    /// Whether the brush and the automatic seeding may put anchors on it.
    bool IsPaintAllowed() const { return paintAllowed_; }
    float BuildValue() const { return buildValue_; }
    /// The pieces that belong to the model itself, such as a coral's polyps; may be empty.
    const std::optional<ScatterSet>& GetScatterSet() const { return scatterSet_; }
    const PartDressing& Dressing() const { return dressing_; }
    /// Until this is called, the operations below do nothing.
    void RestoreAnchors(const DressingSource& stored) { dressing_.Restore(stored); }
    /// Casts up to 100 strokes from all sides: more on a large item, and with a higher coverage.
    void SeedAnchors(const SeedingRequest& request, SeededRandom& random) override;
    /// Adds anchors where the rays hit the item; those that are there already take the stroke's values. Shows after `RebuildDressing`.
    void PaintByRay(const engine::Ray& ray, const DressingStroke& stroke, const Ref<SurfaceScatterSettings>& settings);
    /// Removes the anchors around a point in the world that were painted from the ray's side. Shows after `RebuildDressing`.
    void EraseNear(const engine::Ray& ray, const engine::Vector3& point, float radius, const Ref<SurfaceScatterSettings>& settings);
    void ClearAnchors() { dressing_.ClearAnchors(); }
    void RemoveDressingKinds(DressingGroups groups) { dressing_.RemoveKinds(groups); }
    void RebuildDressing();
    void OnHostCleared() override { dressing_.ClearObjects(); }

    // Coatings.
    /// True for stone and wood. Any other part takes a coating only while its overlay level is above 0.5.
    bool IsOverlayForced() const { return overlayForced_; }
    void SetOverlayForced(bool forced) { overlayForced_ = forced; }
    /// How far a living item has faded, from 0 to 1.
    float OverlayLevel() const { return overlayLevel_; }
    virtual void SetOverlayLevel(float /*level*/) {}
    void ApplyAppearance() override;
    void SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                          float secondAmount) override;

protected:
    /// Shows the coatings on one material, or none if the part takes no coating or there is none. Ignores a material that doesn't exist.
    void SetOverlay(std::size_t index, const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                    float secondAmount);

    bool paintAllowed_ = false;
    bool overlayForced_ = false;
    float overlayLevel_ = 0;
    float buildValue_ = 0;
    std::optional<ScatterSet> scatterSet_;
    PartDressing dressing_{*this};
};

}
