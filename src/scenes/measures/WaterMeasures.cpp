#include "scenes/measures/WaterMeasures.h"
#include "base/Numbers.h"
#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "genome/FishDesignRegistry.h"
#include "models/scatter/ShapeRegistry.h"
#include "scenes/measures/ShapeMath.h"
#include "tank/lighting/TankLighting.h"
#include "water/VesselShape.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/items/ModelLibrary.h"
#include "world/walls/WallModelRegistry.h"
#include <numbers>

namespace game {

namespace {

constexpr float AlgaeRoomPerArea = 0.1f;
constexpr float WallSurfacePerFootprint = 5;
constexpr double CoralMagnesiumShare = 0.01;
/// Of a walker or prepared swimmer, as a fraction of its length. The registry computes a body's volume from it.
constexpr float BodyThickness = 0.2f;

/// Surfaces that bring no bacteria with them.
constexpr WaterEffect Sterile{.nitrifyingBacteriaShare = 0, .denitrifyingBacteriaShare = 0};

/// For a cylinder, the square around it.
float Footprint(const VesselShape& shape) { return shape.Width() * shape.Depth(); }

float FloorArea(const VesselShape& shape) {
    return shape.Kind() == VesselKind::Cylinder ? Footprint(shape) * std::numbers::pi_v<float> / 4 : Footprint(shape);
}

float Brightness(engine::Color32 colour) { return engine::Color::RGBToHSV(colour).z; }

/// Returns the level of the light between the lamps, raised by each lamp that is brighter, for its share of the floor.
float LampCoverage(const VesselShape& shape, const LampList& lamps, float baseLevel) {
    float coverage = baseLevel;
    for (auto& lamp : lamps.Lamps().Items()) {
        const float radius = lamp->radius.Get();
        const float spread = 1 + Clamp01(lamp->coneAngle.Get() / 45);
        const float share = std::min(1.0f, std::numbers::pi_v<float> * radius * radius * spread / FloorArea(shape));
        coverage += Clamp01(lamp->intensity.Get() * Brightness(lamp->colour.Get()) - baseLevel) * share;
    }
    return coverage;
}

/// `facts` has the three rates, each for one unit of `amount`.
void AddRates(WaterEffect& effect, const auto& facts, double amount) {
    effect.nitrifyingRoom += amount * facts.nitrifyingRoom;
    effect.denitrifyingRoom += amount * facts.denitrifyingRoom;
    effect.tannin += amount * facts.tannin;
}

Ref<RigidModelDefinition> FindRigidModel(const ModelLibrary& library, std::string_view key, int variant) {
    if (auto generated = library.TryGetGeneratorDefinition(key)) return generated;
    return library.PickVariantDefinition(key, variant);
}

WaterEffect MeasureRigidModel(const RigidModelDefinition& model, float size) {
    const double volume = model.MassFromSize(size);
    const double settledShare = Clamp01(model.bacteriaTuning);
    WaterEffect effect{.nitrifyingRoom = volume * model.nitrifyingRate,
                       .denitrifyingRoom = volume * model.denitrifyingRate,
                       .nitrifyingBacteriaShare = settledShare,
                       .denitrifyingBacteriaShare = settledShare,
                       .tannin = volume * model.tanninRate};
    auto& site = (model.groups & ModelGroups::Plant) != 0 ? effect.algaeRoom.plant : effect.algaeRoom.hardscape;
    site = size * size * AlgaeRoomPerArea;
    return effect;
}

}

double LightCoverage(const VesselShape& shape, const TankLighting& lighting) {
    auto& bar = lighting.GetBarLight();
    auto& lamps = lighting.GetLampList();
    const float brightness = Brightness(bar.colour.Get());
    const bool hasLamps = lighting.Kind() == LightingKind::Lamps;
    return 100.0 * Clamp01(hasLamps ? LampCoverage(shape, lamps, lamps.level.Get() * brightness) : brightness * bar.level.Get());
}

WaterEffect MeasureTank(const VesselShape& shape, const TankLighting& lighting) {
    return {.algaeRoom = {.glass = ShapeMath::Measure(shape), .water = ShapeMath::ScaledSize(shape)},
            .lightPerLitre = LightCoverage(shape, lighting)};
}

WaterEffect MeasureFish(std::string_view key, float size) {
    if (auto design = FishDesignRegistry::Instance()->FindByName(key)) return {.fishMass = design->EstimateBodyVolume(size)};
    if (WalkerRegistry::Instance()->FindByName(key) || SpeciesRegistry::Instance()->FindByName(key))
        return {.fishMass = WalkerRegistry::VolumeForLength(size * BodyThickness)};
    return {};
}

WaterEffect MeasureDecoration(std::string_view key, int variant, float size) {
    if (ModelLibrary::IsBubblesKey(key)) return {.flow = size};
    auto library = ModelLibrary::GetInstance();
    WaterEffect effect;
    if (auto model = FindRigidModel(*library, key, variant)) effect = MeasureRigidModel(*model, size);
    if (auto plant = library->TryGetRiggedDefinition(key)) {
        effect.plantSize = plant->MassFromSize(size);
        effect.algaeRoom = {.plant = size * size * AlgaeRoomPerArea};
    }
    // The first variant decides for all whether they are corals.
    if (auto model = FindRigidModel(*library, key, 0); model && model->IsCoral()) {
        effect.coralSize = model->isSoftCoral ? 0 : size * size;
        effect.coralMagnesiumShare = CoralMagnesiumShare;
    }
    return effect;
}

WaterEffect MeasureModelledWall(std::string_view key, const VesselShape& shape) {
    auto effect = Sterile;
    auto wall = WallModelRegistry::Instance()->TryGet(key);
    if (!wall) return effect;
    AddRates(effect, *wall, Footprint(shape) * WallSurfacePerFootprint);
    effect.algaeRoom.hardscape = Footprint(shape) * AlgaeRoomPerArea;
    return effect;
}

WaterEffect MeasureGround(std::string_view firstMaterial, std::string_view secondMaterial, const VesselShape& shape) {
    auto effect = Sterile;
    effect.algaeRoom.hardscape = Footprint(shape) * AlgaeRoomPerArea;
    auto registry = GroundMaterialRegistry::Instance();
    auto first = registry->TryGet(firstMaterial);
    auto second = registry->TryGet(secondMaterial);
    if (!first || !second) return effect;
    AddRates(effect, *first, Footprint(shape) / 2);
    AddRates(effect, *second, Footprint(shape) / 2);
    return effect;
}

WaterEffect MeasureDressing(const PieceCounts& counts) {
    auto effect = Sterile;
    double hardscapeRoom = 0, plantRoom = 0;
    for (auto [key, count] : counts) {
        auto shape = ShapeRegistry::TryGet(key);
        if (!shape) continue;
        const double volume = double(count) * shape->substance.pieceSize;
        const double surface = count * std::sqrt(double(shape->substance.pieceSize));
        const bool isPlant = shape->inFirstGroup, isCoral = shape->inSecondGroup;
        AddRates(effect, shape->substance, volume);
        (isPlant ? plantRoom : hardscapeRoom) += surface * AlgaeRoomPerArea;
        if (isPlant) effect.plantSize += volume;
        if (isCoral) {
            effect.coralSize += surface;
            effect.coralMagnesiumShare = CoralMagnesiumShare;
        }
    }
    effect.algaeRoom = {.hardscape = hardscapeRoom, .plant = plantRoom};
    return effect;
}

}
