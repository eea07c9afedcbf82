#include "genome/body/PartMeshBuilder.h"
#include "genome/breeding/Breed.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/SharksAndRays.h"
#include "genome/species/SpeciesStock.h"
#include "rendering/stock/RenderStock.h"
#include "scenes/pictures/IdentityRefEntry.h"
#include "support/FishMesh.h"
#include "support/SceneTest.h"

namespace game {
namespace {

struct PortraitTest : SceneTest {
    PortraitTest() { RenderStock::AddToScene(RenderQuality::Small); }

    /// At full detail, whatever the device shows.
    int IndicesOfPortrait(FishDesign& design) const {
        DesignBodySurface surface(design);
        MeshSampler sampler(design, surface, *profile, IdentityRefEntry::FishLength);
        StillRig rig;
        return int(SweptBodyMesh(sampler, rig).Build(rig)->Triangles().size());
    }

    Ref<RenderProfile> profile = RenderStock::CreateProfile(RenderQuality::Full);
};

TEST_F(PortraitTest, BreedsOfTheSharkFitIntoAMeshWithRoomToSpare) {
    auto shark = DrawDesign(species::DuskShark);   // has the finest gills
    for (auto& facts : SpeciesStock::All()) {
        if (facts.name == species::DuskShark.name || (int(facts.suitedWaters) & int(species::DuskShark.suitedWaters)) == 0) continue;
        auto mate = DrawDesign(facts);
        for (int variant = 0; variant < BreedingPlan::GetVariantCount(*shark, *mate); variant += 3) {
            auto child = BreedWithSeed({shark, mate, variant}).design;
            EXPECT_LT(IndicesOfPortrait(*child), PartMeshBuilder::MaxIndices * 0.9) << child->name;
        }
    }
}

}
}
