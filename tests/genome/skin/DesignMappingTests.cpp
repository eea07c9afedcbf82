#include "genome/skin/DesignMapping.h"
#include "genome/skin/SkinEditing.h"
#include "genome/skin/SkinFixture.h"

namespace game {
namespace {

using engine::Vector2;
using DesignMappingTest = SkinTest;
using ShapeUtil::ScaleToPart;

/// Returns the place on the skin of a point at that x, between back (0) and belly (1).
Vector2 OnFlank(const FishDesign& design, float x, float level) {
    auto range = ShapeUtil::GetCrossingRange(design.sideOutline, x);
    return ScaleToPart(design, {x, range.low + level * range.Length()});
}

TEST_F(DesignMappingTest, EveryPlaceOfADesignEvaluatesToItself) {
    for (auto design : {deep, Bare(SolidFinned), Bare(BottomDweller)})
        for (auto mode : {GridMode::Side, GridMode::Wide}) {
            if (mode == GridMode::Side && design->IsWiderThanTall()) continue;
            DesignGrid grid(mode, *design);
            auto& measures = design->shapeMeasures;
            std::vector<Vector2> points{{50, -2}, {50, measures.height + 2}};
            for (float level : {-0.02f, 0.5f, 1.02f}) points.emplace_back(measures.length + 8, level * measures.height);
            for (float x = 6; x < 99; x += 4)
                for (float level : {0.02f, 0.2f, 0.4f, 0.6f, 0.8f, 0.98f}) points.push_back(OnFlank(*design, x, level));
            for (auto point : points)
                EXPECT_LT(Vector2::Distance(grid.Evaluate(grid.Locate(point)), point), 0.01f)
                    << design->name << " " << int(mode) << " at " << point.x << ", " << point.y;
        }
}

TEST_F(DesignMappingTest, TheWideGridKeepsBackAndBellyApartFromHeadToTail) {
    for (auto design : {deep, Bare(BottomDweller)}) {
        DesignGrid grid(GridMode::Wide, *design);
        auto& measures = design->shapeMeasures;
        for (float share : {0.03f, 0.15f, 0.4f, 0.7f, 0.95f, 0.99999f}) {
            EXPECT_EQ(grid.Locate({share * measures.length, 0.01f}).row, 0) << design->name << " at " << share;
            EXPECT_EQ(grid.Locate({share * measures.length, measures.height - 0.01f}).row, 1) << design->name << " at " << share;
        }
    }
    const std::array<Vector2, 2> level{{{7, 3}, {9, 3}}};
    EXPECT_FLOAT_EQ(GridEdge::Create(0, 1, level).XAt(0.5f), 8) << "an edge without height";
}

TEST_F(DesignMappingTest, FarPlacesAreClampedAndUnknownCellsRefused) {
    auto design = Bare(SlimFacts());
    design->appendages.clear();
    design->Rebuild(true);
    DesignGrid grid(GridMode::Side, *design);
    auto far = grid.Locate({50, -100});
    EXPECT_EQ(far.column, int(GridRegion::Below));
    EXPECT_FLOAT_EQ(grid.Evaluate(far).y, -20);
    EXPECT_FLOAT_EQ(far.residual.y, -80);
    EXPECT_FLOAT_EQ(grid.RegionCell(GridRegion::TailTop).max.x, design->shapeMeasures.length + 10);
    EXPECT_FLOAT_EQ(grid.RegionCell(GridRegion::TailTop).max.y, design->shapeMeasures.height + 10);
    for (auto column : {-6, 3, 5}) EXPECT_THROW(grid.Evaluate({.column = column, .row = 1}), IndexError);
}

TEST_F(DesignMappingTest, AMarkingKeepsItsPlaceBetweenEyeAndTail) {
    DesignMapping mapping(*deep, *slim);
    EXPECT_LT(Vector2::Distance(mapping.MapPoint(EyeOf(*deep)), EyeOf(*slim)), 0.01f);
    EXPECT_LT(Vector2::Distance(mapping.MapPoint(OnFlank(*deep, 99.89f, 0)), OnFlank(*slim, 99.89f, 0)), 0.1f);

    auto wayToTail = [](const FishDesign& design, float x) {
        return (x - EyeOf(design).x) / (design.shapeMeasures.length - EyeOf(design).x);
    };
    for (auto target : {slim, Bare(BottomDweller)})
        for (float x : {35.0f, 60.0f, 90.0f})
            for (float level : {0.25f, 0.75f}) {
                auto before = OnFlank(*deep, x, level);
                auto marking = AddSpot(deep->bodyPattern, MarkingGroup::Base, WhiteStyle, before);
                DesignMapping(*deep, *target).Carry(marking);
                auto after = CentreOf(marking);
                EXPECT_NEAR(wayToTail(*target, after.x), wayToTail(*deep, before.x), 0.07f) << target->name << " at " << x;
                EXPECT_EQ(after.y < target->shapeMeasures.height / 2, level < 0.5f) << target->name << " at " << x;
            }
}

TEST_F(DesignMappingTest, ACopiedSkinIsMovedOntoTheNewBody) {
    deep->skinStyles = {{.name = "Ink"}};
    deep->upperLipTextures.overlay = deep->pectoralBandTextures.primary = {{.entryId = 7}};
    AddSpot(deep->bodyPattern, MarkingGroup::Base, 0, EyeOf(*deep));
    auto& folded = AddSpot(deep->bodyPattern, MarkingGroup::Base, 0);
    std::swap(folded.quad[0], folded.quad[1]);
    AddSpot(deep->bodyPattern, MarkingGroup::Base, 0).outline = Outline2D({{5, 5}, {30, 5}, {30, 40}, {55, 40}});
    AddSpot(deep->eye.materialSlot, MarkingGroup::Base, 0);
    AddSpot(slim->gillPattern, MarkingGroup::Base, 0);

    CopySkinFrom(*slim, *deep);
    auto& markings = slim->bodyPattern.markings;
    EXPECT_LT(Vector2::Distance(CentreOf(markings.at(0)), EyeOf(*slim)), 0.01f);
    EXPECT_EQ(markings.at(1).group, MarkingGroup::None);
    EXPECT_GT(markings.at(2).outline->Segments().size(), 3u);
    EXPECT_EQ(slim->skinStyles.at(0).name, "Ink");
    EXPECT_EQ(slim->upperLipTextures.GetCount(MarkingChannel::Overlay), 1);
    EXPECT_EQ(slim->pectoralBandTextures.GetCount(MarkingChannel::Primary), 0);
    EXPECT_EQ(slim->eye.materialSlot, deep->eye.materialSlot);
    EXPECT_TRUE(slim->gillPattern.markings.empty());

    auto containing = [&](std::vector<Vector2> points) { return MarkingsContainingAll(*slim, points, MarkingChannel::Primary); };
    EXPECT_THAT(containing({EyeOf(*slim)}), testing::ElementsAre(&markings[0], &markings[2]));
    EXPECT_THAT(containing({EyeOf(*slim), {40, 20}}), testing::ElementsAre(&markings[2]));
}

}
}
