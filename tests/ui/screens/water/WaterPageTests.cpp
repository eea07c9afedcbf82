#include "support/ControllerTest.h"
#include "tank/readings/ParameterSets.h"
#include "text/measures/ValueText.h"
#include "ui/screens/water/ParameterSeries.h"
#include "ui/screens/water/TankWaterReadout.h"
#include "ui/screens/water/WaterChartPanel.h"
#include "ui/screens/water/WaterGuidePanel.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/SourceTable.h"

namespace game {
namespace {

using namespace engine;
using enum ParameterKind;
using testing::HasSubstr;
using testing::IsEmpty;

struct ChosenUnits final : IUnitChoices {
    UnitChoices units;
    UnitChoices Units() const override { return units; }
};

struct WaterPageTest : ControllerTest {
    WaterPageTest() {
        services.Register<IUnitChoices>(units);
        canvasObject->AddComponent<ContextBehaviour>()->SetContext(services);
    }

    TankWaterModel& Water() const { return tank->GetEquipment().GetWaterBody(); }
    void Set(ParameterKind kind, double value) {
        Water().Parameter(kind).SetValue(value);
        tank->GetEquipment().PublishChange({});
        Run();
    }
    /// As large as the details of a tank.
    template <class Page> Ref<Page> AddPage() { return Page::AddTo(DialogPanel(AddScreen(), {.width = 1500, .height = 800})); }
    std::string Shown(ParameterKind kind, int precision) {
        const ValueText text(QuantityKindMap::ToQuantity(kind).value(), services);
        return text.FormatWithUnit(Water().Value(kind), {.precision = precision})->GetString();
    }
    static const Ref<ValueKindGauge>& GaugeOf(const TankWaterReadout& readout, ParameterKind kind) {
        return *std::ranges::find(readout.gauges, QuantityKindMap::ToQuantity(kind).value(), [](auto& gauge) { return gauge->GetKind(); });
    }

