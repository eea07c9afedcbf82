#include "genome/species/SpeciesStock.h"
#include "engine/scene/World.h"
#include "genome/breeding/Breed.h"
#include "genome/species/Catfish.h"
#include "genome/species/Cichlids.h"
#include "genome/species/Damselfish.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/Gouramis.h"
#include "genome/species/Livebearers.h"
#include "genome/species/Loaches.h"
#include "genome/species/SharksAndRays.h"
#include "genome/species/Tangs.h"
#include "genome/species/Tetras.h"

namespace game::SpeciesStock {

std::span<const SpeciesFacts> All() {
    using namespace species;
    static constexpr std::array Rows{RubyTetra,     LanternTetra, VeilGuppy,  SilkFighter,  MoonAngel, SunDiscus,
                                     MaskedCatfish, RibbonLoach,  EmberClown, SapphireTang, LagoonRay, DuskShark};
    return Rows;
}

Ref<FishDesignRegistry> AddToScene() {
    if (auto existing = FishDesignRegistry::Instance()) return existing;
    std::vector<FishDesignRegistry::Entry> entries;
    for (const auto& facts : All()) entries.push_back({std::string(facts.name), DrawDesign(facts)});
    auto breeder = [](const FishCross& cross) { return BreedWithSeed(cross).design; };
    return New<engine::GameObject>("FishDesignRegistry")->AddComponent<FishDesignRegistry>(std::move(entries), breeder);
}

}
