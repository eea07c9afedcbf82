#include "ui/views/TankTrouble.h"
#include "base/OneOf.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/messages/Message.h"
#include "ui/views/DeviceRows.h"
#include "water/life/StressAccumulator.h"
#include "water/parameters/ParameterKinds.h"

namespace game {

namespace {

using TroubleKind = TankTrouble::Kind;

/// How the fish, the corals or the plants are doing.
struct Wellness {
    const WaterBody& water;
    int suffering = 0, uneasy = 0, recovering = 0;
    std::array<double, ParameterKindCount> blame{};   ///< the hourly stress that each value brings

    void Add(const RequirementTracker& needs) {
        const float stress = needs.Level();
        if (stress <= 0) return;
        const bool isBad = stress > StressAccumulator::LowStressThreshold;
        if (needs.ParameterKinds().empty()) {
            recovering += isBad;
            return;
        }
        ++(isBad ? suffering : uneasy);
        auto& unmet = needs.ParameterKinds();
        for (auto kind : unmet) blame[std::size_t(kind)] += 1e-6;   // also if the water has changed since
        for (auto& need : NeedsIn(water, needs))
            if (std::ranges::count(unmet, need.kind) > 0)
                blame[std::size_t(need.kind)] += std::max(0.0, need.Evaluate(water.Value(need.kind)));
    }
    ParameterKind Cause() const {
        const auto worst = ParameterKind(std::ranges::max_element(blame) - blame.begin());
        // plants lack ammonia only where nitrate is missing, too, which takes its place and doesn't poison the fish
        return worst == ParameterKind::AmmoniaSufficiency ? ParameterKind::NitrateSufficiency : worst;
    }
};

/// Whether the cause is more than an inhabitant can bear, rather than less.
bool IsTooMuch(const ITank& tank, ParameterKind cause) {
    const WaterBody& water = tank.GetEquipment().GetWaterBody();
    auto isAbove = [&](const RequirementTracker& needs) {
        if (std::ranges::count(needs.ParameterKinds(), cause) == 0) return false;
        return std::ranges::any_of(NeedsIn(water, needs),
                                   [&](auto& need) { return need.kind == cause && need.tolerated.IsAbove(water.Value(cause)); });
    };
    auto isAboveFor = [&](auto& record) { return isAbove(record->Requirements()); };
    return std::ranges::any_of(tank.GetFish().Items(), isAboveFor) || std::ranges::any_of(tank.GetDecorations().Items(), isAboveFor);
}

}

TankTrouble TankTrouble::WorstOf(const ITank& tank) {
    const WaterBody& water = tank.GetEquipment().GetWaterBody();
    Wellness fish{water}, corals{water}, plants{water};
    for (auto& each : tank.GetFish().Items()) fish.Add(each->Requirements());
    for (auto& each : tank.GetDecorations().Items())
        (each->GetData().decorationClass == DecorationClass::Coral ? corals : plants).Add(each->Requirements());

    const std::tuple<TroubleKind, int, const Wellness*> inOrder[] = {
        {TroubleKind::FishSuffer, fish.suffering, &fish},       {TroubleKind::CoralsSuffer, corals.suffering, &corals},
        {TroubleKind::PlantsSuffer, plants.suffering, &plants}, {TroubleKind::FishUneasy, fish.uneasy, &fish},
        {TroubleKind::CoralsUneasy, corals.uneasy, &corals},    {TroubleKind::PlantsUneasy, plants.uneasy, &plants},
    };
    for (auto& [kind, count, who] : inOrder) {
        if (count == 0) continue;
        const auto cause = who->Cause();
        const bool isFiltered = IsOneOf(cause, {ParameterKind::Ammonia, ParameterKind::Nitrite});
        return {kind, count, cause, isFiltered && HasFilterThatNeedsCare(tank)};
    }
    if (HasFilterThatNeedsCare(tank)) return {.kind = Kind::FilterCare};
    if (fish.recovering > 0) return {.kind = Kind::Recovery, .count = fish.recovering};
    return {};
}

Text TankTrouble::Describe(const ITank& tank) const {
    static constexpr std::string_view Keys[] = {"",
                                                "Trouble.FishRecover",
                                                "Trouble.FilterCare",
                                                "Trouble.PlantsUneasy",
                                                "Trouble.CoralsUneasy",
                                                "Trouble.FishUneasy",
                                                "Trouble.PlantsSuffer",
                                                "Trouble.CoralsSuffer",
                                                "Trouble.FishSuffer"};
    auto& context = tank.Context();
    const auto key = Keys[std::size_t(kind)];
    if (!ComesFromWater()) return LocalizedText::Create(key, context, TextParam::FromInt(count));
    const auto label = IsTooMuch(tank, cause) ? ParameterKinds::HighLabel(cause, context) : ParameterKinds::LowLabel(cause, context);
    const auto sentence = LocalizedText::Create(key, context, TextParam::FromInt(count), TextParam::FromText(label));
    return hasDirtyFilter ? LocalizedText::Create("Trouble.AndFilterCare", context, TextParam::FromText(sentence)) : sentence;
}

}
