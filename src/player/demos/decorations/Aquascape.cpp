/*
 * Lays out a fixed scene from tables: items are dropped one by one and checked, then painted from
 * above, and the ground gets its own anchors. `DropItems` and `PlantGround` are separate steps,
 * and both need a host whose ground exists. Patches become lists of places through `PlacesIn`,
 * which serves items and ground alike. A drop that fails its checks throws, which ends the whole
 * layout.
 */
#include "player/demos/decorations/Aquascape.h"
#include "core/values/SeededRandom.h"
#include "engine/physics/PhysicsScene.h"
#include "engine/scene/World.h"
#include "engine/view/MeshFilter.h"
#include "player/demos/decorations/BuildItem.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/SceneHost.h"

namespace game::Aquascape {

using namespace engine;

namespace {

/// An item tumbles until it rests, or is stood upright where it lands.
enum class Landing : std::uint8_t { Tumbles, Stands };

/// Places count along x and z, from the centre of the tank.
struct DropFacts {
    // The library's key, which also opens the message when a check fails.
    const char* key;
    // Selects the model's variant and also seeds the random numbers of the drop.
    int variant;
    float size;
    // The second value is z, not height.
    Vector2 place;
    float turn;   ///< about the upright axis, in degrees
    Landing landing;
    float depth;   ///< how far it sinks into the ground
    float moss;    ///< the share that the coating covers
};

/// A patch of dressing, on the item that lies there or on the ground.
struct PatchFacts {
    const char* dressing;
    // Given as x and z in the tank, even for patches on items, so moving an item in `Drops` means
    // moving its patches too.
    Vector2 centre;
    // The half axes of an ellipse. Places outside it are dropped.
    Vector2 radii;
    float pieceScale;
    float density;
};

using enum Landing;

// clang-format off
/// What has fallen is in the way of what follows, so the stones come before the wood that spreads above them.
constexpr DropFacts Drops[] = {
    {.key = "RidgedRock",  .variant = 0, .size = 21,   .place = {-24.5f, -1}, .turn = 15,  .landing = Stands,  .depth = 3.6f, .moss = 0.35f},
    {.key = "RidgedRock",  .variant = 2, .size = 18,   .place = {25, 1},      .turn = -20, .landing = Stands,  .depth = 1.2f, .moss = 0.3f},
    {.key = "CraggyRock",  .variant = 0, .size = 9,    .place = {-15, -10},   .turn = 0,   .landing = Stands,  .depth = 2.4f, .moss = 0.35f},
    {.key = "RiverStone",  .variant = 0, .size = 5.5f, .place = {-7, -12},    .turn = 0,   .landing = Tumbles, .depth = 1.1f, .moss = 0},
    {.key = "Root",        .variant = 11, .size = 30,  .place = {-8, 6},      .turn = 0,   .landing = Stands,  .depth = 4.2f, .moss = 0.3f},
    {.key = "MossyBranch", .variant = 0, .size = 22,   .place = {19, 11},     .turn = 0,   .landing = Stands,  .depth = 1.5f, .moss = 0},
    {.key = "Driftwood",   .variant = 2, .size = 15.5f, .place = {18, -10}, .turn = 5,   .landing = Stands,  .depth = 2.6f, .moss = 0.25f},
    {.key = "RiverStone",  .variant = 1, .size = 6.5f, .place = {-27, -13},   .turn = 0,   .landing = Tumbles, .depth = 1.1f, .moss = 0},
    {.key = "CraggyRock",  .variant = 2, .size = 6,    .place = {11.5f, 1},   .turn = 0,   .landing = Tumbles, .depth = 1.4f, .moss = 0.3f},
    {.key = "Pebble",      .variant = 1, .size = 3.5f, .place = {9, -6},      .turn = 0,   .landing = Tumbles, .depth = 0.6f, .moss = 0},
    {.key = "Pebble",      .variant = 2, .size = 3,    .place = {-2, -14.5f}, .turn = 0,   .landing = Tumbles, .depth = 0.5f, .moss = 0},
    {.key = "MossBall",    .variant = 1, .size = 3.5f, .place = {6, -11},     .turn = 0,   .landing = Tumbles, .depth = 0.7f, .moss = 0},
};

// Each patch is tried on each paintable item. The centres therefore have to lie over the items
// they are meant for: the moss at (-27, -1) belongs to the rock dropped at (-24.5, -1).
constexpr PatchFacts OnItems[] = {
    {.dressing = "MossTufts", .centre = {-27, -1}, .radii = {5, 4},       .pieceScale = 1.2f, .density = 2},
    {.dressing = "MossTufts", .centre = {27, 1},   .radii = {4, 3},       .pieceScale = 1.2f, .density = 2},
    {.dressing = "Moss",      .centre = {-8, 5},   .radii = {8, 5},       .pieceScale = 0.6f, .density = 12},
    {.dressing = "Ferns",     .centre = {20, -9},  .radii = {1.6f, 1.6f}, .pieceScale = 3.5f, .density = 1},
    {.dressing = "Ferns",     .centre = {-18, 0},  .radii = {1.6f, 1.6f}, .pieceScale = 5,    .density = 1},
};

// Patches may overlap and may cross the path, because `PlantGround` filters out the places with
// too much sand.
constexpr PatchFacts OnGround[] = {
    {.dressing = "DwarfSwords", .centre = {28, 13},  .radii = {7, 4},   .pieceScale = 11,   .density = 4},
    {.dressing = "DwarfSwords", .centre = {-26, 13}, .radii = {10, 4},  .pieceScale = 13,   .density = 4},
    {.dressing = "DwarfSwords", .centre = {-12, 13}, .radii = {5, 4},   .pieceScale = 9,    .density = 4},
    {.dressing = "Hairgrass",   .centre = {-20, -5}, .radii = {22, 12}, .pieceScale = 2.4f, .density = 6},
    {.dressing = "Hairgrass",   .centre = {14, 10},  .radii = {6, 8},   .pieceScale = 3,    .density = 6},
    {.dressing = "Clover",      .centre = {26, -4},  .radii = {14, 12}, .pieceScale = 1.4f, .density = 2},
    {.dressing = "Pebbles",     .centre = {-2, -8},  .radii = {3, 7},   .pieceScale = 0.9f, .density = 0.12f},
    {.dressing = "Pebbles",     .centre = {10, -6},  .radii = {3, 8},   .pieceScale = 0.9f, .density = 0.12f},
};
// clang-format on

/// How far a mesh may be from its colliders.
constexpr float Tolerance = 0.6f;
/// Plants keep off the path, where there is more sand than this.
constexpr float MostSandUnderPlants = 0.35f;

float GroundHeightAt(const SceneHost& host, float x, float z) { return host.GetGround()->SampleWorldHeight(x, z, host.GetVolumeBounds()); }

void Require(bool holds, const DropFacts& drop, const char* otherwise) {
    if (!holds) throw InvalidOperationError(std::string(drop.key) + " " + otherwise + ".");
}

// Checks the mesh itself, vertex by vertex in world space, rather than its colliders. All vertices
// must be inside the glass, at least one must be near or below the ground, and at least one must
// stand clear of it.
void CheckPlace(const SceneHost& host, const PlacedItem& item, const DropFacts& drop) {
    auto vertices = item.GetMeshFilter()->sharedMesh->Vertices();
    item.GetTransform().TransformPoints(vertices);
    auto glass = host.GetVolumeBounds();
    // `Expand` adds to the whole size, so twice the tolerance moves each side out by 0.6.
    glass.Expand(2 * Tolerance);
    // Measured against the ground right below the vertex, so it also works on the slopes of the
    // banks.
    auto touchesGround = [&](const Vector3& vertex) { return vertex.y < GroundHeightAt(host, vertex.x, vertex.z) + Tolerance; };
    Require(std::ranges::all_of(vertices, [&](auto& vertex) { return glass.Contains(vertex); }), drop, "reaches through the glass");
    Require(std::ranges::any_of(vertices, touchesGround), drop, "doesn't lie on the ground");
    Require(!std::ranges::all_of(vertices, touchesGround), drop, "is buried");
}

// Builds the item first, since a drop needs its finished colliders and mesh, then places it,
// checks it and lets the coating grow over it.
Ref<DressablePart> Drop(SceneHost& host, const DropFacts& drop) {
    auto item = BuildItem(
        {.variant = drop.variant, .size = drop.size, .key = drop.key, .rotation = Quaternion::Euler(0, drop.turn, 0), .owner = &host});
    // The area reaches 0.25 to each side of the place, so the random choice shifts an item only
    // slightly. Items that stand skip the simulation and keep the rotation they were built with.
    DropRequest request{.area = {{drop.place.x, 0, drop.place.y}, Vector3::one * 0.25f},
                        .belowTopOnly = true,
                        .noSimulation = drop.landing == Stands,
                        .depthOther = drop.depth,
                        .depthGround = drop.depth};
    // A fixed seed makes the same drop come out of the same numbers in each run.
    SeededRandom random(drop.variant);
    // A drop freezes an item that is still moving when its time is up, and only the log tells of that.
    auto& log = World::Current().log;
    // Any entry written during the drop counts as a failure, whatever it says. Code that logs
    // while an item falls would therefore end the layout.
    auto loggedBefore = log.Entries().size();
    Require(item->TryDropPlace(PhysicsScene(), request, random), drop, "found no place");
    Require(log.Entries().size() == loggedBefore && item->IsAtRest(), drop, "didn't come to rest");
    CheckPlace(host, *item, drop);

    auto moss = ModelLibrary::GetInstance()->TryGetObject(CoatingNames::Moss);
    item->SetBlendTextures(moss, drop.moss, {}, 0);
    return item;
}

/// Returns places inside the patch, near enough to each other for their anchors to cover it.
std::vector<Vector2> PlacesIn(const PatchFacts& patch) {
    // Less than one radius, so that neighbouring anchors overlap.
    constexpr auto Step = DressingAnchor::PaintedRadius * 0.75f;
    std::vector<Vector2> places;
    // Starting at a whole multiple of the step keeps the patch's centre on the grid. With a step
    // of 2, a radius of 5 gives -4, -2, 0, 2 and 4. With a radius below the step the centre alone
    // remains, so no patch comes out empty.
    for (auto x = -std::floor(patch.radii.x / Step) * Step; x <= patch.radii.x; x += Step)
        for (auto z = -std::floor(patch.radii.y / Step) * Step; z <= patch.radii.y; z += Step)
            if (Vector2(x / patch.radii.x, z / patch.radii.y).SqrMagnitude() <= 1) places.push_back(patch.centre + Vector2(x, z));
    return places;
}

// Casts rays straight down from the top height, one for each place. The dressing is rebuilt once
// after all patches, not after each stroke.
void Dress(const SceneHost& host, DressablePart& item) {
    if (!item.IsPaintAllowed()) return;
    for (auto& patch : OnItems) {
        for (auto& place : PlacesIn(patch))
            item.PaintByRay(Ray({place.x, host.GetTopHeight(), place.y}, Vector3::down),
                            {.densityCap = patch.density, .pieceScale = patch.pieceScale}, ShapeRegistry::TryGet(patch.dressing));
    }
    item.RebuildDressing();
}

}

// Painting waits for the second loop, so all items lie in their final places and have passed their
// checks before any dressing is made. The result keeps the order of `Drops`.
std::vector<RestingItem> DropItems(SceneHost& host) {
    std::vector<RestingItem> items;
    for (auto& drop : Drops) items.push_back({drop.key, drop.variant, Drop(host, drop)});
    for (auto& resting : items) Dress(host, *resting.item);
    return items;
}

// Collects the anchors of all patches and hands them to the ground in one go. Patches with the
// same dressing share one list, as the three of `DwarfSwords` do.
void PlantGround(SceneHost& host) {
    auto& ground = *host.GetGround();
    DressingSource anchors;
    // Runs on across the patches, so no two anchors share a seed. Skipped places use up no number.
    std::int32_t seed = 0;
    for (auto& patch : OnGround) {
        auto isPlant = ShapeRegistry::TryGet(patch.dressing)->inFirstGroup;
        for (auto [x, z] : PlacesIn(patch)) {
            // The blend is the share of the path's material. On even ground halfway back, a bank
            // value of 0.4 leaves 0.37 and stays bare, while 0.5 leaves 0.23 and is planted.
            // Shapes outside the first group may lie on the path.
            if (isPlant && ground.SampleBlend(x, z) > MostSandUnderPlants) continue;
            auto position = DressingAnchor::PositionOn(ground.GetTransform(), {x, GroundHeightAt(host, x, z), z});
            anchors.GetOrAdd(patch.dressing)
                .push_back({.position = position,
                            .radius = DressingAnchor::PaintedRadius,
                            .densityCap = patch.density,
                            .seed = ++seed,
                            .pieceScale = patch.pieceScale,
                            .normal = Vector3::down});
        }
    }
    // The anchors have to be in place before the meshes are built from them.
    ground.InitScatter(anchors);
    ground.BuildScatterMeshes();
}

}
