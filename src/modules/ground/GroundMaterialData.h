#pragma once
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLink.h"
#include "records/living/WaterEffectGrades.h"

namespace game {

/// A sand, gravel or soil that grounds are made of.
struct GroundMaterialData : CatalogueData {
    WaterEffectGrades effectGrades;
};

using GroundMaterialLink = ModuleLink<GroundMaterialData>;

}
