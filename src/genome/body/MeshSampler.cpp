/*
 * Chooses the x positions of the body's rings and the part generators that take part in the mesh.
 * The constructor builds a context from the detail row and the fish's size, has the generators
 * made from it, and gathers those that the detail allows. Their requested positions are then
 * merged with evenly graded base rings. The order matters, since the requests are read from the
 * gathered generators.
 */
#include "genome/body/MeshSampler.h"
#include "genome/FishDesign.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {

namespace {

constexpr BodyDetail BuiltInDetail{.baseRings = 24, .ringsPerSize = 1, .includeGills = true, .includeEye = true, .includeMouth = true};

/// A base ring gives way to a requested one that is nearer than this.
constexpr float SmallestGap = 0.5f;
/// That distance up to the end of the mouth, where the rings crowd.
constexpr float SmallestGapAtMouth = 0.1f;
constexpr float Far = std::numeric_limits<float>::max();

const BodyDetail& DetailRow(const RenderProfile& profile, int index) {
    auto& rows = profile.meshDetailPresets;
    if (rows.empty()) return BuiltInDetail;
    if (index < 0) throw IndexError("A detail row's number cannot be negative.");
    // Numbers past the end wrap around: with three rows, 4 picks row 1.
    return rows[static_cast<std::size_t>(index) % rows.size()];
}

/// A ring needs points between the holes that are cut into it.
int FewestRingPoints(const BodyDetail& detail) {
    int pieces = int(detail.includeGills) + int(detail.includeEye) + int(detail.includeMouth);
    // Gives 3 points without a piece, 4 with one, and 6 with two or three.
    return std::max(2 * std::min(pieces, 2) + 2, 3);
}

PartContext ContextFor(FishDesign& design, const BodySurface& surface, const BodyDetail& detail, float scale) {
    // The scale is the size divided by 100, so this evaluates the detail at the size itself.
    int rings = detail.Evaluate(scale * 100);
    int points = engine::Mathf::CeilToInt(static_cast<float>(rings) * (design.ringPointPercent / 100));
    if (std::max(rings, points) > PartMeshBuilder::MaxVertices) throw MeshTooLargeError("The fish's body has too many rings or points.");
    return {.design = design,
            .surface = surface,
            .ringCount = std::max(rings, 3),
            .ringResolution = std::max(points, FewestRingPoints(detail))};
}

std::vector<float> BasePositions(int count) {
    // Needs a count of at least 2. The exponent below crowds the rings towards the head: five of
    // them stand at 0, 12.5, about 35.4, about 65 and 100.
    float step = 1 / static_cast<float>(count - 1);
    std::vector<float> positions;
    for (int i = 0; i < count - 1; ++i) positions.push_back(100 * std::pow(static_cast<float>(i) * step, 1.5f));
    // The last ring is set exactly, because rounding could put it beyond the end of the outlines.
    positions.push_back(100);
    return positions;
}

float DistanceToNearest(float position, std::span<const float> ascending) {
    float nearest = Far;
    for (float other : ascending) {
        float distance = std::abs(other - position);
        if (distance >= nearest) break;
        nearest = distance;
    }
    return nearest;
}

/// Both lists ascend. The first base position always stays.
std::vector<float> Merge(std::span<const float> base, std::span<const float> requested, float mouthEnd) {
    std::vector<float> merged{base.front()};
    base = base.subspan(1);
    while (!base.empty() || !requested.empty()) {
        float nextBase = base.empty() ? Far : base.front();
        float nextRequested = requested.empty() ? Far : requested.front();
        // Tested before either list gives up a position, while requested ones just below the base
        // ring are still waiting. With a single request at 35.2, a base ring at 35.4 goes if it
        // lies past the mouth, but stays within it, where 0.2 is gap enough.
        if (!base.empty() && DistanceToNearest(nextBase, requested) < (nextBase < mouthEnd ? SmallestGapAtMouth : SmallestGap)) {
            base = base.subspan(1);
        } else if (!requested.empty() && engine::Mathf::Approximately(nextRequested, merged.back())) {
            // Several parts may ask for the same x, which must yield one ring and not a band
            // without width.
            requested = requested.subspan(1);
        } else {
            // An exhausted list offers `Far` and so loses to the other. The reference makes the
            // step below advance the chosen list itself.
            auto& nearer = nextBase < nextRequested ? base : requested;
            merged.push_back(nearer.front());
            nearer = nearer.subspan(1);
        }
    }
    return merged;
}

}

MeshSampler::MeshSampler(FishDesign& design, const BodySurface& surface, const RenderProfile& profile, float size, int detailIndex)
    : MeshSampler(design, surface, DetailRow(profile, detailIndex), size) {}

MeshSampler::MeshSampler(FishDesign& design, const BodySurface& surface, const BodyDetail& detail, float size,
                         const GeneratorMaker& makeGenerators)
    : scale(size / 100), offset(-design.pivotX, 0, 0), detail_(detail), context_(ContextFor(design, surface, detail, scale)) {
    auto all = makeGenerators(context_);
    // Has to be read before `Gather`, which may move the mouth out of `all`. It counts even when
    // the detail leaves the mouth out.
    float mouthEnd = all.mouth ? all.mouth->UpperLimit() : 0;
    Gather(std::move(all));
    ringPositions_ = Merge(BasePositions(RingCount()), RequestedPositions(), mouthEnd);
}

void MeshSampler::Gather(PartGenerators all) {
    generators_ = std::move(all.appendages);
    auto add = [&](std::unique_ptr<PartGenerator>& generator) {
        // Only active generators are counted, though inactive ones passed in here are stored as
        // well.
        if (generator->IsActive()) ++optionalGeneratorCount_;
        generators_.push_back(std::move(generator));
    };
    // An inactive mouth is still stored, whereas inactive gills are dropped altogether.
    if (detail_.includeMouth && all.mouth) add(all.mouth);
    if (detail_.includeGills && all.gills && all.gills->IsActive()) add(all.gills);
    // An eye on a stalk is not active, as it cuts no socket, but it is built.
    if (detail_.includeEye && all.eye) add(all.eye);
}

std::vector<float> MeshSampler::RequestedPositions() const {
    std::vector<float> positions;
    // Positions at or beyond the ends are left out, as the base rings already include 0 and 100.
    // The sort below is needed because `Merge` walks both lists in ascending order.
    for (auto& generator : generators_)
        for (float x : generator->GetRangeList())
            if (x > 0 && x < 100) positions.push_back(x);
    std::ranges::sort(positions);
    return positions;
}

}
