/*
 * Maps each form to the numbers that shape its pieces. The kind of facts in a row also chooses the
 * shader and the builder's input, so moving a form to another kind changes how its pieces are
 * made, not just how they look. Named presets hold what several rows share.
 */
#include "world/dressing/shapes/ScatterForms.h"

namespace game {

namespace {

struct FormRow {
    ScatterForm form;
    ShapeFacts shape;
};

using enum ScatterForm;

// clang-format off
constexpr CopyFacts Leafy   {.avoidsSolids = true, .bendsNormals = true};
// Unlike `Leafy`, these aren't tested against solids, so they may lie against or partly in them.
constexpr CopyFacts Cover   {.bendsNormals = true};
constexpr CopyFacts Tumbled {.avoidsSolids = true, .tumbles = true};
// Heights run from a quarter of the radius to the whole of it, and the atlas offers four pictures.
constexpr ConeFacts Funnel  {.sides = 4, .minHeight = 0.25f, .maxHeight = 1, .largeFactor = 2, .atlas = {.columns = 2, .rows = 2}};

// At the rim of a patch a strand is shown at 0.3 to 0.75 of its size, and grows to the full size
// with depth: a rim size of 0.5 gives 0.75 halfway in.
constexpr StrandHabit Grassy   {.sizeAtRim = {0.3f, 0.75f}, .strayAtRim = 0.9f, .footSpread = 0.3f, .straightness = 0.6f};
constexpr StrandHabit Rosulate {.sizeAtRim = {0.5f, 1}, .strayAtRim = 0.3f, .footSpread = 0.08f, .straightness = 0.2f};
// With a creep of 0.8, a strip reaches from 0.32 of its shown length behind the root to 0.48 ahead
// of it.
constexpr StrandHabit Creeping {.size = 1.7f, .sizeAtRim = {0.5f, 1.2f}, .height = 0.35f, .creep = 0.8f};
constexpr StrandHabit Tufted   {.footSpread = 0.12f, .height = 0.8f, .creep = 0.4f};

// Rows are found by form, so their order is free. Only strands with more than three rings, here
// the two narrow tufts, get distant triangles.
constexpr FormRow Forms[] = {
    {UprightMesh,       CopyFacts{.avoidsSolids = true, .uprightOnly = true}},
    {FirstLeafyMesh,    Leafy},
    {SecondLeafyMesh,   Leafy},
    {FirstCoverMesh,    Cover},
    {SecondCoverMesh,   Cover},
    {ThirdCoverMesh,    Cover},
    {FirstTumbledMesh,  Tumbled},
    {SecondTumbledMesh, Tumbled},
    {FlattenedMesh,     CopyFacts{.avoidsSolids = true, .tumbles = true, .minExtentOnly = true, .flattened = true, .spacing = 0.25f}},
    {PackedMesh,        CopyFacts{.avoidsSolids = true, .tumbles = true, .minExtentOnly = true, .spacing = 0.25f}},

    {CrossedBlade,      StrandFacts{.rings = 3, .width = 0.33f, .crossed = true, .atlas = {.columns = 2}}},
    {BladeTuft,         StrandFacts{.rings = 4, .width = 0.08f, .atlas = {.columns = 5}, .twist = 180, .maxPerPoint = 5, .habit = Rosulate}},
    {NarrowTuft,        StrandFacts{.rings = 4, .width = 0.04f, .atlas = {.columns = 6}, .twist = 180, .maxPerPoint = 6, .habit = Grassy}},
    {BroadTuft,         StrandFacts{.rings = 2, .width = 1, .atlas = {.columns = 2, .rows = 2}, .twist = 45, .maxPerPoint = 4, .habit = Tufted}},
    {ShortBlade,        StrandFacts{.rings = 2, .width = 0.4f, .crossed = true, .tests = false, .upright = false, .habit = Creeping}},

    {FirstCone,         Funnel},
    {SecondCone,        Funnel},
    {ShallowCone,       ConeFacts{.sides = 4, .minHeight = 0.3f, .maxHeight = 0.6f, .largeFactor = 1.5f, .atlas = {.columns = 2, .rows = 2}}},
    {RoundCone,         ConeFacts{.sides = 6, .minHeight = 0.325f, .maxHeight = 0.6f}},

    {TaperedStalk,      LatheFacts{.profile = LatheProfile::Tapered, .thickness = 0.1f, .oneColour = true}},
    {BulbedStalk,       LatheFacts{.profile = LatheProfile::Bulbed, .thickness = 0.13f}},
    {ThinStalk,         LatheFacts{.profile = LatheProfile::Tapered, .thickness = 0.06f, .oneColour = true, .tests = false}},

    {Rosette,           RosetteFacts{.spokes = 8}},
    {Star,              StarFacts{}},
};
// clang-format on

}

const ShapeFacts* ShapeOf(ScatterForm form) {
    auto row = std::ranges::find(Forms, form, &FormRow::form);
    // The pointer leads into the constant table, so it stays valid for the whole run.
    return row == std::end(Forms) ? nullptr : &row->shape;
}

}
