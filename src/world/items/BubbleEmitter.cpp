#include "world/items/BubbleEmitter.h"
#include "core/EngineObjects.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshFilter.h"
#include "rendering/ShaderNames.h"
#include "world/glass/ShellPiece.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/items/BubbleCollisionRelay.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

namespace {

constexpr float GroundSearchDepth = 1000;
constexpr int MaxClampRounds = 10;
constexpr float StartDelay = 0.05f;
constexpr float ColumnRadius = 1.5f;
constexpr float TriggerHeight = 10;
constexpr Color ColumnColour{1, 0.92156863f, 0.015686275f, 1};

float ClampSize(float size) { return size > BubbleEmitter::MinSize ? std::min(size, BubbleEmitter::MaxSize) : BubbleEmitter::MinSize; }

Ref<ParticleSystem> CreateStream(GameObject& visual, const Ref<Material>& material) {
    auto object = New<GameObject>("Bubbles", &visual.GetTransform());
    object->SetLayer(visual.Layer());
    object->GetTransform().SetLocalEulerAngles({-90, 0, 0});
    return BubbleEmitter::AddStream(*object, material);
}

}

Ref<ParticleSystem> BubbleEmitter::AddStream(GameObject& object, const Ref<Material>& material) {
    auto stream = object.AddComponent<ParticleSystem>();
    stream->SetSharedMaterial(material);
    stream->shadowCastingMode = ShadowCastingMode::Off;
    stream->shape.angle = 5;
    // The shader takes red as the number that sets a bubble apart from the others.
    stream->main.startColor = {Color(0, 1, 1, 1), Color::white};
    stream->main.maxParticles = 2000;
    return stream;
}

Ref<BubbleEmitter> BubbleEmitter::Create(const Ref<SceneHost>& host, float size, std::optional<Vector3> position) {
    auto object = New<GameObject>("Bubble emitter");
    auto emitter = object->AddComponent<BubbleEmitter>();
    emitter->size_ = ClampSize(size);
    emitter->Initialize(host ? *host : *WorldManager::Instance()->GetDefaultSceneHost(), PartMotion::Dynamic);
    emitter->SetHost(host);
    // Fish look for obstacles on the items' layer, triggers too, but bubbles are in nobody's way.
    object->SetLayer(WorldManager::Instance()->Layers().plantLayer);
    emitter->hostPaused_ = host && host->Contents().IsPaused();
    emitter->bubbleMaterial_ = New<Material>(Shader::Find(Shaders::Bubble));
    if (position) emitter->SetPosition(*position);
    emitter->Rebuild();

    auto trigger = object->AddComponent<CapsuleCollider>();
    trigger->SetTrigger(true);
    trigger->SetRadius(ColumnRadius);
    trigger->SetHeight(TriggerHeight);
    trigger->SetCenter({0, TriggerHeight / 2, 0});
    emitter->colliders_ = {trigger};
    return emitter;
}

bool BubbleEmitter::IsLightingOptionOn() { return WorldManager::Instance()->Options().Values().continuousReflections; }

void BubbleEmitter::Release() {
    ShowColumn(false);
    stream_ = {};
    Destroy(std::exchange(bubbleMaterial_, {}));
    DressablePart::Release();
    built_ = false;
}

// The stream

float BubbleEmitter::Coarseness() const { return Mathf::Clamp01((size_ - MinSize) / (MaxSize - MinSize)); }

void BubbleEmitter::SetSize(float size) {
    if (!stream_ || Mathf::Approximately(ClampSize(size), size_)) return;
    size_ = ClampSize(size);
    EngineObjects::DeactivateAndDestroy(&stream_->GetGameObject());
    Rebuild();
}

void BubbleEmitter::SetupParticles() {
    auto host = GetHost();
    auto speed = 30 - 18 * Coarseness();
    auto width = 0.5f + 1.5f * Coarseness();
    stream_ = CreateStream(*visual_, bubbleMaterial_);
    stream_->main.startSpeed = {speed, 1.25f * speed};
    stream_->main.startSize = {width, 1.66f * width};
    stream_->main.startLifetime = Alive(host) ? (host->GetTopHeight() - GetPosition().y) / speed : 1;
    stream_->emission.rateOverTime = 200 - 170 * Coarseness();
    stream_->shape.radius = EmitterRadius();
    if (Alive(host)) BurstAtSurface(*host);
    FormStream();
    if (paused_ || hostPaused_) stream_->Pause();
    else stream_->Play();
}

