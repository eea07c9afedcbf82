/*
 * Builds the texts for quantities, units, measures and treatments, and checks the English text
 * file for malformed or repeated rows. One TextWalk per test serves as the source of texts for the
 * functions under test and also receives their results through Look. The loops run over
 * enumerations by number, so their bounds decide what is covered.
 */
#include "support/TextWalk.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/QuantityDisplay.h"
#include "text/measures/QuantityText.h"
#include "text/measures/ValueText.h"

using namespace game;

namespace {

// Gives the details text fixed figures to work with. The shares differ from each other and add up
// to 1, and the last bacteria room is empty.
struct Water final : IWaterDetails {
    double Value(ParameterKind) const override { return 7; }
    double Equilibrium(ParameterKind) const override { return 8; }
    double BacteriaCapacity(ParameterKind) const override { return 100; }
    std::array<double, 5> BacteriaRoomShares(ParameterKind) const override { return {0.1, 0.2, 0.3, 0.4, 0}; }
    std::array<double, 4> FlowShares() const override { return {0.1, 0.2, 0.3, 0.4}; }
    std::array<double, 4> TanninShares() const override { return {0.1, 0.2, 0.3, 0.4}; }
    double TanninSupply() const override { return 0.5; }
};

TEST(Catalogue, KnowsWhatIsSaidOfQuantities) {
    TextWalk walk;
    // The bound is inclusive, so the value just past the last counted kind has to yield texts too.
    for (int i = 0; i <= QuantityKindCount; ++i) {
        auto kind = QuantityKind(i);
        ValueText text(kind, walk);
        for (bool isLong : {false, true}) walk.Look(text.Build(5, {}, isLong));
        walk.Look(text.Build({}));
        walk.Look(text.FormatWithUnit(5));
        // Covers both a requirement with limits and one that nothing can meet.
        for (auto& range : {DoubleRange(1, 2), DoubleRange::None}) {
            walk.Look(text.FormatPreferredRange(range, 1));
            walk.Look(text.FormatToleratedRange(range, 1));
        }
        walk.Look(QuantityText::DescriptionText(kind, walk));
        walk.Look(QuantityText::TooHighKey(kind));
        walk.Look(QuantityText::TooLowKey(kind));
        walk.Look(QuantityText::DetailsText(kind, walk, Water()));
    }
}

// Casts 0 to count - 1 to U, so the count has to grow with the enumeration or a new unit goes
// unvisited. `make` serves enumerations that stand for several units: VolumeUnit is walked once as
// a volume and once as a flow.
template <class U>
void LookAtUnits(
    TextWalk& walk, int count, Unit (*make)(U) = [](U unit) { return Unit(unit); }) {
    for (int i = 0; i < count; ++i) {
        for (auto form : {UnitForm::Symbol, UnitForm::Word}) walk.Look(make(U(i)).Name(1, form, walk));
    }
}

TEST(Catalogue, KnowsUnits) {
    TextWalk walk;
    LookAtUnits<VolumeUnit>(walk, 3);
    LookAtUnits<VolumeUnit>(walk, 3, Unit::Flow);
    LookAtUnits<LengthUnit>(walk, 2);
    LookAtUnits<TemperatureUnit>(walk, 3);
    LookAtUnits<HardnessUnit>(walk, 3, Unit::CarbonateHardness);
    LookAtUnits<HardnessUnit>(walk, 3, Unit::GeneralHardness);
    LookAtUnits<SalinityUnit>(walk, 5);
    LookAtUnits<ConcentrationUnit>(walk, 2);
    LookAtUnits<LightUnit>(walk, 6);
    LookAtUnits<TimeUnit>(walk, 2);
}

TEST(Catalogue, KnowsWhatIsSaidOfMeasuresAndTreatments) {
    TextWalk walk;
    // A braced list needs one common type, so a message with other parameters cannot simply be
    // added here.
    for (auto& message : {CarbonDioxideFeederLevel, AirPumpLevel, HeaterLevel, ChillerLevel, ThermostatLevel, HeaterSetpoint,
                          ChillerSetpoint, ThermostatSetpoint, TankTemperature}) {
        for (bool showsNumber : {false, true}) walk.Look(message(showsNumber, 5, 1, Unit::Watts, walk));
    }
    for (auto& text : {DaysText(3, walk), HoursText(3, walk), FrameRateText(60, walk), PercentText(0.5, walk), NumberText(5, 1, walk),
                       DimensionsText(1, 2, 3, 1, LengthUnit::Inches, walk), VolumeLimitText(100, walk), FishLengthCaption(walk),
                       DecorationSizeCaption(walk)}) {
        walk.Look(text);
    }
    for (auto miss : {RangeMiss::SlightlyHigh, RangeMiss::SlightlyLow, RangeMiss::FarHigh, RangeMiss::FarLow}) {
        for (bool hasRange : {false, true}) walk.Look(RangeMissText(miss, ParameterKind::Ph, true, hasRange, walk));
    }
    // Steps through the numbers from Ammonia up to but not including Empty. A treatment declared
    // after Empty would not be visited.
    for (auto kind = TreatmentKind::Ammonia; kind < TreatmentKind::Empty; kind = TreatmentKind(int(kind) + 1)) {
        QuantityDisplay display(kind, walk);
        walk.Look(display.LabelledText(1));
        walk.Look(TreatmentTexts::WithAmount(kind, {}, walk));
        for (bool isLong : {false, true}) {
            walk.Look(display.AmountCaption(isLong));
            walk.Look(display.HoursCaption(isLong));
        }
    }
}

TEST(Catalogue, HasOneRowForEachKey) {
    // The path is relative, so the test has to run from the directory that contains `assets`.
    std::ifstream file("assets/texts/en.txt");
    std::set<std::string> keys;
    for (std::string line; std::getline(file, line);) {
        if (line.empty() || line.starts_with('#')) continue;
        // Only the first " =" separates the key, so the text after it may contain another one.
        auto equals = line.find(" =");
        EXPECT_NE(equals, line.npos) << "not a row: " << line;
        // Inserting a key for the second time returns false, which reports the repeated row and
        // goes on with the rest.
        EXPECT_TRUE(keys.insert(line.substr(0, equals)).second) << "said before: " << line;
    }
}

}
