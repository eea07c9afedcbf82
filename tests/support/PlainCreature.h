#pragma once
#include "rendering/ColorRemapPalette.h"
#include "rendering/RenderManager.h"
#include "world/ICreatureHolder.h"
#include "world/ISceneCreature.h"

namespace game {

/// A creature without a body. It faces -x and records the calls of its host.
struct PlainCreature : engine::Component, ISceneCreature {
    engine::GameObject& GetGameObject() const override { return Component::GetGameObject(); }
    engine::Transform& GetTransform() const override { return Component::GetTransform(); }
    const std::string& GetIdentity() const override { return identity; }
    int GetSeed() const override { return 0; }
    float GetSize() const override { return size; }
    std::optional<ColorRemapPalette> GetState() const override { return {}; }
    engine::Vector3 GetForward() const override { return engine::Vector3::left; }
    bool WantsFood() const override { return wantsFood; }
    bool IsPlaceholder() const override { return isPlaceholder; }
    int VertexCount() const override { return vertexCount; }
    Ref<ICreatureHolder> GetHolder() const override { return holder.Lock(); }
    void SetHolder(const Ref<ICreatureHolder>& newHolder) override { holder = newHolder; }
    void SetHost(const Ref<SceneHost>&) override {}
    void SetCamera(engine::Camera&) override {}
    void SetPosition(const engine::Vector3& position) override { GetTransform().SetPosition(position); }
    void SetRotation(const engine::Quaternion& rotation) override { GetTransform().SetRotation(rotation); }
    void SetSuspended(bool on) override {
        suspended = on;
        calls.emplace_back(on ? "suspend" : "revive");
    }
    void SetPaused(bool paused) override { calls.emplace_back(paused ? "pause" : "resume"); }
    void SetHighlighted(bool on) override { highlighted = on; }
    void SetLayer(int) override {}
    void ApplyPalette(const ColorRemapPalette&) override {}
    void OnSceneSettled() override { calls.emplace_back("settled"); }
    void PlaceNear(const engine::Vector3& point) override { SetPosition(point); }
    void OnSceneChanged() override { calls.emplace_back("changed"); }
    void Signal() override { calls.emplace_back("signal"); }
    void UpdateDetail(const engine::Camera& camera) override {
        ++detailUpdates;
        viewer = &camera;
    }
    void PrepareForCapture() override {}
    void PrepareForPortrait() override {}

    std::string identity = "Guppy";
    float size = RenderManager::RoundSize(5);
    bool isPlaceholder = false;
    bool wantsFood = false;
    bool suspended = false;
    bool highlighted = false;
    int vertexCount = 100;
    WeakRef<ICreatureHolder> holder;
    std::vector<std::string> calls;
    int detailUpdates = 0;
    const engine::Camera* viewer = nullptr;   ///< for which it has chosen its detail
};

}
