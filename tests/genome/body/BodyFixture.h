#pragma once
#include "genome/FishDesign.h"
#include "genome/body/DesignBodySurface.h"
#include "genome/body/PartGenerator.h"
#include <functional>
#include <gmock/gmock.h>

namespace game {

MATCHER_P(IsCloseTo, expected, "") {
    engine::Vector4 actual(arg);
    *result_listener << "is (" << actual.x << ", " << actual.y << ", " << actual.z << ")";
    return (arg - expected).Magnitude() < 0.005f;
}

/// Returns straight segments between the corners, each with an even parameter.
inline Outline2D Polyline(std::initializer_list<engine::Vector2> corners) {
    std::vector<engine::Vector2> points;
    for (auto& corner : corners) {
        if (!points.empty()) {
            auto from = points.back();
            points.push_back(engine::Vector2::Lerp(from, corner, 1.0f / 3));
            points.push_back(engine::Vector2::Lerp(from, corner, 2.0f / 3));
        }
        points.push_back(corner);
    }
    return Outline2D(std::move(points));
}

/// A body of straight lines, whose numbers can be worked out by hand: a diamond in section, 40 high and 20 wide from x = 20 to 80,
/// pointed at the snout, and flat and 20 high at the tail.
inline Ref<FishDesign> DiamondFish() {
    auto design = New<FishDesign>();
    design->sideOutline = Polyline({{100, 10}, {80, 20}, {20, 20}, {0, 0}, {20, -20}, {80, -20}, {100, -10}});
    design->topOutline = Polyline({{100, 0}, {80, 10}, {20, 10}, {0, 0}});
    design->sectionOutlines = {{Polyline({{0, 0}, {50, 50}, {0, 100}}), 0}};
    design->ringPointPercent = 50;
    design->ComputeShapeMeasures();
    return design;
}

/// Cuts the hole that a function describes, and fills it as another says.
struct HoleGenerator : PartGenerator {
    using Cut = std::function<std::optional<LevelInterval>(float x)>;

    HoleGenerator(const PartContext& context, float lower, float upper, Cut cut = {})
        : PartGenerator(context), lower(lower), upper(upper), cut(std::move(cut)) {
        boundaryLoop.emplace();
    }

    float LowerLimit() const override { return lower; }
    float UpperLimit() const override { return upper; }
    bool IsActive() const override { return active; }
    bool KeepsLowerEdgeOpen() const override { return open; }
    bool IsAppendage() const override { return appendage; }
    std::optional<LevelInterval> QueryInterval(float x) const override { return cut ? cut(x) : std::nullopt; }
    void Generate(PartMeshBuilder& builder, const BoneWeightSource&) const override {
        if (fill) fill(builder, *boundaryLoop);
    }

    float lower;
    float upper;
    Cut cut;
    std::function<void(PartMeshBuilder&, const VertexLoop&)> fill;
    bool active = true;
    bool open = false;
    bool appendage = false;
};

}
