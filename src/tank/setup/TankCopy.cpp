#include "modules/walls/WallBackgroundSet.h"
#include "tank/TankModel.h"
#include "tank/lighting/TankLighting.h"
#include "tank/setup/TankConfig.h"
#include "tank/time/TankEquipment.h"
#include "tank/time/TankEquipmentSnapshot.h"
#include <algorithm>

namespace game {

TankConfig ITank::ExportSnapshot() const {
    return {.link = GetLink(),
            .choice = GetService().Choice(),
            .name = Name().GetText(),
            .shape = GetShape(),
            .valuePair = GetValuePair(),
            .colourValues = GetColourValues(),
            .lighting = GetLighting().Clone(),
            .waterType = GetWaterType(),
            .simulatesWater = GetEquipment().IsRunning(),
            .seeds = ExportSeeds(*this)};
}

Ref<ITank> ITank::Clone(const Ref<IGameState>& owner, bool copyWater) const {
    auto copy = New<TankModel>(owner, ExportSnapshot());
    CopyServiceStates(*this, *copy);
    if (copyWater) copy->GetEquipment().Restore(GetEquipment().ExportSnapshot());
    copy->GetService().NotifyReady();
    return copy;
}

Outcome ITank::CopyWallBackgroundStatesFrom(const ITank& other) {
    const auto sources = other.GetWallBackgrounds().Items().ToArray();
    Outcome firstFailure;
    for (auto& wall : GetWallBackgrounds().Items()) {
        auto source = std::ranges::find(sources, wall->GetMountClass(), [](auto& candidate) { return candidate->GetMountClass(); });
        if (source == sources.end()) continue;
        auto copied = wall->CopyPictureFrom(**source);
        if (firstFailure.Succeeded()) firstFailure = copied;
    }
    return firstFailure;
}

}
