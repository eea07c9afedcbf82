/*
 * Fills the tables that tell the setup screen how fish and decorations differ, and judges how
 * water suits a record. The table functions are lambdas without captures, so they fit the plain
 * function pointers of SetupFacts and get what they need as arguments. JudgeNeeds compares the
 * water with the needs of a record that isn't in it yet, while JudgeStress reads the stress level
 * that a resident's tracker already holds. Both return a text and a level, so that the screen can
 * show either in the same way.
 */
#include "ui/screens/setup/SetupFacts.h"
#include "records/catalogue/NameText.h"
#include "records/living/WaterEffectTexts.h"
#include "tank/readings/LivingQuantitySource.h"
#include "text/measures/SizeText.h"
#include "text/messages/Lines.h"
#include "text/messages/RecordMessages.h"
#include "water/life/StressAccumulator.h"
#include "water/parameters/ParameterStatus.h"

namespace game {
namespace {

using enum QuantityKind;

// The order is that on the screen, which fills its two columns in turns: Ph left, Temperature
// right, CarbonateHardness left. These 14 kinds are as many as the screen's MaxGauges; a fifteenth
// would get no gauge.
constexpr QuantityKind FishGauges[]{Ph,      Temperature, CarbonateHardness, GeneralHardness, Salinity,  Ammonia,    Nitrite,
                                    Nitrate, Oxygen,      CarbonDioxide,     Calcium,         Magnesium, Chloramine, Chlorine};
constexpr QuantityKind PlantGauges[]{Ph,
                                     Temperature,
                                     CarbonateHardness,
                                     GeneralHardness,
                                     Salinity,
                                     Ammonia,
                                     Nitrate,
                                     CarbonDioxideSufficiency,
                                     AmmoniaSufficiency,
                                     NitrateSufficiency,
                                     Light,
                                     Calcium,
                                     Magnesium};
constexpr QuantityKind CoralGauges[]{Calcium, Magnesium, MineralSufficiency, Ph, CarbonateHardness, GeneralHardness, Salinity, Light};

template <class Record> Text NameOf(const Record& record) { return New<NameText<typename Record::Link>>(record.GetLink()); }

}

// What both screens show

constexpr SetupFacts<Fish> FishSetupFacts{
    .detailsTab = "Fish.DetailsTab",
    .detailsHint = "Fish.DetailsTabHint",
    .needsTab = "Fish.NeedsTab",
    .needsHint = "Fish.NeedsTabHint",
    .title = [](const Fish& fish, bool isNew,
                ServiceContainer& context) { return FishChoiceTitle(NameOf(fish), isNew, fish.GetData().IsBred(), context); },
    .subtitle = [](const Fish& fish, ServiceContainer& context) { return LocalizedText::Create(fish.GetData().titleKey, context); },
    .length = [](const Fish& fish, const ITank& tank) -> Text {
        const auto range = fish.SizeRange(tank.Shape());
        // Without a span there is no length to tell. The lambda needs its declared return type, as
        // none can be deduced from empty braces.
        if (!range.hasSpan) return {};
        auto& context = tank.Context();
        return LocalizedText::Create("Fish.SpeciesLength", context, TextParam::FromText(SizeText(range.minimum, context)),
                                     TextParam::FromText(SizeText(range.maximum, context)));
    },
    .effects =
        [](const Fish& fish, ServiceContainer& context) {
            return AppetiteText(fish.GetData().softAlgaeAppetite, fish.GetData().corallineAppetite, context);
        },
    .countInTank = [](const ITank& tank, const Fish& fish) { return tank.GetService().CountFishByName(*fish.GetLink()); },
    .gauges = [](const Fish&) { return std::span<const QuantityKind>(FishGauges); },
    .readings = [](const Ref<Fish>& fish, const Ref<ITank>& tank) -> Ref<IQuantitySource> { return New<FishQuantitySource>(fish, tank); },
    .newSize = EditedValue::NewFishLength,
    .otherSize = EditedValue::FishLength,
};

// The extern declaration in the header gives this table external linkage in spite of constexpr, so
// that other files can reach it through SetupFactsOf.
constexpr SetupFacts<Decoration> DecorationSetupFacts{
    .detailsTab = "Decoration.DetailsTab",
    .detailsHint = "Decoration.DetailsTabHint",
    .needsTab = "Decoration.NeedsTab",
    .needsHint = "Decoration.NeedsTabHint",
    .title = [](const Decoration& item, bool isNew,
                ServiceContainer& context) { return (isNew ? NewDecorationTitle : ExchangeDecorationTitle)(NameOf(item), context); },
    .subtitle = [](const Decoration&, ServiceContainer&) { return Text(); },
    .length = [](const Decoration&, const ITank&) { return Text(); },
    .effects = [](const Decoration& item, ServiceContainer& context) { return WaterEffectsText(item.GetData().effectGrades, context); },
    .countInTank = [](const ITank& tank, const Decoration& item) { return tank.GetService().CountDecorationsByName(*item.GetLink()); },
    .gauges =
        [](const Decoration& item) {
            // Anything but a plant gets the coral gauges, and so would a new class until it has a
            // list of its own.
            const bool isPlant = item.GetData().decorationClass == DecorationClass::Plant;
            return isPlant ? std::span<const QuantityKind>(PlantGauges) : std::span<const QuantityKind>(CoralGauges);
        },
    .readings = [](const Ref<Decoration>& item, const Ref<ITank>& tank) -> Ref<IQuantitySource> {
        // The declared return type turns the new source into the interface; without it, the lambda
        // wouldn't fit the function pointer.
        return New<DecorationQuantitySource>(item, tank);
    },
    .newSize = EditedValue::NewDecorationSize,
    .otherSize = EditedValue::DecorationSize,
    .stepped = [](ITally& tally, const Decoration& item) { tally.OnDecorationGroupMade(&item); },
};

WaterVerdict JudgeNeeds(const RequirementTracker& needs, const WaterBody& water, ServiceContainer& context) {
    constexpr double WholeToleratedRange = 1;
    // Gives FactorSet the ranges that belong to a preset of this water, from the preset's number.
    auto usual = [&](ParameterKind kind, int preset) { return RangesOf(water, kind, WaterPreset(preset)); };
    std::vector<Text> unmet;
    float level = 0;
    for (auto& need : needs.FactorSet(usual)) {
        auto status = AssessAgainst(need.kind, water.Value(need.kind), {need.preferred, need.tolerated}, WholeToleratedRange, context);
        // A need that is within range, or about which there is nothing to report, adds neither a
        // label nor to the level.
        if (!status.HasMessage() || !status.IsOutOfRange()) continue;
        unmet.push_back(status.label);
        level += status.severity;
    }
    return {UnmetNeedsText(unmet, context), Clamp01(level)};
}

// Takes the level from the tracker instead of assessing each parameter as JudgeNeeds does. The
// water matters here only for the time of recovery.
WaterVerdict JudgeStress(const RequirementTracker& needs, const WaterBody& water, ServiceContainer& context) {
    const auto stress = StressText(needs.Level(), needs.ParameterKinds(), context);
    const auto hours = HoursOfRecovery(needs, water);
    // The line about recovery is added if there is an estimate, even one of 0 hours; otherwise the
    // stress stands alone.
    return {hours ? Lines::Create(stress, RecoveryText(*hours, context)) : stress, needs.Level()};
}

}
