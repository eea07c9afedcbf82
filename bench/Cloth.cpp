/*
 * Times one step of the cloth simulation on a fin of 60 rays with 6 points each, against the same
 * grid worked out in plain arrays. Both sides take their starting places from PlaceOf and move
 * their roots by SwayAt, so they carry the same load. The roots lead and the other points trail
 * after them, held by links along a ray and across to the ray before. Allocations are counted for
 * the simulation only.
 */
#include "Allocations.h"
#include "Ratio.h"
#include "creatures/fins/ClothSim.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "support/TempFolder.h"

using namespace engine;
using namespace game;

namespace {

// As many rays and points as the fins of a finely meshed fish have.
constexpr int Rays = 60;
constexpr int PointsPerRay = 6;
constexpr int Bones = 7;
constexpr float Spacing = 0.2f;
constexpr float Firmness = 0.6f;

Vector3 PlaceOf(int ray, int point) { return Vector3(float(ray), float(point), 0) * Spacing; }
// A triangle wave with a period of 40 steps: 1 at step 0, 0 at step 20, and back to 1 at step 40.
float SwayAt(int step) { return 0.05f * float(std::abs(step % 40 - 20)); }

struct SimulatedFin {
    SimulatedFin() {
        std::vector<TrailingPoint*> points;
        for (int ray = 0; ray < Rays; ++ray) {
            // Spreads the rays over the bones: rays 0 to 9 get bone 0 and rays 50 to 59 get bone
            // 5. The neighbour bone + 1 is therefore at most 6, the last one.
            auto bone = ray * (Bones - 1) / Rays;
            auto& anchor = sim.AddAnchor({.point = PlaceOf(ray, 0), .weights = {{bone, bone + 1}, {0.5f, 0.5f}}});
            for (int i = 1; i < PointsPerRay; ++i) {
                auto& point = sim.AddPoint(PlaceOf(ray, i), anchor, Firmness, true);
                sim.AddLink(i == 1 ? RigLink(point, anchor) : RigLink(point, *points.back()));
                // The list holds 5 points per ray, without the anchors. As this point isn't in it
                // yet, the fifth from the end is the same point on the ray before: ray 1, point 1
                // finds index 0.
                if (ray > 0) sim.AddLink(RigLink(point, *points[points.size() - (PointsPerRay - 1)]));
                points.push_back(&point);
            }
        }
    }
    void Step() {
        // The skeleton's bones are all this one transform, so a single move carries every anchor
        // along.
        bone->SetLocalPosition({0, 0, SwayAt(step++)});
        sim.Step(ClothSim::SubStepSeconds);
    }

    Ref<Transform> bone = New<GameObject>()->GetComponent<Transform>();
    ClothSim sim{RigSkeleton(std::vector(Bones, bone), std::vector<Matrix4x4>(Bones))};
    int step = 0;
};

/// The same grid in plain arrays. Its roots are shifted instead of skinned.
struct BareFin {
    BareFin() {
        // Equal positions now and before mean that the grid starts at rest.
        for (int i = 0; i < Rays * PointsPerRay; ++i) now[i] = before[i] = PlaceOf(i / PointsPerRay, i % PointsPerRay);
    }
    // Brings two points back to the spacing and splits the correction. With a gap of 0.3 the
    // excess is 0.1, and a share of 0.5 moves both by 0.05. The points mustn't coincide, as the
    // gap's length is a divisor.
    void Link(Vector3& first, Vector3& second, float firstShare) {
        auto gap = second - first;
        auto excess = gap * (1 - Spacing / gap.Magnitude());
        first += excess * firstShare;
        second -= excess * (1 - firstShare);
    }
    void Step() {
        auto sway = SwayAt(step++);
        for (int root = 0; root < Rays * PointsPerRay; root += PointsPerRay) {
            now[root].z = sway;
            for (int point = 1; point < PointsPerRay; ++point) {
                auto i = root + point;
                // The exchange stores the present position and returns the one before it, so the
                // difference is the last step's movement, and it is read before the point moves
                // on.
                now[i] += (now[i] - std::exchange(before[i], now[i])) * TrailingPoint::Damping;
                // Pulls the point towards its upright place above the root, by 0.09 of the
                // distance.
                now[i] += (now[root] + Vector3::up * (Spacing * float(point)) - now[i]) * (Firmness * Firmness / 4);
                // The first point takes the whole correction, so the root stays where the sway has
                // put it.
                Link(now[i], now[i - 1], point == 1 ? 1 : 0.5f);
                if (root > 0) Link(now[i], now[i - PointsPerRay], 0.5f);
            }
        }
        benchmark::DoNotOptimize(now);
    }

    Vector3 now[Rays * PointsPerRay];
    Vector3 before[Rays * PointsPerRay];
    int step = 0;
};

void ClothStep(benchmark::State& state) {
    TempFolder folder;
    World world{Application::Below(folder.path)};
    SimulatedFin simulated;
    BareFin bare;
    long stepAllocations = 0;
    auto step = [&] {
        auto before = allocations;
        simulated.Step();
        stepAllocations += allocations - before;
    };
    MeasureBeside(state, "the bare arithmetic", step, [&] { bare.Step(); });
    state.counters["allocations"] = double(stepAllocations);
}
BENCHMARK(ClothStep);

}
