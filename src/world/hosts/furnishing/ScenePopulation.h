#pragma once
#include "world/hosts/furnishing/PlacementRecord.h"
#include "world/items/ModelLibrary.h"

namespace game {

/// Creates the items of placement rules, and leaves them waiting to be settled.
/// Only the seed of a scene is stored, so the order of random numbers must never change.
class ScenePopulation {
public:
    /// `ready` is called once for each item that is created.
    ScenePopulation(PlacementSceneHost& host, SeededRandom& random, bool mirrored, ScenePartReadyHandler ready);

    /// Appends the rule's items to `parts`. A candidate that is missing, or whose key is unknown, gives none.
    void Apply(const PlacementRule& rule, std::vector<PendingPart>& parts);

private:
    struct Model {
        std::string key;
        std::optional<int> variant;   ///< stands in for the seed
    };

    Ref<PlacedItem> CreateListed(const PlacementRecord& record);
    Ref<PlacedItem> CreateRandom(PlacementRecord& record);
    Ref<PlacedItem> CreateComposite(const Ref<CompositeDefinition>& definition, const PlacementRecord& record);
    Ref<PlacedItem> CreateModel(const Model& model, const PlacementRecord& record);
    /// Without a selector, a name is drawn. Returns nothing for a key that the library doesn't know.
    std::optional<Model> ModelOf(const PlacementCandidate& candidate, std::optional<int> selector);
    void DrawSizeAndRotation(const Model& model, PlacementRecord& record);
    float DrawScale(const PlacementRule& rule);
    engine::Quaternion DrawRotation(RotationMode mode);
    engine::Vector3 CreationPosition(const PlacementRecord& record) const;
    ScenePartReadyHandler HandlerFor(const PlacementRecord& record) const;

    PlacementSceneHost& host_;
    SeededRandom& random_;
    const bool mirrored_;
    const ScenePartReadyHandler ready_;
    const Ref<ModelLibrary> library_;
    const std::vector<std::string> modelKeys_;
    const float floorSize_;   ///< the shorter side of the floor
};

}
