#pragma once
#include "creatures/fish/body/BodyPlacement.h"
#include "genome/FishDesign.h"
#include "genome/body/DesignBodySurface.h"
#include "genome/body/MeshSampler.h"

namespace game {

/// What the steps of one fish's assembly share. It exists only while the fish is built.
class CreatureBuildData {
public:
    /// Takes a built design. Lays out its soft fins for this size, and places its eye.
    CreatureBuildData(FishDesign& design, const RenderProfile& profile, float size);
    CreatureBuildData(const CreatureBuildData&) = delete;

    FishDesign& design;
    const RenderProfile& profile;
    const float size;
    const BodyPlacement placement;
    const DesignBodySurface shape;
    /// In cubic centimetres; also the body's mass.
    const float volume;
    const MeshSampler sampler;
};

}
