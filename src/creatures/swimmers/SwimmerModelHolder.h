#pragma once
#include "creatures/prefabs/ModelHolder.h"

namespace game {

class FishBody;
class SwimmerEntry;

/// A prepared swimmer as its host knows it.
class SwimmerModelHolder : public ModelHolder {
public:
    /// Returns a holder without a model on a scene object of its own, and adds it to the host, if there is one.
    static Ref<SwimmerModelHolder> Create(const Ref<SwimmerEntry>& entry, const Ref<SceneHost>& host = {});
    /// Returns a holder like `Create`'s for the registry's entry of that name. The model follows in a later frame, unless its load fails.
    /// Returns an empty reference, and creates nothing, for an unknown name.
    static Ref<SwimmerModelHolder> SpawnByName(std::string_view name, const Ref<SceneHost>& host = {});

    explicit SwimmerModelHolder(const Ref<SwimmerEntry>& entry);
    ~SwimmerModelHolder() override;

    /// The swimmer is fully grown until its record says otherwise. Ignores an empty reference; a second model throws.
    void TakeModel(const Ref<FishBody>& fish);
    /// Empty until the model has arrived.
    const Ref<FishBody>& GetFish() const { return fish_; }

    void SetPosition(const engine::Vector3& position) override;
    void SetRotation(const engine::Quaternion& rotation) override;
    void OnSceneChanged() override {}
    void Signal() override;

private:
    void ApplyRest(bool paused, bool suspended) override;
    void ApplyGrowth(float growth) override;
    void ShowRecoloured(const Ref<engine::RenderTexture>& texture) override;
    std::optional<ScenePose> FindPlace(const SceneHost& host, engine::Bounds water) override;
    float Reach() const override;

    Ref<FishBody> fish_;
};

}