void BubbleEmitter::BurstAtSurface(SceneHost& host) {
    auto& surface = host.GetSurface();
    if (!Alive(surface)) return;
    stream_->collision = {.plane = surface->Underside(), .sendCollisionMessages = true};
    stream_->GetGameObject().AddComponent<BubbleCollisionRelay>(*stream_, *surface);
}

void BubbleEmitter::FormStream() { stream_->Simulate(stream_->main.startLifetime.max); }

void BubbleEmitter::SetVisualHidden(bool hidden) {
    DressablePart::SetVisualHidden(hidden);
    if (!hidden && stream_) FormStream();
}

void BubbleEmitter::SetPaused(bool paused) {
    paused_ = paused;
    if (!stream_) return;
    if (paused) stream_->Pause();
    else stream_->Play();
}

void BubbleEmitter::SetHostPaused(bool paused) {
    hostPaused_ = paused;
    if (!stream_) return;
    if (paused) stream_->Pause();
    else if (!paused_ && !(pendingStart_ && pendingStart_->IsRunning())) DelayedStart();
}

void BubbleEmitter::DelayedStart() {
    pendingStart_ = StartCoroutine([this, hasWaited = false]() mutable {
        if (!hasWaited) {
            hasWaited = true;
            return Wait::Seconds(StartDelay);
        }
        if (stream_ && !paused_ && !hostPaused_) stream_->Play();
        return Wait::Done();
    });
}

void BubbleEmitter::Update() {
    auto host = GetHost();
    if (!onTerrain_ || !Alive(host) || host->GetWorld().Options().Values().paused) return;
    puffTimer_ -= Time::DeltaTime();
    if (puffTimer_ > 0) return;
    auto puffSize = 10 + 20 * Coarseness();
    if (auto& ground = host->GetGround(); Alive(ground)) ground->EmitDustAt(GetPosition(), Random::Range(puffSize, 1.5f * puffSize));
    puffTimer_ = 0.1f - 0.05f * Coarseness();
}

// The pose

void BubbleEmitter::SetPosition(const Vector3& position) { GetTransform().SetPositionAndRotation(position, Quaternion::identity); }

void BubbleEmitter::SetPositionOnGround(const Vector3& position) {
    SetPosition(position);
    FollowGround();
}

void BubbleEmitter::PlaceAt(Vector3 position) {
    if (auto host = GetHost()) {
        for (int round = 0; round < MaxClampRounds; ++round)
            if (!host->ClampInside(position, {EmitterRadius(), 0, EmitterRadius()})) break;
    }
    SetPositionOnGround(position);
}

void BubbleEmitter::FollowGround() {
    auto host = GetHost();
    auto position = GetPosition();
    std::optional<RaycastHit> hit;
    if (host) {
        QueryFilter filter{LayerMask::Of({host->GetWorld().Layers().itemLayer}), QueryTriggerInteraction::Ignore};
        hit = Physics::Raycast(Ray({position.x, host->GetTopHeight(), position.z}, Vector3::down), GroundSearchDepth, filter);
    }
    onTerrain_ = hit && As<TerrainCollider>(hit->collider);
    position.y = hit ? hit->point.y : host ? host->GetFloorHeight() : 0;
    GetTransform().SetPosition(position);
    MoveColumn();
    if (stream_) stream_->main.startLifetime = host ? (host->GetTopHeight() - position.y) * 2 / stream_->main.startSpeed.max : 1;
}

// The column

void BubbleEmitter::SetHeld(bool held) {
    if (held_ == held) return;
    held_ = held;
    ShowColumn(held);
}

void BubbleEmitter::ShowColumn(bool show) {
    if (!show) {
        EngineObjects::DeactivateAndDestroy(std::exchange(column_, {}));
        Destroy(std::exchange(columnMaterial_, {}));
        return;
    }
    auto host = GetHost();
    if (Alive(column_) || !host) return;
    column_ = New<GameObject>("Column", &GetTransform());
    column_->SetLayer(host->GetWorld().Layers().itemRenderLayer);
    column_->GetTransform().SetLocalScale({ColumnRadius, host->GetTopHeight() - host->GetFloorHeight(), ColumnRadius});
    columnMaterial_ = New<Material>(Shader::Find(Shaders::MarkerColumn));
    columnMaterial_->SetColor(ShaderProperties::HighlightColour, ColumnColour);
    column_->AddComponent<MeshFilter>(GetColumnMesh());
    AddPlainRenderer(*column_, {columnMaterial_});
    MoveColumn();
}

void BubbleEmitter::MoveColumn() {
    if (auto host = GetHost(); host && Alive(column_))
        column_->GetTransform().SetPosition({GetPosition().x, host->GetFloorHeight(), GetPosition().z});
}

}
