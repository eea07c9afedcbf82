#include "creatures/fish/CreatureBuildData.h"
#include "genome/body/FinPreparation.h"
#include "genome/body/generators/EyeGenerator.h"

namespace game {

static MeshSampler PlanMesh(FishDesign& design, const BodySurface& shape, const RenderProfile& profile, float size,
                            const BodyPlacement& placement) {
    EyeGenerator::Place(design, shape);
    MeshSampler sampler(design, shape, profile, size);
    sampler.offset = placement.ScaledOffset();
    return sampler;
}

CreatureBuildData::CreatureBuildData(FishDesign& fishDesign, const RenderProfile& renderProfile, float length)
    : design(fishDesign),
      profile(renderProfile),
      size(length),
      placement{.modelScale = size / 100, .bandOffset = design.ComputeBandOffset()},
      shape(design),
      volume(design.EstimateBodyVolume(size)),
      sampler(PlanMesh(design, shape, profile, size, placement)) {
    for (auto* fin : design.GetAllParts()) PrepareFin(*fin, shape, sampler.Detail(), size);
}

}
