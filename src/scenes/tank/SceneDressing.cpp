#include "scenes/tank/SceneDressing.h"
#include "scenes/catalogue/entries/FurnishingEntries.h"
#include "scenes/measures/WaterMeasures.h"
#include "scenes/tank/TankContent.h"
#include "world/hosts/DressingCounts.h"
#include "world/hosts/SceneHost.h"

namespace game {

SceneDressing& SceneDressing::Of(const Dressing& dressing) { return dynamic_cast<SceneDressing&>(dressing.GetService()); }

// TODO(editing): the host's ApplyBrushAtPointer, ApplyAltBrushAtPointer and ResetBrushWork. Until then the three tools refuse.
DressingStatus SceneDressing::CheckPlant() const { return DressingStatus::CannotStrew; }
DressingStatus SceneDressing::Plant() { return CheckPlant(); }
DressingStatus SceneDressing::CheckClear() const { return DressingStatus::CannotChange; }
DressingStatus SceneDressing::Clear() { return CheckClear(); }
DressingStatus SceneDressing::ClearAll() { return CheckClear(); }

bool SceneDressing::HasAny() const {
    auto host = GetHost();
    return host && DressingCounts::HasPlacedContent(*host);
}

void SceneDressing::OnDataChanged(const DressingData&, const DressingData& data) {
    if (auto host = GetHost()) host->Brush().settings = dynamic_cast<const ScatterShapeEntry&>(data).shape;
}

WaterEffect SceneDressing::ComputeWaterEffect() const {
    auto tank = GetTank();
    return tank ? MeasureDressing(tank->GetScatterCounts()) : WaterEffect();
}

}
