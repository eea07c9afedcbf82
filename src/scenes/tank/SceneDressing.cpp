/*
 * Turns requests to strew or clear dressing into brush strokes on the tank's host. Each action
 * runs its check first, and a refusal is returned without touching the host. Nothing is stored
 * here: the kind to paint goes straight into the host's brush, and without a host both checks
 * refuse.
 */
#include "scenes/tank/SceneDressing.h"
#include "editing/HostPainter.h"
#include "scenes/catalogue/entries/FurnishingEntries.h"
#include "scenes/measures/WaterMeasures.h"
#include "scenes/tank/SceneTank.h"
#include "world/hosts/DressingCounts.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"

namespace game {

SceneDressing& SceneDressing::Of(const Dressing& dressing) { return dynamic_cast<SceneDressing&>(dressing.GetService()); }

// Asks `CheckClear` first, which also proves that there is a host whose contents can be asked. Any
// refusal becomes `CannotStrew`, even where `CheckClear` itself says `CannotChange`.
DressingStatus SceneDressing::CheckPlant() const {
    auto canStrew = CheckClear() == DressingStatus::Done && GetHost()->Contents().CanAddDressing();
    return canStrew ? DressingStatus::Done : DressingStatus::CannotStrew;
}

DressingStatus SceneDressing::Plant() {
    const auto status = CheckPlant();
    if (status == DressingStatus::Done) HostPainter(*GetHost()).ApplyBrushAtPointer();
    return status;
}

DressingStatus SceneDressing::CheckClear() const {
    auto host = GetHost();
    return host && host->AllPartsReady() && host->GetBrush().settings ? DressingStatus::Done : DressingStatus::CannotChange;
}

DressingStatus SceneDressing::Clear() {
    const auto status = CheckClear();
    if (status == DressingStatus::Done) HostPainter(*GetHost()).ApplyAltBrushAtPointer();
    return status;
}

DressingStatus SceneDressing::ClearAll() {
    const auto status = CheckClear();
    if (status == DressingStatus::Done) HostPainter(*GetHost()).ResetBrushWork();
    return status;
}

bool SceneDressing::HasAny() const {
    auto host = GetHost();
    return host && DressingCounts::HasPlacedContent(*host);
}

// The cast throws `std::bad_cast` for data that is no scatter shape, but it is only reached while
// there is a host.
void SceneDressing::OnDataChanged(const DressingData&, const DressingData& data) {
    if (auto host = GetHost()) host->GetBrush().settings = dynamic_cast<const ScatterShapeEntry&>(data).shape;
}

WaterEffect SceneDressing::ComputeWaterEffect() const {
    auto tank = GetTank();
    return tank ? MeasureDressing(tank->ScatterCounts()) : WaterEffect();
}

}
