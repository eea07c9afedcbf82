#pragma once
#include "world/items/CompositeDefinition.h"
#include "world/items/DressablePart.h"

namespace game {

/// An item that is assembled from several models, its members. It has one body, with the colliders and the mass of them all.
/// It is reported ready once its members are, in the frame after its creation at the earliest. A member that can't be made is left out;
/// without any the composite stays unbuilt.
class CompositeItem final : public PlacedItem {
public:
    static Ref<CompositeItem> Create(SceneHost& host, const CompositeDefinition& definition, float size);

    const std::vector<Ref<DressablePart>>& Members() const { return members_; }
    /// Removes the dressing of these groups from every member.
    void ExportMembers(DressingGroups groups);

    // These act on every member too.
    void Freeze() override;
    void Unfreeze() override;
    void SetPose(const engine::Vector3& position, const engine::Quaternion& rotation) override;
    void SetVisualHidden(bool hidden) override;
    void ApplyAppearance() override;
    void SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                          float secondAmount) override;
    void SeedAnchors(const SeedingRequest& request, SeededRandom& random) override;
    void OnHostRebuilt() override;
    void OnHostCleared() override;

    void Start() override { CountReady(); }
    /// Destroys the members. The composite is unbuilt from then on.
    void Release() override;

private:
    void RequestParts(const CompositeDefinition& definition);
    void OnPartReady(const Ref<ScenePart>& part);
    void CountReady();

    std::vector<Ref<DressablePart>> members_;
    int pendingParts_ = 1;   ///< `Start` counts as one, so that the creator has time to register
    float mass_ = 0;
};

}
