#pragma once
#include "genome/TestSpecies.h"
#include "genome/body/ShapeUtil.h"
#include "support/SceneTest.h"
#include <gmock/gmock.h>

namespace game {

/// Two bare bodies of different build. Any error in the log fails the test.
struct SkinTest : SceneTest {
    ~SkinTest() override { EXPECT_FALSE(world.log.HadError()); }

    static Ref<FishDesign> Bare(const SpeciesFacts& facts) {
        auto design = DrawDesign(facts);
        for (auto pattern : design->GetPatterns()) *pattern = MarkingPattern(pattern->surfaceCode);
        design->skinStyles.clear();
        design->Rebuild(true);
        return design;
    }
    /// Slimmer than the tetra, with a smaller eye further back.
    static SpeciesFacts SlimFacts() {
        auto facts = species::RubyTetra;
        facts.name = "Slim";
        facts.back.peak.y = -11;
        facts.belly.peak.y = 12;
        facts.eye = {.centre = {16, -2}, .radius = 2.5f, .flatness = 1.6f};
        facts.headEnd = 36;
        return facts;
    }
    static engine::Vector2 EyeOf(const FishDesign& design) { return ShapeUtil::ScaleToPart(design, {design.eye.x, design.eye.y}); }
    static engine::Vector2 CentreOf(const Marking& marking) {
        return (marking.quad[0] + marking.quad[1] + marking.quad[2] + marking.quad[3]) / 4;
    }
    /// Adds a square of 4 to the colour channel.
    static Marking& AddSpot(MarkingPattern& pattern, MarkingGroup group, StyleId style, engine::Vector2 centre = {60, 20}) {
        auto& marking = pattern.AddMarking(MarkingChannel::Primary, group);
        marking.GetLayer(MarkingChannel::Primary).styleId = style;
        for (auto& corner : marking.quad) corner = centre + corner * 0.4f;
        return marking;
    }

    Ref<FishDesign> deep = Bare(species::RubyTetra);
    Ref<FishDesign> slim = Bare(SlimFacts());
};

}
