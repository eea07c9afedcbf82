#pragma once
#include "models/scatter/ScatterSet.h"
#include "world/dressing/DressingAnchorData.h"
#include "world/items/PlacedItem.h"

namespace game {

/// A placed item on which dressing and coatings can grow.
class DressablePart : public PlacedItem {
public:
    // Dressing.
    /// Whether the brush and the automatic seeding may put anchors on it.
    bool IsPaintAllowed() const { return paintAllowed_; }
    float GetBuildValue() const { return buildValue_; }
    /// The pieces that belong to the model itself, such as a coral's polyps; may be empty.
    const std::optional<ScatterSet>& GetScatterSet() const { return scatterSet_; }

    // Coatings.
    /// A part that isn't forced to is alive, and takes a coating only once its overlay level is above 0.5.
    bool IsOverlayForced() const { return overlayForced_; }
    void SetOverlayForced(bool forced) { overlayForced_ = forced; }
    /// How far a living item has faded, from 0 to 1.
    float GetOverlayLevel() const { return overlayLevel_; }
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
};

}
