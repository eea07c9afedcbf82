#include "world/dressing/shapes/PatchDepth.h"
#include "world/dressing/shapes/ScatterShapes.h"

namespace game {

using namespace engine;

namespace {

struct Strand {
    Vector3 base;
    Vector3 direction;
    float length = 0;
    float width = 0;
    Vector3 foot;     ///< from the base to where it is shown to grow
    float size = 1;   ///< that is shown, as a fraction of its own
};

/// How far a strand seems to move without its second ring, as a fraction of its length. It is four times as much at its foot, which
/// the strands around it hide.
constexpr float MissingRingError = 0.01f;

/// With `skipped`, the ring of that number is left out.
std::vector<std::int32_t> StrandTriangles(const StrandFacts& facts, int skipped = 0) {
    auto perRing = facts.crossed ? 4 : 2;
    std::vector<std::int32_t> triangles;
    for (int ring = 1, former = 0; ring < facts.rings; ++ring) {
        if (ring == skipped) continue;
        for (int strip = 0; strip < perRing; strip += 2) {
            auto left = perRing * ring + strip, below = perRing * former + strip;
            triangles.insert(triangles.end(), {below + 1, left + 1, left, below, below + 1, left});
        }
        former = ring;
    }
    return triangles;
}

Vector3 JitterDirection(const Vector3& direction, SeededRandom& random) {
    auto jitter = [&] { return random.NextFloat01() * 0.2f - 0.1f; };
    return (direction + Vector3{jitter(), jitter(), jitter()}).Normalized();
}

bool HasRoom(const ScatterBatch& batch, const Strand& strand) {
    auto girth = std::min(strand.length, strand.width);
    auto radius = girth / 4;
    auto at = [&](float height) { return strand.base + strand.direction * height; };
    auto isFree = [&](const Vector3& centre) { return !batch.IsClaimed(centre, radius) && !batch.HitsSolid(centre, radius); };
    if (!isFree(at(strand.length / 2))) return false;
    if (strand.length <= 1.2f * strand.width) return true;
    return !batch.IsClaimed(at(girth / 2), radius) && isFree(at(strand.length - girth / 2));
}

/// Returns the way from a vertex at the base, `aside` from its middle, to the place above which it is shown.
Vector3 ShownWay(const StrandHabit& habit, const Strand& strand, const Vector3& aside, const Vector3& ahead, float rise) {
    auto length = strand.length * strand.size;
    Vector3 lean(strand.direction.x, 0, strand.direction.z);
    // A strip that creeps lies on the root with its middle.
    return strand.foot + aside * (strand.size - 1) + (ahead * habit.creep * (rise - 0.4f) - lean * habit.straightness * rise) * length;
}

void AddStrandVertices(ScatterBatch& batch, const StrandFacts& facts, const Strand& strand, SeededRandom& random) {
    auto segments = float(facts.rings - 1);
    auto bend = random.NextFloat01() * 0.5f + 0.5f;
    auto colour = batch.DrawColour(random);
    auto spin = random.NextFloat01() * 360;
    auto twistStep = Quaternion::AngleAxis(float(random.Range(-100, 100)) * 0.01f * facts.twist / segments, strand.direction);
    auto phase = float(random.Range(0, 360)) * Mathf::Deg2Rad;
    auto cell = facts.atlas.Origin(random.Next(facts.atlas.Count()));
    auto cellSize = facts.atlas.CellSize();

    // A strand that isn't upright may point along x, where a width along x would leave it a thread.
    Vector3 across(strand.width / 2, 0, 0);
    if (!facts.upright) across = Quaternion::FromToRotation(Vector3::up, strand.direction) * across;

    auto twist = Quaternion::identity;
    for (int ring = 0; ring < facts.rings; ++ring) {
        auto rise = float(ring) / segments;
        for (int strip = 0; strip < (facts.crossed ? 2 : 1); ++strip) {
            auto halfWidth = twist * (Quaternion::AngleAxis(spin + 90 * float(strip), strand.direction) * across);
            auto ahead = Vector3::Cross(strand.direction, halfWidth).Normalized();
            for (auto side : {0.0f, 1.0f}) {
                auto aside = halfWidth * (2 * side - 1);
                batch.positions.push_back(strand.base + aside);
                batch.normals.push_back(strand.direction);
                batch.colours.push_back(colour);
                batch.uvs[0].emplace_back(cell.x + side * cellSize.x, cell.y + rise * cellSize.y, rise * strand.length,
                                          std::pow(rise, 1.5f) * bend);
                batch.uvs[1].emplace_back(phase, 0);
                batch.uvs[2].emplace_back(ShownWay(facts.habit, strand, aside, ahead, rise), facts.habit.height * strand.size);
            }
        }
        twist = twistStep * twist;
    }
}

/// Where and how large the strands of a point are shown.
struct Stand {
    Vector3 shift;
    float size;
};

/// Draws from a generator of its own, since the order of the piece's draws never changes.
Stand StandAt(const ScatterBatch& batch, const StrandHabit& habit, const ScatterInstance& point, float depth) {
    SeededRandom random(PositionHash::Seed(point).GetSeed() + 1);
    auto sizeAtRim = Mathf::Lerp(habit.sizeAtRim.x, habit.sizeAtRim.y, random.NextFloat01());
    auto angle = random.NextFloat01() * 2 * Mathf::PI;
    auto reach = random.NextFloat01() * habit.strayAtRim * point.scale * (1 - depth);
    return {batch.AlongGround(point, {std::sin(angle) * reach, std::cos(angle) * reach}), Mathf::Lerp(sizeAtRim, habit.size, depth)};
}

/// Returns the way from the middle of a tuft to a strand's foot. The longest strands stand in the middle.
Vector3 FootInTuft(const ScatterInstance& point, float angle, float growth) {
    Vector3 outwards(std::sin(angle), 0, std::cos(angle));
    outwards = outwards - point.normal * Vector3::Dot(outwards, point.normal);
    return outwards * (point.scale * std::sqrt((1 - growth) / 0.4f));
}

}

void BuildStrands(ScatterBatch& batch, const StrandFacts& facts) {
    auto triangles = StrandTriangles(facts);
    std::vector<std::int32_t> distantTriangles;
    if (facts.rings > 3) distantTriangles = StrandTriangles(facts, 1);
    batch.distantError = MissingRingError;
    PatchDepth patch(batch.Points());
    batch.ForEachPoint([&](const ScatterInstance& point, SeededRandom& random) {
        if (facts.upright && point.normal.y < 0.5f) return;
        auto count = random.Range(1, facts.maxPerPoint + 1);
        auto isTuft = count >= 2;
        auto angle = isTuft ? float(random.Range(0, 360)) * Mathf::Deg2Rad : 0;
        auto stand = StandAt(batch, facts.habit, point, patch.At(point));
        for (int index = 0; index < count; ++index) {
            auto growth = random.NextFloat01() * 0.4f + 0.6f;
            auto width = (random.NextFloat01() * 0.4f + 0.8f + growth) * point.scale * facts.width;
            auto spread = isTuft ? facts.habit.footSpread * stand.size : 0;
            auto foot = stand.shift + FootInTuft(point, angle, growth) * spread;
            auto direction = facts.upright ? (point.normal + Vector3::up).Normalized() : point.normal;
            if (isTuft) {
                direction = (direction + Vector3(std::sin(angle), 0, std::cos(angle)) * float(random.Range(25, 66)) / 100).Normalized();
                angle += 2 * Mathf::PI / float(count);
            }
            Strand strand{point.position, JitterDirection(direction, random), point.scale * growth, width, foot, stand.size};
            if (facts.tests && !HasRoom(batch, strand)) continue;
            batch.BeginPiece(triangles);
            batch.AddDistantTriangles(distantTriangles);
            batch.NoteSize(std::max(strand.width, strand.length));
            AddStrandVertices(batch, facts, strand, random);
        }
    });
}

}
