#pragma once
#include "engine/assets/Mesh.h"
#include "engine/assets/MeshLevels.h"

namespace game {

/// What `LevelBuilder` keeps of a mesh besides its shape.
struct LevelFacts {
    /// Each side of a leaf has triangles of its own, at the same places.
    bool twoSided = false;
    /// How far a joint may get off the line between its neighbours, as a fraction of its distance from the one before. Unbent, the mesh doesn't show
    /// where it needs its vertices.
    float jointBend = 0.1f;
    /// How far a vertex counts as displaced by a colour or an opacity of 1 instead of 0, so that patterns in the colours are kept.
    float colourRelief = 0;
};

/// Makes the levels with which distant cameras draw a mesh. Each connected piece is reduced on its own, and keeps its area,
/// so that a plant loses no leaves.
///
///     LevelBuilder::Start(*mesh, {.twoSided = true});
namespace LevelBuilder {

std::vector<engine::MeshLevel> Build(const engine::Mesh& mesh, const LevelFacts& facts = {});
/// Gives the mesh levels that another thread builds. Does nothing in a world that draws nothing.
/// The mesh may change meanwhile, but not its triangles.
void Start(engine::Mesh& mesh, const LevelFacts& facts = {});

}

}
