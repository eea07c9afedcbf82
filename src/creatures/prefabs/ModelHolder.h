#pragma once
#include "creatures/prefabs/PrefabEntry.h"
#include "engine/math/Shapes.h"
#include "rendering/ColorRemapPalette.h"
#include "world/ISceneCreature.h"

namespace engine {
class SkinnedMeshRenderer;
}

namespace game {

struct ScenePose;

/// Represents a prepared creature in its host from the request on. It stores the calls that arrive while the model is loading,
/// and passes it on when the model arrives. The model grows with the record that holds it, and is destroyed with this object.
class ModelHolder : public engine::Component, public ISceneCreature {
public:
    /// Null until the model has arrived.
    engine::SkinnedMeshRenderer* Skin() const;

    engine::GameObject& GetGameObject() const override { return Component::GetGameObject(); }
    /// The model's, once there is one.
    engine::Transform& GetTransform() const override;
    const std::string& GetIdentity() const override { return entry_->name; }
    int GetSeed() const override { return 0; }
    /// The size when fully grown, so a host never finds it outgrown.
    float GetSize() const override { return entry_->maxSize; }
    std::optional<ColorRemapPalette> GetState() const override { return palette_; }
    bool IsPlaceholder() const override { return true; }
    int VertexCount() const override;
    engine::Vector3 GetForward() const override { return GetTransform().Forward(); }
    bool WantsFood() const override { return false; }

    Ref<ICreatureHolder> GetHolder() const override;
    void SetHolder(const Ref<ICreatureHolder>& holder) override;
    void SetHost(const Ref<SceneHost>& host) override;
    void SetCamera(engine::Camera& /*camera*/) override {}

    void SetSuspended(bool suspended) override;
    void SetPaused(bool paused) override;
    void SetHighlighted(bool highlighted) override;
    void SetLayer(int layer) override;
    /// The default palette brings the model's own colours back.
    void ApplyPalette(const ColorRemapPalette& palette) override;

    void OnSceneSettled() override;
    void PlaceNear(const engine::Vector3& point) override;
    bool RestsOnGround() const override { return true; }
    void Signal() override {}
    void UpdateDetail(const engine::Camera& /*camera*/) override {}
    void PrepareForCapture() override {}
    void PrepareForPortrait() override;

    void Update() override;
    void OnApplicationQuit() override { quitting_ = true; }
    void OnDestroy() override;

protected:
    explicit ModelHolder(Ref<PrefabEntry> entry) : entry_(std::move(entry)) {}

    /// Takes the model below this object and brings it up to date. Call it once.
    void Adopt(engine::GameObject& model, engine::SkinnedMeshRenderer& skin);

    // These are called only while there is a model.
    virtual void ApplyRest(bool paused, bool suspended) = 0;
    /// `growth` is the fraction of the full size, at most 1.
    virtual void ApplyGrowth(float growth) = 0;
    /// The model owns the texture from now on. An empty one brings its own colours back.
    virtual void ShowRecoloured(const Ref<engine::RenderTexture>& texture) = 0;
    /// Returns a free place on the ground in this part of the host's volume.
    virtual std::optional<ScenePose> FindPlace(const SceneHost& host, engine::Bounds water) = 0;
    /// How far it reaches to its sides.
    virtual float Reach() const = 0;

private:
    std::optional<ScenePose> FindPlaceNear(const SceneHost& host, const engine::Vector3& point);
    void RefreshGrowth();
    void RefreshLook();
    void RefreshColours();

    const Ref<PrefabEntry> entry_;
    Ref<engine::GameObject> model_;
    Ref<engine::SkinnedMeshRenderer> skin_;
    WeakRef<ICreatureHolder> holder_;
    WeakRef<SceneHost> host_;
    std::optional<ColorRemapPalette> palette_;
    std::optional<int> layer_;
    std::optional<engine::Vector3> wantedPlace_;   ///< until it has been placed there
    bool paused_ = false;
    bool suspended_ = false;
    bool highlighted_ = false;
    bool quitting_ = false;
};

}
