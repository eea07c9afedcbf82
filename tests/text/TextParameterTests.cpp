#include "support/TextChecker.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/QuantityDisplay.h"
#include "text/measures/QuantityText.h"
#include "text/measures/ValueText.h"
#include "text/messages/TreatmentTexts.h"

using namespace game;

namespace {

struct FakeWater final : IWaterDetails {
    double Value(ParameterKind) const override { return 7; }
    double Equilibrium(ParameterKind) const override { return 8; }
    double BacteriaCapacity(ParameterKind) const override { return 100; }
    std::array<double, 5> BacteriaRoomShares(ParameterKind) const override { return {0.1, 0.2, 0.3, 0.4, 0}; }
    std::array<double, 4> FlowShares() const override { return {0.1, 0.2, 0.3, 0.4}; }
    std::array<double, 4> TanninShares() const override { return {0.1, 0.2, 0.3, 0.4}; }
    double TanninSupply() const override { return 0.5; }
};

TEST(TextParameters, AreShownForQuantities) {
    TextChecker checker;
    for (int i = 0; i <= QuantityKindCount; ++i) {
        auto kind = QuantityKind(i);
        ValueText text(kind, checker);
        for (bool isLong : {false, true}) checker.Check(text.Build(5, {}, isLong));
        checker.Check(text.Build({}));
        checker.Check(text.FormatWithUnit(5));
        for (auto& range : {DoubleRange(1, 2), DoubleRange::None}) {
            checker.Check(text.FormatPreferredRange(range, 1));
            checker.Check(text.FormatToleratedRange(range, 1));
        }
        checker.Check(QuantityText::DescriptionText(kind, checker));
        checker.Check(QuantityText::TooHighKey(kind));
        checker.Check(QuantityText::TooLowKey(kind));
        checker.Check(QuantityText::DetailsText(kind, checker, FakeWater()));
    }
}

template <class U>
void CheckUnits(
    TextChecker& checker, int count, Unit (*make)(U) = [](U unit) { return Unit(unit); }) {
    for (int i = 0; i < count; ++i) {
        for (auto form : {UnitForm::Symbol, UnitForm::Word}) checker.Check(make(U(i)).Name(1, form, checker));
    }
}

TEST(TextParameters, EveryUnitHasBothNames) {
    TextChecker checker;
    CheckUnits<VolumeUnit>(checker, 3);
    CheckUnits<VolumeUnit>(checker, 3, Unit::Flow);
    CheckUnits<LengthUnit>(checker, 2);
    CheckUnits<TemperatureUnit>(checker, 3);
    CheckUnits<HardnessUnit>(checker, 3, Unit::CarbonateHardness);
    CheckUnits<HardnessUnit>(checker, 3, Unit::GeneralHardness);
    CheckUnits<SalinityUnit>(checker, 5);
    CheckUnits<ConcentrationUnit>(checker, 2);
    CheckUnits<LightUnit>(checker, 6);
    CheckUnits<TimeUnit>(checker, 2);
}

TEST(TextParameters, AreShownForMeasuresAndTreatments) {
    TextChecker checker;
    for (auto& message : {CarbonDioxideFeederLevel, AirPumpLevel, HeaterLevel, ChillerLevel, ThermostatLevel, HeaterSetpoint,
                          ChillerSetpoint, ThermostatSetpoint, TankTemperature}) {
        for (bool showsNumber : {false, true}) checker.Check(message(showsNumber, 5, 1, Unit::Watts, checker));
    }
    for (auto& text : {DaysText(3, checker), HoursText(3, checker), FrameRateText(60, checker), PercentText(0.5, checker),
                       NumberText(5, 1, checker), DimensionsText(1, 2, 3, 1, LengthUnit::Inches, checker), VolumeLimitText(100, checker),
                       FishLengthCaption(checker), DecorationSizeCaption(checker)}) {
        checker.Check(text);
    }
    for (auto miss : {RangeMiss::SlightlyHigh, RangeMiss::SlightlyLow, RangeMiss::FarHigh, RangeMiss::FarLow}) {
        for (bool hasRange : {false, true}) checker.Check(RangeMissText(miss, ParameterKind::Ph, true, hasRange, checker));
    }
    for (auto kind = TreatmentKind::Ammonia; kind < TreatmentKind::Empty; kind = TreatmentKind(int(kind) + 1)) {
        QuantityDisplay display(kind, checker);
        checker.Check(display.LabelledText(1));
        checker.Check(TreatmentTexts::WithAmount(kind, {}, checker));
        for (bool isLong : {false, true}) {
            checker.Check(display.AmountCaption(isLong));
            checker.Check(display.HoursCaption(isLong));
        }
    }
}

}
