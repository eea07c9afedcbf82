/*
 * Decides whether a catalogue entry passes a filter by comparing its needs with the current tank's
 * water. Kinds other than the two about needs go straight to the entry.
 */
#include "modules/NeedsFilter.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "water/parameters/ParameterStatus.h"

namespace game {

static bool IsUnmet(const RequirementEntry& need, WaterPreset preset, const WaterBody& water, ServiceContainer& context) {
    constexpr double wholeToleratedRange = 1;
    // Ranges that the need leaves open are filled in from the water and the preset.
    auto resolved = need.ResolveWith([&](ParameterKind kind) { return RangesOf(water, kind, preset); });
    ParameterRanges ranges{resolved.preferred, resolved.tolerated};
    return AssessAgainst(need.kind, water.Value(need.kind), ranges, wholeToleratedRange, context).IsOutOfRange();
}

bool TestWithNeeds(const LivingData& entry, WaterPreset preset, ItemKind kind, ServiceContainer& context) {
    if (kind != ItemKind::NeedsUnmet && kind != ItemKind::NeedsMet) return entry.Test(kind);
    auto game = context.Resolve<IGameStateService>().CurrentGameState();
    auto water = game ? game->CurrentWater() : nullptr;
    if (!water) return true;
    bool anyUnmet = std::any_of(entry.needs.begin(), entry.needs.end(), [&](auto& need) { return IsUnmet(need, preset, *water, context); });
    // An entry without needs has anyUnmet false, so it passes NeedsMet and fails NeedsUnmet.
    return anyUnmet == (kind == ItemKind::NeedsUnmet);
}

}
