#include "plants/stock/LeafShapes.h"
#include "plants/stock/LeafFacts.h"

namespace game::LeafShapes {

using namespace engine;

namespace {

bool IsPaired(const LeafFacts& facts) { return facts.kind == LeafShapeKind::Stalked && facts.firstEdgePoints == facts.secondEdgePoints; }

/// Points crowd where the outline bends most, except on a paired leaf, whose rows lead to evenly spaced stations.
float PlaceOfPoint(const LeafFacts& facts, float t) {
    if (facts.kind == LeafShapeKind::Ribbon) return t * t;
    return IsPaired(facts) ? t : (1 - std::cos(t * Mathf::PI)) / 2;
}

void TraceEdge(const LeafFacts& facts, int points, float direction, LeafShape::Curve& edge, LeafShape::Curve& outline) {
    edge.clear();
    outline.clear();
    for (int point = 0; point < points; ++point) {
        auto along = PlaceOfPoint(facts, float(point) / float(points - 1));
        auto across = direction * facts.profile.HalfWidthAt(along);
        edge.emplace_back(along, across);
        outline.emplace_back(along, across / facts.profile.halfWidth * LeafFacts::PictureFill / 2);
    }
}

}

Ref<LeafShape> Create(StockLeaf leaf) {
    auto& facts = LeafFacts::Of(leaf);
    auto shape = New<LeafShape>();
    shape->kind = facts.kind;
    TraceEdge(facts, facts.firstEdgePoints, -1, shape->firstEdge, shape->firstUvOutline);
    TraceEdge(facts, facts.secondEdgePoints, 1, shape->secondEdge, shape->secondUvOutline);

    auto bottom = LeafFacts::AtlasBottomOf(leaf);
    shape->frontUvRect = {LeafFacts::FrontLeft, bottom, LeafFacts::FrontWidth, facts.pictureHeight};
    shape->backUvRect = {LeafFacts::BackLeft, bottom, LeafFacts::BackWidth, facts.pictureHeight};
    shape->atlasStep = {0, facts.pictureHeight};
    shape->atlasCells = {1, float(facts.pictures)};

    shape->variation = facts.variation;
    shape->noiseAmplitude = facts.noiseAmplitude;
    shape->noiseFrequency = facts.noiseFrequency;
    shape->vertexAlpha = 1;
    shape->stalkLength = facts.stalkLength;
    shape->rowCount = facts.rowCount;
    shape->pairedEdges = IsPaired(facts);
    shape->ringsPerLength = facts.ringsPerLength;
    shape->twistMin = facts.twistMin;
    shape->twistMax = facts.twistMax;
    shape->maxEdgeSpread = facts.maxEdgeSpread;
    return shape;
}

}
