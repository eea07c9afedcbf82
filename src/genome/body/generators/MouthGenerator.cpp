/*
 * Lays each lip as a strip of rings between an outer row on the body and the mouth line. The
 * constructor fixes the numbers of rings and columns; AddLipRing then adds one ring at a time and
 * joins it to the one before, so rings must come in order from 0, with the outer row filled
 * beforehand. ShapeColumnVertex bends each new vertex to the lip's profile.
 */
#include "genome/body/generators/MouthGenerator.h"

namespace game {

namespace {

// Counts only the columns strictly inside the lip, so 0 is valid. A ringCount of 40 and a width of
// 5 give 4.
int ColumnsFor(const PartContext& context, float lipWidth) {
    return std::max(0, engine::Mathf::CeilToInt(float(context.ringCount) * lipWidth / 50));
}

}

MouthGenerator::MouthGenerator(const PartContext& context, const MouthShape& shape, float upperLipWidth, float lowerLipWidth)
    : PartGenerator(context),
      shape_(shape),
      ringCount_(std::max(3, engine::Mathf::RoundToInt(float(context.ringCount) * shape.outline.Length() * 0.04f))),
      upperLip_{BoneCode::UpperJaw, shape.upperLipProfile, upperLipWidth, ColumnsFor(context, upperLipWidth)},
      lowerLip_{BoneCode::LowerJaw, shape.lowerLipProfile, lowerLipWidth, ColumnsFor(context, lowerLipWidth)} {
    boundaryLoop.emplace();
}

MeshVertex MouthGenerator::AddLipRing(LipRows& rows, const Ring& ring, PartMeshBuilder& builder, const BoneWeightSource& weights) const {
    auto& lip = rows.lip;
    auto add = [&](const MeshVertex& vertex, BoneCode bone) {
        return builder.AddVertex(vertex, weights.WeightForVertex(vertex, bone, nullptr, ring.boneShare));
    };
    auto outer = builder.GetVertex(rows.outer[ring.index]);
    for (int column = 0; column < lip.columns; ++column) {
        // Three columns lie at 0.25, 0.5 and 0.75.
        float across = float(column + 1) / float(lip.columns + 1);
        add(ShapeColumnVertex(MeshVertex::Lerp(outer, ring.centre, across), lip, across, ring.t), lip.jaw);
    }
    auto centre = ShapeColumnVertex(ring.centre, lip, 1, ring.t);
    rows.centre.push_back(add(centre, ring.index == 0 ? BoneCode::JawHinge : lip.jaw));
    if (ring.index == 0) return centre;

    int current = rows.outer[ring.index];
    int previous = rows.outer[ring.index - 1];
    for (int toCentre = lip.columns; toCentre >= 0; --toCentre) {
        // The columns were added just before their centre, so counting back from it finds them.
        // Without columns the loop runs once, from the outer row straight to the centre.
        int nextCurrent = rows.centre[ring.index] - toCentre;
        int nextPrevious = rows.centre[ring.index - 1] - toCentre;
        builder.AddTriangle(current, previous, nextPrevious, lip.GetWinding());
        builder.AddTriangle(nextPrevious, nextCurrent, current, lip.GetWinding());
        current = nextCurrent;
        previous = nextPrevious;
    }
    return centre;
}

MeshVertex MouthGenerator::ShapeColumnVertex(MeshVertex vertex, const Lip& lip, float across, float t) const {
    auto parameters = lip.profile.ParametersAtY(across);
    if (parameters.empty()) return vertex;
    // The profile fades out towards the hinge, where t is 1.
    float fullness = 1 - t;
    vertex.position += Indent(vertex.position, lip.profile.XAt(parameters.front()) * lip.width, fullness);
    float slope = lip.profile.TangentAt(parameters.front()).Normalized().x * fullness;
    vertex.normal.y += lip.IsUpper() ? -slope : slope;
    vertex.normal = vertex.normal.Normalized();
    return vertex;
}

}
