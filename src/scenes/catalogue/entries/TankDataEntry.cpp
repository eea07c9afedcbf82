#include "scenes/catalogue/entries/TankDataEntry.h"
#include "models/FixedNames.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/catalogue/stock/Signs.h"
#include "scenes/measures/FixtureRules.h"
#include "scenes/measures/TankSizeRanges.h"
#include "world/glass/TankShell.h"

namespace game {

namespace {

/// The first value is the thickness of the glass, the second the strength of its tint.
class GlassDefinition final : public ITankColourDefinition {
public:
    FloatRange FirstRange() const override { return {0.4f, 2}; }
    FloatRange SecondRange() const override { return {0.1f, 0.5f}; }
    float FirstValue(const VesselShape& shape) const override {
        return shape.Kind() == VesselKind::Box ? TankShell::GlassThicknessForSize({shape.Width(), shape.Height(), shape.Depth()}) : 0.5f;
    }
    float SecondValue(const VesselShape&) const override { return 0.4f; }
    engine::Color32 Colour(const VesselShape&) const override { return {0, 0, 0, 255}; }
};

constexpr RangeSettings FrameValues{.firstRange = {5, 15}, .secondRange = {0.25f, 2}, .firstValue = 10, .secondValue = 0.5f};

}

TankDataEntry::TankDataEntry(const SceneCatalogue& catalogue) {
    identity = {IdentityKind::TankModel, TankNames::Classic};
    nameKey = "TankModel." + Key();
    valuePair = FrameValues;
    colours = New<GlassDefinition>();
    shape = New<TankSizeRanges>();
    lighting.lamps = New<FixtureRules>();
    lighting.bar = {.levelRange = ranges::Unit,
                    .colourFilter = ColourMapping::FromBrightness(1),
                    .defaultLevel = 0.5f,
                    .defaultColour = {255, 255, 255, 255}};

    for (auto key : {GroundNames::FirstDefault, GroundNames::SecondDefault})
        contents.groundMaterials.push_back(catalogue.groundMaterials->Get({IdentityKind::GroundMaterial, key}));
    contents.groundCoating = catalogue.DefaultGroundCoating();
    contents.dressing = catalogue.GetWellKnownScatterShape();
}

Ref<engine::Texture> TankDataEntry::GetPicture(int) const {
    if (!picture_) picture_ = Signs::Paint(Signs::Tank, {0.2f, 0.6f, 0.8f});
    return picture_;
}

}
