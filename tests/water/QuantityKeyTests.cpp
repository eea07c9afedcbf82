/*
 * Checks the keys that name a quantity, which can be a source kind, a source group or a parameter,
 * and the texts, order and warnings built on them. The conversions between keys are not all
 * reversible, so several tests go in both directions and state where a key is empty or falls back
 * to a main parameter. The later tests turn values into what a user reads: a status with severity,
 * label and message, and a description that may include details of the water.
 */
#include "support/TextChecker.h"
#include "water/TestVessel.h"
#include "water/parameters/ParameterKinds.h"
#include "water/parameters/ParameterStatus.h"
#include "water/parameters/WaterDetails.h"

namespace game {

TEST(QuantityKey, ConvertsBetweenSourcesAndParameters) {
    struct {
        SourceKey source;
        QuantityKey quantity;
    } rows[]{
        {SourceKind::AmmoniaBacteria, SourceKind::AmmoniaBacteria},
        {SourceGroup::Ground, SourceGroup::Ground},
        {SourceGroup::Light, ParameterKind::Light},
        {SourceGroup::Waste, ParameterKind::Waste},
        {{}, ParameterKind::None},
    };
    // The Light and Waste groups turn into the parameters of the same name, while Ground remains a
    // source group. An empty source key becomes ParameterKind::None and not an empty quantity.
    for (auto& row : rows) EXPECT_EQ(QuantityOf(row.source), row.quantity);
    EXPECT_EQ(SourceOf(SourceGroup::Ground), SourceKey(SourceGroup::Ground));
    // A parameter that is not a source yields the empty key.
    EXPECT_EQ(SourceOf(ParameterKind::Ph), SourceKey());
    EXPECT_EQ(ParameterOrNone(SourceKind::Skimmer), ParameterKind::None);

    std::vector<SourceKey> others{SourceGroup::Ground, SourceKind::SoftAlgae};
    // Algae counts as covered because SoftAlgae, one of its parts, is in the list. The next check
    // cuts the list down to Ground and so loses that match.
    EXPECT_TRUE(IsCoveredBy(SourceKind::Algae, others));
    EXPECT_FALSE(IsCoveredBy(SourceKind::Algae, std::span(others).first(1)));
    EXPECT_FALSE(IsCoveredBy(SourceKind::Skimmer, others));
}

TEST(QuantityKey, EveryKeyHasAText) {
    TextChecker checker;
    // The bound is inclusive, so the value equal to SourceKindCount needs a text too, unlike in
    // the parameter loop below.
    for (int kind = 0; kind <= SourceKindCount; ++kind) checker.Check(TextOf(QuantityKey(SourceKind(kind)), checker));
    // Waste serves as the upper bound, so a group placed after it is covered only if this bound
    // moves along.
    for (int group = 0; group <= int(SourceGroup::Waste); ++group) checker.Check(TextOf(QuantityKey(SourceGroup(group)), checker));
    for (int kind = 0; kind < ParameterKindCount; ++kind) {
        checker.Check(TextOf(QuantityKey(ParameterKind(kind)), checker));
        checker.Check(ParameterKinds::HighLabel(ParameterKind(kind), checker));
        checker.Check(ParameterKinds::LowLabel(ParameterKind(kind), checker));
    }
    checker.Check(TextOf(QuantityKey(), checker));
}

TEST(QuantityKey, SortsByLocalizedText) {
    TextContext context;
    std::vector<QuantityKey> keys{SourceKind::WaterChange, SourceKind::SecondCalciumDose, ParameterKind::Ph, SourceKind::CalciumDose,
                                  ParameterKind::Ph};
    // Ph goes in twice and comes out once. The order follows the displayed text, not the
    // identifier, which is why SecondCalciumDose can precede CalciumDose.
    EXPECT_EQ(SortByText(keys, context), (std::vector<QuantityKey>{SourceKind::SecondCalciumDose, SourceKind::CalciumDose,
                                                                   ParameterKind::Ph, SourceKind::WaterChange}));
    std::vector<ParameterKind> kinds{ParameterKind::Temperature, ParameterKind::Ammonia, ParameterKind::Ph};
    std::vector<int> items{1, 2, 3};
    // The items move along with the kinds at the same index: Ammonia (2), Ph (3), Temperature (1).
    EXPECT_EQ(ParameterKinds::OrderItemsByName<int>(kinds, items, context), (std::vector<int>{2, 3, 1}));
}

TEST(ParameterKinds, AreListedUnderTheirProcess) {
    EXPECT_EQ(ParameterKinds::Listed().size(), 39u);
    EXPECT_EQ(ParameterKinds::ListedWithoutNone().size(), 38u);
    struct {
        ParameterKind kind;
        QuantityKey key;
        // Going from a kind to its key and back ends at the key's main parameter, not always at
        // the start: GlassAlgae leads to SoftAlgae, and that leads to SoftAlgaeCoverage.
        ParameterKind main;
    } rows[]{
        {ParameterKind::Ph, ParameterKind::Ph, ParameterKind::Ph},
        {ParameterKind::NitriteBacteria, SourceKind::NitriteBacteria, ParameterKind::NitriteBacteria},
        {ParameterKind::CarbonDioxideSufficiency, SourceKind::PlantGrowth, ParameterKind::NitrateSufficiency},
        {ParameterKind::GlassAlgae, SourceKind::SoftAlgae, ParameterKind::SoftAlgaeCoverage},
        {ParameterKind::GlassCorallineCoverage, SourceKind::Coralline, ParameterKind::CorallineCoverage},
        {ParameterKind::PlantCoverage, SourceKind::Algae, ParameterKind::AlgaeCoverage},
    };
    for (auto& row : rows) {
        EXPECT_EQ(ParameterKinds::KeyOfKind(row.kind), row.key) << int(row.kind);
        EXPECT_EQ(ParameterKinds::KindOfKey(row.key), row.main) << int(row.kind);
    }
    EXPECT_EQ(ParameterKinds::KindOfKey(SourceGroup::Light), ParameterKind::Light);
    // Heating is a valid source without a parameter of its own, so the result is empty, just as
    // for the empty key.
    EXPECT_FALSE(ParameterKinds::KindOfKey(SourceKind::Heating));
    EXPECT_FALSE(ParameterKinds::KindOfKey({}));
    EXPECT_EQ(ParameterKinds::DisplayMode(ParameterKind::TotalLight, true), AmountDisplay::Hidden);
    EXPECT_EQ(ParameterKinds::DisplayMode(ParameterKind::Salinity, true), AmountDisplay::Shown);
}

TEST(ParameterStatus, WarnsOfValuesOutOfRange) {
    TextContext context;
    // Two empty ranges express needs that exclude each other, which is reported as its own message
    // even for an ordinary value such as 25.
    ParameterRanges ranges{{20, 28}, {18, 30}}, contradiction{DoubleRange::None, DoubleRange::None};
    struct {
        double value;
        ParameterRanges ranges;
        // Severity rises in steps: 28.5 is above the preferred 28 but still passes, 29 gives 0.1,
        // and 30.5, beyond the tolerated 30, gives 0.2.
        float severity;
        const char *label, *message;
    } rows[]{
        {28, ranges, 0, "", ""},
        {28.5, ranges, 0, "", ""},
        {29, ranges, 0.1f, "Too warm", "Temperature: a little too high"},
        {18.5, ranges, 0.1f, "Too cold", "Temperature: a little too low"},
        {30.5, ranges, 0.2f, "Too warm", "Temperature: far too high"},
        {25, contradiction, 0.2f, "Too warm", "Temperature: no value suits everybody here"},
    };
    for (auto& row : rows) {
        auto status = AssessAgainst(ParameterKind::Temperature, row.value, row.ranges, 0.8, context);
        EXPECT_EQ(status.severity, row.severity) << row.value;
        EXPECT_EQ(status.label->GetString(), row.label) << row.value;
        EXPECT_EQ(status.message->GetString(), row.message) << row.value;
        EXPECT_EQ(status.name->GetString(), "Temperature");
    }
}

TEST(WaterDetails, ReportEquilibriaAndShares) {
    TextContext context;
    context.Register<IUnitChoices>(New<LanguageUnits>(context));
    TestVessel vessel;
    WaterBody water(vessel, WaterType::Fresh);
    water.Inputs().tannin.amounts = {1, 1, 0, 0};   // wood and a wall background, which counts twenty times
    WaterDetails details(water);
    EXPECT_NEAR(details.Equilibrium(ParameterKind::Oxygen), 8.74, 0.01);
    // The weighted amounts are 1 for the wood and 1 * 20 for the background, so the background's
    // share is 20 of 21.
    EXPECT_NEAR(details.TanninShares()[1], 20 / 21.0, 1e-12);
    EXPECT_NEAR(details.TanninSupply(), 21 / 10000.0, 1e-9);
    // A blank line separates the paragraphs when details are added. GlassAlgae, checked next, gets
    // a single text without a second paragraph.
    EXPECT_NE(ParameterKinds::DescribeWithValue(ParameterKind::Oxygen, context, details)->GetString().find("\r\n\r\n"), std::string::npos);
    EXPECT_EQ(ParameterKinds::DescribeWithValue(ParameterKind::GlassAlgae, context, details)->GetString(), "GlassAlgae");
}

}
