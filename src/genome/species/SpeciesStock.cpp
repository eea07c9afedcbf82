#include "genome/species/SpeciesStock.h"
#include "engine/scene/World.h"
#include "genome/breeding/Breed.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/Tetras.h"

namespace game::SpeciesStock {

std::span<const SpeciesFacts> All() {
    static constexpr std::array Rows{species::RubyTetra};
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
