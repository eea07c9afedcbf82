#pragma once
#include "creatures/fish/Creature.h"
#include "world/ICreatureFactory.h"

namespace game {

/// Which fish of a design is wanted.
struct CreatureRequest {
    int variant = 0;
    float size = 10;
    std::optional<ColorRemapPalette> palette = std::nullopt;
};

/// Makes fish with the render manager's active profile.
class CreatureFactory : public ICreatureFactory {
public:
    /// Returns an empty reference for an empty design.
    static Ref<Creature> BuildCreature(const Ref<FishDesign>& design, int variant, float size);
    /// Builds the species or bred design of that name and adds it to the host, if there is one.
    /// Returns an empty reference, and creates nothing, when the registry finds no design: names come from saved tanks.
    static Ref<Creature> SpawnByName(std::string_view name, const Ref<SceneHost>& host, const CreatureRequest& request);
    /// Builds the registered design with this design's name, like `SpawnByName`. Returns an empty reference for an empty design.
    static Ref<Creature> InstantiateByName(const Ref<FishDesign>& design, const Ref<SceneHost>& host, const CreatureRequest& request);

    Ref<ISceneCreature> CreateResized(const ISceneCreature& original, float size) override;
    Ref<ISceneCreature> Stock(SceneHost& host, const Ref<FishDesign>& design, float size) override;
};

}
