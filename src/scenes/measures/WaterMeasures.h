#pragma once
#include "base/Map.h"
#include "records/living/WaterEffect.h"

namespace game {

class TankLighting;
class VesselShape;

// What the things in a tank do to its water: each record's service returns one of these from `ComputeWaterEffect`.
// They read the scene's registries, but no object in the scene. A key that its registry doesn't know has no effect.

/// The number of pieces of each dressing in a tank, by the dressing's key.
using PieceCounts = Map<std::string, std::int32_t>;

WaterEffect MeasureTank(const VesselShape& shape, const TankLighting& lighting);
/// `size` is the creature's length in centimetres.
WaterEffect MeasureFish(std::string_view key, float size);
WaterEffect MeasureDecoration(std::string_view key, int variant, float size);
WaterEffect MeasureModelledWall(std::string_view key, const VesselShape& shape);
WaterEffect MeasureGround(std::string_view firstMaterial, std::string_view secondMaterial, const VesselShape& shape);
WaterEffect MeasureDressing(const PieceCounts& counts);

/// Returns how brightly the tank is lit, from 0 to 100.
double LightCoverage(const VesselShape& shape, const TankLighting& lighting);

}
