#include "ui/picking/TankRows.h"
#include "api/IGameOptions.h"
#include "api/IStoredAsset.h"
#include "api/IUnitChoices.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/filters/WaterFilter.h"
#include "modules/fish/FishSet.h"
#include "state/collections/WorkshopTanks.h"
#include "tank/TankSet.h"
#include "tank/definition/TankData.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/MeasureText.h"
#include "text/messages/TankMessages.h"
#include "ui/picking/EntryPicture.h"

namespace game {

namespace {

/// How many there are, and how stressed they are on average.
struct Wellbeing {
    int count = 0;
    double stress = 0;

    template <class Record> void Add(const Record& record) {
        ++count;
        stress += record.Stress();
    }
    Text Line(const Message<std::int32_t, Text>& line, ServiceContainer& context) const {
        return line(count, MeasureText(Measure::Share, context).FormatWithUnit(count > 0 ? stress / count : 0), context);
    }
};

void AddStressLines(std::vector<Text>& lines, const ITank& tank) {
    Wellbeing fish, plants, corals;
    int others = 0;
    for (auto& each : tank.GetFish().Items()) fish.Add(*each);
    for (auto& each : tank.GetDecorations().Items()) {
        if (each->Test(ItemKind::Plant)) plants.Add(*each);
        else if (each->Test(ItemKind::Coral)) corals.Add(*each);
        else ++others;
    }
    auto& filters = tank.GetWaterFilters().Items();
    const bool isAnyOn = std::any_of(filters.begin(), filters.end(), [](auto& filter) { return filter->enabled.Get(); });
    auto& filterLine = isAnyOn || filters.IsEmpty() ? FilterLine : IdleFilterLine;
    auto& context = tank.Context();
    lines.insert(lines.end(), {fish.Line(FishStressLine, context), plants.Line(PlantStressLine, context),
                               corals.Line(CoralStressLine, context), LifelessLine(others, context), filterLine(filters.Count(), context)});
}

Text WaterName(const ITank& tank) {
    return LocalizedText::Create(tank.GetWaterType() == WaterType::Salt ? "Kind.SaltWater" : "Kind.FreshWater", tank.Context());
}

Text Details(ITank& tank, const ListScope& scope) {
    const Text lines[] = {TankTexts::Size(tank.GetShape(), tank.GetData(), scope.context),
                          TankTexts::Volume(tank.GetShape(), scope.context), FishLine(tank.GetFish().Items().Count(), scope.context),
                          WaterName(tank)};
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

Ref<GraphicStyle> Picture(ITank& tank, const ListScope& scope) {
    auto previews = scope.context.Find<IPreviewSource>();
    return WholePicture(previews ? previews->PreviewOf(tank)->GetTexture() : nullptr);
}

}

Text TankTexts::Size(const TankShape& shape, const TankData& data, ServiceContainer& context) {
    const auto choice = context.Resolve<IUnitChoices>().Units().length;
    const int precision = data.shape->LengthPrecision(shape.GetEquipmentShape());
    auto shown = [unit = Unit(choice)](float centimetres) { return float(unit.ToDisplay(centimetres)); };
    if (auto box = shape.AsBox())
        return SizeLine(DimensionsText(shown(box->width), shown(box->length), shown(box->height), precision, choice, context), context);
    auto cylinder = shape.AsCylinder().value_or(CylinderDimensions{});
    return SizeLine(DimensionsText(shown(cylinder.diameter), shown(cylinder.height), precision, choice, context), context);
}

Text TankTexts::Volume(const TankShape& shape, ServiceContainer& context) {
    const Unit unit = context.Resolve<IUnitChoices>().Units().volume;
    return VolumeLine(unit.WithNumber(unit.ToDisplay(shape.Litres()), 0, context), context);
}

Text TankTexts::Status(const ITank& tank) {
    const auto origin = tank.GetOrigin();
    if (IsOwn(origin)) return LocalizedText::Create("Tank.OwnStatus", tank.Context());
    if (!IsDownloaded(origin)) return LocalizedText::Create("Tank.ReadyMadeStatus", tank.Context());
    const bool lacksFish = tank.Owner()->GetWorkshopTanks().LacksFish(tank);
    return LocalizedText::Create(lacksFish ? "Tank.WorkshopStatus.LacksFish" : "Tank.WorkshopStatus", tank.Context());
}

Text TankTexts::Summary(const ITank& tank) {
    auto& context = tank.Context();
    std::vector<Text> lines{LocalizedText::Create(tank.GetData().nameKey, context), Size(tank.GetShape(), tank.GetData(), context),
                            Volume(tank.GetShape(), context)};
    if (tank.GetRules().CheckWaterReady() == TankAvailability::Available) AddStressLines(lines, tank);
    else {
        lines.push_back(FishLine(tank.GetFish().Items().Count(), context));
        lines.push_back(DecorationLine(tank.GetDecorations().Items().Count(), context));
    }
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

/// The details fill the rest of the card.
static void KeepNameOnOneLine(const Box& row) {
    auto& name = *row.Object().GetComponent<PickerRowView>()->title;
    auto look = name.GetLook();
    look.horizontalOverflow = engine::HorizontalOverflow::Ellipsis;
    name.SetLook(look);
}

constexpr ListFacts<ITank> TankRows{
    .list = 2,
    .gameFilter = GameListKind::TankChooser,
    .layout = {.rowHeight = 128},
    .cell = {.picture = {104, 104}, .hasDetails = true},
    .name = [](ITank& tank, const ListScope&) { return tank.Name().GetText(); },
    .details = &Details,
    .hint =
        [](ITank& tank, const ListScope& scope) {
            const bool showsWater = tank.GetRules().CanExecuteItemAction() == TankAvailability::Available &&
                                    tank.Owner()->GetOptions().CheckItemActions() == OptionStatus::Allowed;
            return LocalizedText::Create(showsWater ? "Tank.RowHintWithWater" : "Tank.RowHint", scope.context);
        },
    .picture = &Picture,
    .addParts = &KeepNameOnOneLine,
    .observe = [](ITank& tank, const RowObserver& observe) { observe(tank.Name().Changes()); },
    .sort =
        [](std::vector<Ref<ITank>>& tanks, SortCode code, const ListScope& scope) {
            if (code != SortCode::Default) SortTanks(tanks, code, scope.context);   // the default is the player's own order
        },
};

template <bool IsTarget> static constexpr ListFacts<ITank> ListPickedTanks() {
    auto facts = TankRows;
    facts.list = IsTarget ? 20 : 19;
    facts.gameFilter = IsTarget ? GameListKind::TargetTanks : GameListKind::Tanks;
    facts.hint = [](ITank&, const ListScope& scope) {
        return LocalizedText::Create(IsTarget ? "Tank.PickTargetHint" : "Tank.PickHint", scope.context);
    };
    return facts;
}
constexpr ListFacts<ITank> PickedTankRows = ListPickedTanks<false>();
constexpr ListFacts<ITank> TargetTankRows = ListPickedTanks<true>();

}
