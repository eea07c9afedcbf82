#include "creatures/fins/FinCloth.h"
#include "core/EngineObjects.h"
#include "creatures/fins/FinBuilder.h"
#include "engine/physics/Collider.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshFilter.h"
#include "genome/FishDesign.h"
#include "genome/body/BoneWeightSource.h"
#include "genome/body/MeshSampler.h"
#include "world/manager/WorldLayers.h"

namespace game {

using namespace engine;

namespace {

constexpr FinKind FoldingKinds[]{FinKind::Dorsal,   FinKind::Anal,           FinKind::Pelvic,
                                 FinKind::Pectoral, FinKind::MirroredPelvic, FinKind::MirroredPectoral};

/// A ray is tested for contacts from this fraction of the mean of the body's length and height on.
constexpr float TipShare = 0.66f;

}

void FinCloth::Init(const FinClothSetup& setup) {
    if (sim_) throw InvalidOperationError("The fins are built already.");
    Build(setup);
    RegisterTips((setup.sampler.Design().sideOutline.GetSize().y + 100) * 0.5f * setup.weightSource.GetScale() * TipShare);
    body_ = setup.body;
    isSuspended_ = setup.isSuspended;
    contactLayers_ = WorldLayers::Of(setup.profile).PhysicalMask();

    sim_->SyncAll();
    mesh_ = New<Mesh>();
    finMesh_.Upload(*mesh_);
    GetGameObject().AddComponent<MeshFilter>(mesh_);
    renderer_ = GetGameObject().AddComponent<MeshRenderer>();
    renderer_->SetSharedMaterial(setup.material);
    renderer_->shadowCastingMode = ShadowCastingMode::Off;
    renderer_->receiveShadows = false;
}

void FinCloth::Build(const FinClothSetup& setup) {
    // Nothing is kept until all fins are built, so that a failure leaves the component as it was.
    auto sim = std::make_unique<ClothSim>(RigSkeleton(setup.bones, setup.bindPoses));
    FinMesh mesh;
    std::vector<FiledAnchor> filed;
    FinBuilder builder(setup.sampler, setup.weightSource, *sim, mesh);
    auto buildSurface = [&](const FishPart& fin, FinKind kind) {
        for (auto* anchor : builder.BuildMesh(fin, kind))
            if (!fin.unfiled) filed.push_back({anchor, kind, false});
    };
    for (auto* fin : setup.sampler.Design().GetAllParts()) {
        buildSurface(*fin, fin->kind);
        if (fin->IsPaired()) buildSurface(*fin, fin->IsCrossPart() ? FinKind::MirroredPectoral : FinKind::MirroredPelvic);
    }
    sim_ = std::move(sim);
    finMesh_ = std::move(mesh);
    filedAnchors_ = std::move(filed);
}

void FinCloth::RegisterTips(float minLength) {
    for (auto kind : FoldingKinds) {
        bool present = false;
        for (auto& filed : filedAnchors_) {
            if (filed.kind != kind) continue;
            filed.isTip = filed.anchor->GetLength() >= minLength;
            present = true;
        }
        if (present) folds_.push_back({.kind = kind});
    }
}

void FinCloth::DestroyMesh() { EngineObjects::DestroyComponentObject(mesh_); }

ClothSim& FinCloth::Sim() const {
    if (!sim_) throw NullReferenceError("The fins are not built yet.");
    return *sim_;
}

void FinCloth::SetLayer(int layer) {
    GetGameObject().SetLayer(layer);
    SyncParticles();
}

void FinCloth::UpdateWithBounds(const Bounds& bounds) {
    if (detached_) {
        // A body that was put elsewhere takes its fins along: they would trail behind it for a frame.
        leftBehind_ |= !mesh_->bounds.Intersects(bounds);
        mesh_->bounds = bounds;
    }
    if (renderer_->IsVisible()) StepIf(true);
    else leftBehind_ = detached_;
}

void FinCloth::StepIf(bool force) {
    if (!force && !detached_) return;
    CatchUp();
    // A fish has still swum in the frame in which it is suspended. Its fins follow it once more, or they would stay stretched.
    const bool wasSuspended = wasSuspended_;
    wasSuspended_ = IsSuspended();
    if (wasSuspended && wasSuspended_) Sim().CarryPoints();
    else Sim().Step(Time::DeltaTime());
    Rebuild();
}

void FinCloth::Rebuild() {
    auto viewer = viewer_.Lock();
    RebuildMesh(Alive(viewer) ? viewer.Get() : nullptr);
}

void FinCloth::RebuildMesh(const Transform* eye) {
    CatchUp();
    finMesh_.Rebuild(*mesh_, eye ? eye->Position() : Vector3::zero);
}

void FinCloth::SyncParticles() {
    Sim().SyncAll();
    leftBehind_ = detached_;
}

void FinCloth::CatchUp() {
    if (!leftBehind_) return;
    Sim().SyncAll();
    leftBehind_ = false;
    wasSuspended_ = IsSuspended();   // the fins are at rest, so they needn't follow the fish once more
}

void FinCloth::OnEnable() {
    if (!sim_ || frozen) return;
    SyncParticles();
    StepIf(false);
}

void FinCloth::OnWillRenderObject() {
    // A renderer counts as visible only from the frame after it has come into view.
    if (leftBehind_) Rebuild();
}

void FinCloth::Detach() {
    detached_ = true;
    auto& transform = GetTransform();
    transform.SetParent(nullptr);
    transform.SetLocalPositionAndRotation(Vector3::zero, Quaternion::identity);
    transform.SetLocalScale(Vector3::one);
    SyncParticles();
    Rebuild();
}

void FinCloth::Attach() {
    Stiffen();
    if (auto body = body_.Lock(); Alive(body)) Sim().ToLocal(*body);
    RebuildMesh(nullptr);
    mesh_->RecalculateBounds();
}

void FinCloth::FitBounds() {
    Stiffen();
    Rebuild();
    mesh_->RecalculateBounds();
}

void FinCloth::Stiffen() {
    SyncParticles();
    detached_ = false;
    leftBehind_ = false;
}

void FinCloth::SetParticleOffsets(float factor) {
    for (auto& filed : filedAnchors_) filed.anchor->SetExtension(factor);
}

void FinCloth::SetKindDirection(FinKind kind, float amount) {
    for (auto& filed : filedAnchors_)
        if (filed.kind == kind) filed.anchor->SetDirectionBlend(amount);
}

void FinCloth::SetOwnColliders(std::vector<Ref<Collider>> colliders) { ownColliders_ = std::move(colliders); }

void FinCloth::UpdateContacts() {
    for (auto& fold : folds_)
        fold.touching = std::any_of(filedAnchors_.begin(), filedAnchors_.end(), [&](const FiledAnchor& filed) {
            return filed.kind == fold.kind && filed.isTip && TouchesSomething(*filed.anchor);
        });
}

bool FinCloth::TouchesSomething(const VectorRig& ray) const {
    if (!Sim().IsInBounds(ray.GetTip())) return true;
    for (auto& collider : ray.OverlapCapsule(contactLayers_))
        if (std::find(ownColliders_.begin(), ownColliders_.end(), collider) == ownColliders_.end()) return true;
    return false;
}

void FinCloth::AdvanceFirstFlutter(float speed) { firstFlutter_.Advance(speed, Time::DeltaTime()); }

void FinCloth::AdvanceSecondFlutter(float speed) { secondFlutter_.Advance(speed, Time::DeltaTime()); }

float FinCloth::SmoothValue(float input) {
    return std::exchange(smoothedValue_, Mathf::LerpUnclamped(smoothedValue_, input, FinFlutter::Smoothing));
}

}