    Ref<ChosenUnits> units = New<ChosenUnits>();
};

TEST_F(WaterPageTest, EveryPageFitsASmallWindowAndALongLanguage) {
    for (auto kind : {Nitrate, Ammonia, Temperature, Oxygen}) Water().Parameter(kind).SetValue(0.5);
    auto check = [&](const Ref<WaterPage>& page, const char* name) {
        page->Follow(tank);
        EXPECT_THAT(FindFaults(), IsEmpty()) << name;
        Object::Destroy(&page->GetTransform().Parent()->Parent()->GetGameObject());
    };
    check(AddPage<TankWaterReadout>(), "readout");
    check(AddPage<WaterChartPanel>(), "charts");
    check(AddPage<WaterGuidePanel>(), "guide");
    auto guide = AddPage<WaterGuidePanel>();
    guide->Select(SourceKind::PlantGrowth);
    check(guide, "guide of the plants");
}

TEST_F(WaterPageTest, AllPagesSayWhatTheWaterIsInEveryUnit) {
    auto readout = AddPage<TankWaterReadout>();
    auto charts = AddPage<WaterChartPanel>();
    auto guide = AddPage<WaterGuidePanel>();
    for (auto& page : std::initializer_list<Ref<WaterPage>>{readout, charts, guide}) page->Follow(tank);
    guide->Select(Temperature);
    tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    EXPECT_FALSE(Influences::TotalOf(Light, Water(), services)) << "what changes it isn't recorded";

    const UnitChoices systems[]{
        {},
        {.temperature = TemperatureUnit::Fahrenheit, .salinity = SalinityUnit::PartsPerThousand},
        {.temperature = TemperatureUnit::Kelvin,
         .carbonateHardness = HardnessUnit::Degrees,
         .generalHardness = HardnessUnit::MilligramsPerLitre,
         .concentration = ConcentrationUnit::MilligramsPerLitre},
    };
    for (auto& system : systems) {
        units->units = system;
        Set(Temperature, 24.5);
        for (auto kind : ParameterKinds::ListedWithoutNone()) {
            auto& gauge = GaugeOf(*readout, kind);
            const ValueText text(gauge->GetKind(), services);
            EXPECT_EQ(gauge->value->GetText(), text.FormatNumber(float(Water().Value(kind)), {.precision = 1})->GetString());
        }
        for (std::size_t i = 0; auto kind : ParameterSets::GetFixedSet(ParameterSetKind::General))
            EXPECT_EQ(charts->charts[i++]->value->GetText(), Shown(kind, 1));
        EXPECT_TRUE(IsShown("Temperature: " + Shown(Temperature, 2)));

        // the sources' changes add up to the whole one
        double total = 0;
        for (auto& source : Influences::SourcesOf(Temperature, Water(), services)) total += source->change;
        const ValueText text(QuantityKind::Temperature, services);
        auto change = text.FormatWithUnit(total, {.precision = 2, .isChange = true, .isSigned = true})->GetString();
        EXPECT_TRUE(IsShown(change + " a day"));
        EXPECT_THAT(charts->charts[0]->GetHoverText()->GetString(), HasSubstr("Change: " + change));
    }
}

TEST_F(WaterPageTest, TheReadoutNamesWhatIsWrongUntilItIsWell) {
    auto readout = AddPage<TankWaterReadout>();
    readout->Follow(tank);
    auto angle = [&] { return std::remainder(readout->needle->needle->GetTransform().LocalRotation().EulerAngles().z, 360.0f); };
    Set(Nitrate, 8);
    const auto before = angle();
    EXPECT_FALSE(IsShown("Nitrate:"));

    Set(Nitrate, 300);
    EXPECT_EQ(readout->notices[0]->GetText(), "Nitrate: far too high");
    EXPECT_LT(angle(), before) << "the needle has turned to the right";
    EXPECT_TRUE(GaugeOf(*readout, Nitrate)->marker->IsActiveSelf());

    std::optional<ParameterKind> chosen;
    readout->chosen = [&](ParameterKind kind) { chosen = kind; };
    Click(GaugeOf(*readout, Nitrate)->GetGameObject());
    EXPECT_EQ(chosen, Nitrate);

    auto other = AddTank();
    other->GetEquipment().GetWaterBody().Parameter(Nitrate).SetValue(8);
    readout->Follow(other);
    EXPECT_FALSE(IsShown("Nitrate:"));
    EXPECT_FALSE(GaugeOf(*readout, Nitrate)->marker->IsActiveSelf());
    const auto text = GaugeOf(*readout, Nitrate)->value->GetText();
    Set(Nitrate, 400);
    EXPECT_EQ(GaugeOf(*readout, Nitrate)->value->GetText(), text) << "the former tank is no longer shown";
}

TEST_F(WaterPageTest, ChartsFollowTheChosenValuesAndPeriod) {
    auto panel = AddPage<WaterChartPanel>();
    for (int hour = 0; hour < 48; ++hour) Water().Advance(3600);
    panel->Follow(tank);
    auto pointsOf = [&](std::size_t chart) { return panel->charts[chart]->chart->GetContent().points.size(); };
    const auto month = pointsOf(0);
    EXPECT_GE(month, 48u);

    panel->periodChoice->dropdown->SetValue(3);
    EXPECT_EQ(panel->SelectedPeriod(), PeriodKind::OneDay);
    const auto day = pointsOf(0);
    EXPECT_NEAR(double(day), 25, 2);
    tank->GetEquipment().PublishChange({});
    Run();
    EXPECT_EQ(pointsOf(0), day) << "a second refresh draws the same";
    panel->periodChoice->dropdown->SetValue(0);
    EXPECT_EQ(pointsOf(0), month);

    panel->Select(ParameterSetKind::Coralline, PeriodKind::TenDays);
    for (std::size_t i = 0; i < panel->charts.size(); ++i) EXPECT_EQ(panel->charts[i]->GetGameObject().IsActiveSelf(), i < 3) << i;
    panel->Follow(AddTank());
    EXPECT_EQ(pointsOf(0), 2u) << "a new tank has no history";
}

TEST_F(WaterPageTest, TheScaleOfEachChartHasTwoEndsAndHoldsItsValue) {
    for (auto kind : ParameterKinds::ListedWithoutNone()) {
        const ValueText text(QuantityKindMap::ToQuantity(kind).value(), services);
        auto seriesOf = [&] { return ParameterSeries::Of(Water(), kind, text); };
        auto axisOf = [](const ParameterSeries& series) { return series.AxisOf(series.PointsOf(PeriodKind::OneDay)); };
        auto shown = [&](double end) { return text.FormatNumber(end, {.precision = 1, .isConverted = true})->GetString(); };
        const auto usual = axisOf(seriesOf());
        EXPECT_NE(shown(usual.minimum), shown(usual.maximum)) << int(kind);

        auto& parameter = Water().Parameter(kind);
        parameter.SetValue(std::min(parameter.Limits().maximum, 1e6));
        const auto series = seriesOf();
        EXPECT_GE(axisOf(series).maximum, series.current) << int(kind);
    }
}

TEST_F(WaterPageTest, TheGuideLeadsFromAValueToItsSourcesAndBack) {
    auto guide = AddPage<WaterGuidePanel>();
    guide->Follow(tank);
    EXPECT_EQ(guide->Selected(), QuantityKey(SourceKind::Algae)) << "the first value by name is listed under its process";
    EXPECT_TRUE(IsShown("once an hour has passed"));
    EXPECT_FALSE(IsShown("mg/L"));
    tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    Run(2);
    EXPECT_FALSE(IsShown("once an hour has passed"));

    auto clickRow = [&](std::string_view name) {
        Run(2);
        for (auto& cell : canvasObject->GetComponentsInChildren<InfluenceCell>())
            if (cell->title->GetText() == name) return Click(cell->GetGameObject());
        ADD_FAILURE() << "There is no row “" << name << "”.";
    };
    guide->Select(Ammonia);
    clickRow("Decaying waste");
    EXPECT_EQ(guide->Selected(), QuantityKey(SourceKind::WasteConversion));
    clickRow("Ammonia");
    EXPECT_EQ(guide->Selected(), QuantityKey(Ammonia));

    auto list = canvasObject->GetComponentsInChildren<InfluenceList>().at(0);
    auto isSorted = [&](auto compare) { return std::ranges::is_sorted(list->Items(), compare, [](auto& item) { return item->change; }); };
    services.Resolve<ListSettings>().SetSortCode(22, SortColumns::Make(SortColumn::Effect, SortDirection::Ascending));
    EXPECT_TRUE(isSorted(std::less()));
    services.Resolve<ListSettings>().SetSortCode(22, SortColumns::Make(SortColumn::Effect, SortDirection::Descending));
    EXPECT_TRUE(isSorted(std::greater()));
    EXPECT_EQ(list->Items().size(), SourceTable::SourcesChanging(Ammonia).size());
}

}
}
