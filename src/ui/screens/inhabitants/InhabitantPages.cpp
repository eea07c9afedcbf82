#include "ui/screens/inhabitants/InhabitantPages.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/decorations/DecorationSorting.h"
#include "modules/fish/FishSet.h"
#include "modules/fish/FishSorting.h"
#include "tank/readings/LivingQuantitySource.h"
#include "text/messages/Lines.h"
#include "text/messages/ListText.h"
#include "text/messages/WaterMessages.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/picking/EntryPicture.h"
#include "ui/screens/inhabitants/InhabitantPage.h"
#include "ui/screens/inhabitants/RecordRows.h"
#include "ui/service/UiService.h"
#include "water/life/CalcificationProcess.h"
#include "water/life/GrowthProcess.h"
#include "water/life/MetabolismProcess.h"

namespace game {

namespace {

// Rows

template <class Record> Text NameOf(Record& record, const ListScope&) { return New<NameText<typename Record::Link>>(record.GetLink()); }

template <class Record> std::optional<double> HoursOfRecoveryOf(Record& record, const ListScope& scope) {
    if (!scope.tank) return {};
    return HoursOfRecovery(record.Requirements(), scope.tank->GetEquipment().GetWaterBody());
}

/// Its length and how it is doing, in one line.
template <class Record> Text SizeAndStress(Record& record, const ListScope& scope) {
    std::vector parts{SizeText(record.Size(), scope.context), StressText(record.Stress(), {}, scope.context)};
    if (HoursOfRecoveryOf(record, scope)) parts.push_back(LocalizedText::Create("Water.Recovering", scope.context));
    return New<ListText>(std::move(parts), scope.context, ListText::OfPhrases);
}
/// What has caused its stress, when that will be gone, and what a click does.
template <class Record> Text Hint(Record& record, const ListScope& scope) {
    const std::string_view key = std::same_as<Record, Fish> ? "Inspector.EditFish" : "Inspector.EditDecoration";
    const auto hours = HoursOfRecoveryOf(record, scope);
    return Lines::Create(StressText(record.Stress(), record.Requirements().ParameterKinds(), scope.context),
                         hours ? RecoveryText(*hours, scope.context) : Text(), LocalizedText::Create(key, scope.context));
}
template <class Record> Ref<GraphicStyle> Picture(Record& record, const ListScope&) {
    return EntryPicture(record.GetData(), record.GetChoice().index);
}
template <class Record> void ObserveRecord(Record& record, const RowObserver& observe) { observe(record.size.Observable()); }

constexpr GridLayout RowLayout{.rowHeight = 112, .foldsFilters = true};
constexpr CellParts RowParts{.picture = RecordPictureSize, .hasDetails = true};
constexpr auto AddNeeds = [](const Box& row) { NeedGauges::AddTo(row); };

using QuantityKind::Ammonia, QuantityKind::GeneralHardness, QuantityKind::Light, QuantityKind::Nitrate, QuantityKind::Nitrite,
    QuantityKind::Ph, QuantityKind::Temperature;
constexpr NeedGauges::Kinds FishGauges{Temperature, Ph, Ammonia, Nitrite, Nitrate};
constexpr NeedGauges::Kinds DecorationGauges{Light, Temperature, Ph, GeneralHardness, Nitrate};

template <class Source, class Record> Ref<IQuantitySource> ReadingsFor(const Ref<Record>& record, const Ref<ITank>& tank) {
    return New<Source>(record, tank);
}

template <const auto& Controller, class Record> void OpenNeeds(const Ref<Record>& record, const ListScope& scope) {
    Controller(scope.context.Resolve<UiService>()).OpenChange(Dialogs::All, scope.tank, record, true);
}

void SellFish(const Ref<Fish>& fish, const ListScope& scope) { scope.context.Resolve<UiService>().fish->SellOrAsk(scope.tank, fish); }
void SellDecoration(const Ref<Decoration>& decoration, const ListScope& scope) {
    scope.context.Resolve<UiService>().decorations->Sell(Dialogs::WithoutQuestion, scope.tank, decoration);
}

constexpr RowAction<Fish> FishActionsInRow[]{{Icon::Delete, "Inspector.SellFish", SellFish}};
constexpr RowAction<Decoration> DecorationActionsInRow[]{{Icon::Delete, "Inspector.SellDecoration", SellDecoration}};

constexpr ListFacts<Decoration> DecorationRows(SortedListId list, FilteredList filter) {
    return {.list = list,
            .tankFilter = filter,
            .hasOneOrder = true,
            .layout = RowLayout,
            .cell = RowParts,
            .name = NameOf<Decoration>,
            .details = SizeAndStress<Decoration>,
            .hint = Hint<Decoration>,
            .picture = Picture<Decoration>,
            .addParts = AddNeeds,
            .observe = ObserveRecord<Decoration>,
            .sort = [](auto& decorations, auto code, auto& scope) { SortDecorations(decorations, code, scope.context); },
            .actions = DecorationActionsInRow};
}

template <DecorationClass Class> std::vector<Ref<Decoration>> DecorationsOf(const ITank& tank) {
    std::vector<Ref<Decoration>> found;
    for (auto& each : tank.GetDecorations().Items())
        if (each->GetData().decorationClass == Class) found.push_back(each);
    return found;
}
void ObserveDecorations(ITank& tank, const RowObserver& observe) { observe(tank.GetDecorations().Items().Changes()); }

// Pages

constexpr InhabitantFacts<Fish> FishPage{
    .rows = {.list = 6,
             .tankFilter = FilteredList::TankFish,
             .hasOneOrder = true,
             .layout = RowLayout,
             .cell = RowParts,
             .name = NameOf<Fish>,
             .details = SizeAndStress<Fish>,
             .hint = Hint<Fish>,
             .picture = Picture<Fish>,
             .addParts = AddNeeds,
             .observe = ObserveRecord<Fish>,
             .sort = [](auto& fish, auto code, auto& scope) { SortFish(fish, code, scope.context); },
             .actions = FishActionsInRow},
    .choose = OpenNeeds<Fishes, Fish>,
    .load = [](auto& tank) { return tank.GetFish().Items().ToArray(); },
    .observe = [](auto& tank, auto& observe) { observe(tank.GetFish().Items().Changes()); },
    .noteKey = "Fish.EffectNote",
    .effects =
        [](auto& water, auto& context) {
            auto rates = HourlyMetabolism(water);
            auto perDay = [&](double rate) { return water.PerLitrePerDay(rate); };
            return std::vector{GivenOffText(QuantityKind::CarbonDioxide, perDay(rates.carbonDioxide), context),
                               TakenUpText(QuantityKind::Oxygen, perDay(rates.oxygenTaken), context),
                               GivenOffText(QuantityKind::Ammonia, perDay(rates.ammonia), context),
                               GivenOffText(QuantityKind::Waste, perDay(rates.waste), context)};
        },
    .source = SourceKind::Metabolism,
    .gauges = FishGauges,
    .readings = ReadingsFor<FishQuantitySource, Fish>,
};

constexpr InhabitantFacts<Decoration> PlantPage{
    .rows = DecorationRows(7, FilteredList::TankPlants),
    .choose = OpenNeeds<Decorations, Decoration>,
    .load = DecorationsOf<DecorationClass::Plant>,
    .observe = ObserveDecorations,
    .noteKey = "Decoration.EffectNote",
    .effects =
        [](auto& water, auto& context) {
            auto rates = HourlyGrowth(water);
            auto perDay = [&](double rate) { return water.PerLitrePerDay(rate); };
            return std::vector{TakenUpText(QuantityKind::CarbonDioxide, perDay(rates.carbonDioxideTaken), context),
                               GivenOffText(QuantityKind::Oxygen, perDay(rates.oxygen), context),
                               TakenUpText(QuantityKind::Ammonia, perDay(rates.ammoniaTaken), context),
                               TakenUpText(QuantityKind::Nitrate, perDay(rates.nitrateTaken), context),
                               GivenOffText(QuantityKind::Waste, perDay(rates.waste), context)};
        },
    .source = SourceKind::PlantGrowth,
    .gauges = DecorationGauges,
    .readings = ReadingsFor<DecorationQuantitySource, Decoration>,
};

constexpr InhabitantFacts<Decoration> CoralPage{
    .rows = DecorationRows(10, FilteredList::TankCorals),
    .choose = OpenNeeds<Decorations, Decoration>,
    .load = DecorationsOf<DecorationClass::Coral>,
    .observe = ObserveDecorations,
    .noteKey = "Decoration.EffectNote",
    .effects =
        [](auto& water, auto& context) {
            auto uptake = HourlyCalcification(water);
            auto perDay = [&](double rate) { return water.PerLitrePerDay(rate); };
            return std::vector{TakenUpText(QuantityKind::Calcium, perDay(uptake.calcium), context),
                               TakenUpText(QuantityKind::Magnesium, perDay(uptake.magnesium), context),
                               TakenUpText(QuantityKind::CarbonateHardness, perDay(uptake.carbonate), context)};
        },
    .source = SourceKind::Calcification,
    .gauges = DecorationGauges,
    .readings = ReadingsFor<DecorationQuantitySource, Decoration>,
};

}

Ref<TankPage> InhabitantPages::BuildFish(const Box& at) { return InhabitantPage<Fish>::Build(at, FishPage); }
Ref<TankPage> InhabitantPages::BuildPlants(const Box& at) { return InhabitantPage<Decoration>::Build(at, PlantPage); }
Ref<TankPage> InhabitantPages::BuildCorals(const Box& at) { return InhabitantPage<Decoration>::Build(at, CoralPage); }

std::span<const PageTabs::Row> InhabitantPages::Tabs() {
    static constexpr PageTabs::Row Rows[]{{"Tank.FishTab", "Tank.FishTabHint", BuildFish},
                                          {"Tank.PlantsTab", "Tank.PlantsTabHint", BuildPlants},
                                          {"Tank.CoralsTab", "Tank.CoralsTabHint", BuildCorals}};
    return Rows;
}

}
