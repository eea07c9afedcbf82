/*
 * Builds a marking that follows an outline, as a centred stroke or as a filled shape with a rim.
 * AddOutline has SampleRungs cut the outline into rungs, adds two vertices for each, joins
 * neighbours with quads and, for the filled kind, lets FillInside close the middle. The outer
 * corner must be added before the inner one, since the indices of both the quads and the filling
 * count on it.
 */
#include "core/values/VectorMath.h"
#include "genome/skin/MarkingMeshBuilder.h"
#include "geometry/Triangulator.h"

namespace game {

using namespace engine;

namespace {

/// One sample across the ribbon that runs along an outline.
struct Rung {
    Vector2 point;     ///< on the outline
    Vector2 tangent;   ///< with length 1
    Vector2 outer;
    Vector2 inner;
    std::optional<float> alpha;
    float maskU = 0;
};

float WaveFrequencyOf(const Marking& marking) { return std::max(marking.waveFrequency, 0.01f); }

int SampleCountOf(const Marking& marking) {
    auto length = marking.outline->Length();
    // A centred stroke gets 2 samples per unit. A filled outline gets fewer as it grows: 1.08 per
    // unit at length 50, hence 54 samples, and 0.66 from length 100 on.
    auto perUnit = marking.centred ? 2 : Mathf::Clamp01(length / 100) * -0.84f + 1.5f;
    return std::max(3, Mathf::RoundToInt(perUnit * length));
}

Rung RungAt(const Marking& marking, float u, bool clockwise) {
    auto point = marking.outline->PointAt(u);
    auto tangent = marking.outline->TangentAt(u).Normalized();
    auto phase = u * (2 * Mathf::PI) * WaveFrequencyOf(marking);
    // The product of the waves stays within -1 and 1, so the width stays between its limits. At u
    // = 0 it is halfway: 4 for limits of 2 and 6.
    auto width = Mathf::Lerp(marking.strokeWidthMin, marking.strokeWidthMax, std::sin(2 * phase) * std::cos(3 * phase) * 0.5f + 0.5f);
    auto across = Vector2(tangent.y, -tangent.x) * width;
    // The rim lies wholly outside the shape: to the right of the tangent on a counter-clockwise
    // outline, to the left on a clockwise one.
    if (!marking.centred) return {point, tangent, clockwise ? point - across : point + across, point, std::nullopt};
    return {point, tangent, point + across / 2, point - across / 2, marking.taper ? std::sin(u * Mathf::PI) : 1};
}

/// In a tight bend a rung crosses the one before it. Its corner on the inside of the bend is then pulled halfway back.
void Unfold(Rung& rung, const Rung& previous) {
    if (!SegmentsIntersect(rung.inner, rung.outer, previous.inner, previous.outer)) return;
    // The corner that moved less since the last rung is the one inside the bend.
    if ((rung.inner - previous.inner).SqrMagnitude() < (rung.outer - previous.outer).SqrMagnitude())
        rung.inner = (previous.inner + rung.inner) / 2;
    else rung.outer = (previous.outer + rung.outer) / 2;
}

/// Walks the outline counter-clockwise. The mask repeats with the wave; where it starts again on a centred stroke, the rung is doubled.
std::vector<Rung> SampleRungs(const Marking& marking) {
    auto clockwise = marking.outline->IsClockwise();
    auto count = SampleCountOf(marking);
    auto step = 1 / float(count - 1);
    auto length = marking.outline->Length();
    auto repeatsPerUnit = length > 0 ? WaveFrequencyOf(marking) / length : 0;
    // A frequency of 3 has 2 seams within the stroke; its two ends need none.
    auto seamsLeft = marking.centred ? Mathf::FloorToInt(WaveFrequencyOf(marking)) - 1 : 0;

    std::vector rungs{RungAt(marking, clockwise ? 1 : 0, clockwise)};
    float repeats = 0;
    for (int i = 1; i < count; ++i) {
        auto walked = std::min(float(i) * step, 1.0f);
        auto rung = RungAt(marking, clockwise ? 1 - walked : walked, clockwise);
        Unfold(rung, rungs.back());
        auto wholeBefore = std::floor(repeats);
        repeats += Vector2::Distance(rung.point, rungs.back().point) * repeatsPerUnit;
        auto whole = std::floor(repeats);
        if (seamsLeft > 0 && (whole > wholeBefore || Mathf::Approximately(repeats, whole))) {
            --seamsLeft;
            // This copy ends the old repeat at 1, and the rung added below starts the next one at
            // 0.
            rungs.emplace_back(rung).maskU = 1;
        } else {
            rung.maskU = repeats - whole;
        }
        rungs.push_back(rung);
    }
    return rungs;
}

/// Returns the triangles between the inner corners, which are the odd vertices.
std::vector<int> FillInside(std::span<const Rung> rungs) {
    std::vector<Vector3> corners;
    std::vector<int> polygon;
    for (const auto& rung : rungs) {
        polygon.push_back(int(corners.size()));
        corners.emplace_back(rung.inner.x, rung.inner.y, 0);
    }
    // SampleCountOf gives at least 3 samples, so there is room for one triangle or more and the
    // subtraction can't wrap around.
    std::vector<int> triangles(3 * (rungs.size() - 2));
    Triangulator::Triangulate(corners, polygon, triangles);
    for (auto& index : triangles) index = 2 * index + 1;
    return triangles;
}

}

void MarkingMeshBuilder::AddOutline() {
    if (marking_.outline->Segments().empty()) return;
    auto rungs = SampleRungs(marking_);
    auto first = VertexCount();
    for (const auto& rung : rungs) {
        auto step = rung.tangent * ReliefSteps::Length;
        ReliefSteps steps{.first = {step.x, MirrorsX() ? -step.y : step.y}, .second = {MirrorsY() ? -step.y : step.y, step.x}};
        AddVertex(rung.outer, {rung.maskU, 0, 1}, steps, rung.alpha);
        AddVertex(rung.inner, {rung.maskU, 1, 1}, steps, rung.alpha);
    }

    auto count = std::int32_t(rungs.size());
    // An open stroke of 10 rungs has 9 quads. A closed one or a rim has 10, the last of which
    // joins rung 9 to rung 0.
    auto quadCount = marking_.centred && !marking_.closed ? count - 1 : count;
    for (std::int32_t i = 0; i < quadCount; ++i) {
        auto outer = 2 * i;
        auto nextOuter = 2 * ((i + 1) % count);
        AddTriangles(first, std::array{outer, nextOuter, outer + 1, nextOuter, nextOuter + 1, outer + 1});
    }
    if (!marking_.centred) AddTriangles(first, FillInside(rungs));
}

}
