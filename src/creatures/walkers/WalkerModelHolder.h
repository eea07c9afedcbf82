#pragma once
#include "creatures/prefabs/ModelHolder.h"

namespace game {

class LeggedWalker;
class WalkerEntry;

/// A walker as its host knows it.
class WalkerModelHolder : public ModelHolder {
public:
    /// Returns a holder without a model on a scene object of its own, and adds it to the host, if there is one.
    static Ref<WalkerModelHolder> Create(const Ref<WalkerEntry>& entry, const Ref<SceneHost>& host = {});
    /// Returns a holder like `Create`'s for the registry's entry of that name. The model follows in a later frame, unless its load fails.
    /// Returns an empty reference, and creates nothing, for an unknown name.
    static Ref<WalkerModelHolder> SpawnByName(std::string_view name, const Ref<SceneHost>& host = {});

    explicit WalkerModelHolder(const Ref<WalkerEntry>& entry);

    /// In a host, the walker is put down somewhere on the ground. Ignores an empty reference; a second model throws.
    void TakeModel(const Ref<LeggedWalker>& walker);
    /// Empty until the model has arrived.
    const Ref<LeggedWalker>& Walker() const { return walker_; }

    void SetPosition(const engine::Vector3& position) override;
    void SetRotation(const engine::Quaternion& rotation) override;
    void OnSceneChanged() override;

private:
    void ApplyRest(bool paused, bool suspended) override;
    void ApplyGrowth(float growth) override;
    void ShowRecoloured(const Ref<engine::RenderTexture>& texture) override;
    std::optional<ScenePose> FindPlace(const SceneHost& host, engine::Bounds water) override;
    float Reach() const override;

    Ref<LeggedWalker> walker_;
};

}
