/*
 * Ties the parts of a walker together: gait, brain and locomotion do the work, and this component
 * owns them, feeds them the engine's callbacks and keeps the body data they are built on.
 * `Configure` comes first and adds the physics components; `Init` then takes over the registry's
 * settings and creates the three parts. Physics steps choose and carry out movement, while frame
 * updates pose the legs and blended bones. Growing and teleporting change the body from outside,
 * so both put the feet down afresh.
 */
#include "creatures/walkers/LeggedWalker.h"
#include "creatures/walkers/WalkerBrain.h"
#include "creatures/walkers/WalkerGait.h"
#include "creatures/walkers/WalkerLocomotion.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "engine/assets/RenderTexture.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

struct LeggedWalker::Topics {
    Topics(std::span<const Ref<Transform>> bones, const WalkerBody& body)
        : gait(bones, body), brain(bones, body), locomotion(body, gait.LegReach()) {}

    // The order of these members matters: `locomotion` is built with the leg reach of `gait`, and
    // `FixedUpdate` unpacks all three by position.
    WalkerGait gait;
    WalkerBrain brain;
    WalkerLocomotion locomotion;
};

// Defined here because destroying the pointer to `Topics` needs the complete type.
LeggedWalker::LeggedWalker() = default;
LeggedWalker::~LeggedWalker() = default;

void LeggedWalker::Configure(Ref<WalkerEntry> definition, const WalkerSettings& settings, Ref<SkinnedMeshRenderer> skin,
                             const Ref<Mesh>& hullMesh) {
    definition_ = std::move(definition);
    skin_ = std::move(skin);
    body_.settings = settings;
    body_.root = &GetTransform();

    body_.rigidBody = GetGameObject().AddComponent<Rigidbody>();
    body_.rigidBody->SetUseGravity(false);
    body_.rigidBody->SetDrag(3);
    body_.rigidBody->SetAngularDrag(5);
    body_.rigidBody->SetInterpolation(RigidbodyInterpolation::Interpolate);
    body_.rigidBody->SetMaxAngularVelocity(1000);
    body_.rigidBody->SetMaxDepenetrationVelocity(2);

    auto hull = GetGameObject().AddComponent<MeshCollider>();
    body_.hull = hull;
    // The collider is added and remembered even without a mesh, since `AdoptSettingsOf` sets its
    // material regardless.
    if (!hullMesh) return;
    hull->SetSharedMesh(hullMesh);
    hull->SetConvex(true);
}

// The steps depend on each other. The bones are counted before the topics use them, the layer and
// masks are set before the trigger reads the layer, and both the trigger and `Resize` need the
// gait.
void LeggedWalker::Init(const WalkerRegistry& registry, const WalkerAsset& asset, AssetHandle<WalkerAsset> spawnHandle) {
    CheckBoneCount();
    AdoptSettingsOf(registry, asset);
    body_.scale = GetTransform().LocalScale().x;
    topics_ = std::make_unique<Topics>(skin_->bones, body_);
    AddContactTrigger();
    Resize(1);
    spawnHandle_ = std::move(spawnHandle);
}

// Too few bones would lead to reads past the end of the list, so that throws. Surplus bones do no
// harm and are just logged.
void LeggedWalker::CheckBoneCount() const {
    auto count = skin_->bones.size();
    if (count == WalkerBones::Count) return;
    auto message = "A walker uses " + std::to_string(WalkerBones::Count) + " bones, but its skin has " + std::to_string(count) + ".";
    if (count < WalkerBones::Count) throw IndexError(message);
    Debug::LogError(message);
}

void LeggedWalker::AdoptSettingsOf(const WalkerRegistry& registry, const WalkerAsset& asset) {
    registry.settings.Dress(*skin_, asset);
    GetGameObject().SetLayer(registry.settings.colliderLayer);
    body_.hull->sharedMaterial = registry.settings.colliderMaterial;
    body_.groundMask = registry.settings.groundMask;
    body_.obstacleMask = registry.settings.obstacleMask;
    body_.wallMask = registry.wallMask;
    body_.clawProbeMask = registry.clawProbeMask;
}

void LeggedWalker::AddContactTrigger() {
    auto ownLayer = LayerMask::Of({GetGameObject().Layer()});
    // With a leg reach of 1 the box measures 2 by 1.8 by 2 and is centred 0.5 up and 0.3 forward,
    // in the walker's own scale. It reacts to its own layer alone.
    auto size = Gait().LegReach() + 1;
    auto trigger = GetGameObject().AddComponent<BoxCollider>();
    trigger->SetTrigger(true);
    trigger->SetIncludeLayers(ownLayer);
    trigger->SetExcludeLayers(~ownLayer);
    trigger->SetSize(Vector3(1, 0.9f, 1) * size);
    trigger->SetCenter(Vector3(0, 0.25f, 0.15f) * size);
}

// Throws before `Init` and after `OnDestroy`, and so do the accessors below that go through it.
LeggedWalker::Topics& LeggedWalker::GetTopics() const {
    if (!topics_) throw NullReferenceError("The walker has no limbs.");
    return *topics_;
}

SkinnedMeshRenderer& LeggedWalker::Skin() const { return *skin_; }
WalkerGait& LeggedWalker::Gait() const { return GetTopics().gait; }
WalkerBrain& LeggedWalker::Brain() const { return GetTopics().brain; }
WalkerLocomotion& LeggedWalker::Locomotion() const { return GetTopics().locomotion; }

void LeggedWalker::Resize(float growth) {
    // Clamped first, or asking again for a size outside the range would put the feet down again each time.
    growth = Mathf::Clamp(growth, 0.1f, 1);
    // Skips changes too small to justify placing the feet again. `growth_` keeps its old value
    // then, so slow growth adds up: from 0.5, a call with 0.505 does nothing, but one with 0.515
    // takes effect. Written as a negation, it also returns when the difference is not a number.
    if (!(std::abs(growth_ - growth) > 0.01f)) return;
    growth_ = growth;
    body_.scale = growth * definition_->maxSize;
    GetTransform().SetLocalScale(Vector3::one * body_.scale);
    Gait().PlaceFeetAtRest();
    body_.rigidBody->SetMass(WalkerRegistry::VolumeForLength(body_.scale));
}

// Transform and rigid body are set together, so that neither holds the old position when the feet
// are placed.
void LeggedWalker::TeleportPosition(const Vector3& position) {
    GetTransform().SetPosition(position);
    body_.rigidBody->SetPosition(position);
    Gait().PlaceFeetAtRest();
}

void LeggedWalker::TeleportRotation(const Quaternion& rotation) {
    GetTransform().SetRotation(rotation);
    body_.rigidBody->SetRotation(rotation);
    Gait().PlaceFeetAtRest();
}

// Also switches off collisions, which `SetPaused` leaves alone. Both write the same kinematic
// flag, so the later call decides it.
void LeggedWalker::SetKinematic(bool kinematic) {
    body_.rigidBody->SetKinematic(kinematic);
    body_.rigidBody->SetDetectCollisions(!kinematic);
}

void LeggedWalker::SetPaused(bool paused) {
    paused_ = paused;
    body_.rigidBody->SetKinematic(paused);
}

void LeggedWalker::SetTemporaryTexture(const Ref<RenderTexture>& texture) { textureSwap_.Show(skin_->SharedMaterial(), texture); }

void LeggedWalker::ReleaseTemporaryTexture() { textureSwap_.Restore(); }

void LeggedWalker::FixedUpdate() {
    if (!IsRunning()) return;
    auto& [gait, brain, locomotion] = *topics_;
    // The pace of an action that starts in this step applies from the next one.
    auto paceFactor = brain.PaceFactor();
    if (brain.ProcessActions()) locomotion.Walk(paceFactor);
    else locomotion.SlowDown();

    // Read after walking or braking, so a walker that is still slowing down keeps stepping and
    // settles its feet once it has stopped.
    auto isUnderWay = locomotion.IsMoving() || locomotion.IsTurning();
    locomotion.GroundAndContacts();
    if (isUnderWay) gait.Walk();
    else gait.Settle();
    brain.UpdateArms();
}

// The legs are posed in each frame rather than each physics step, and the brain's blended bones
// follow after them.
void LeggedWalker::Update() {
    if (!IsRunning()) return;
    topics_->gait.UpdateLegs();
    topics_->brain.UpdateBlendBones();
}

void LeggedWalker::OnTriggerStay(Collider& other) {
    if (IsRunning()) topics_->brain.OnContact(other);
}

// The topics go first, which also makes the accessors throw from here on. The skin is missing if
// `Configure` never ran.
void LeggedWalker::OnDestroy() {
    topics_.reset();
    body_.footstepHandler = {};
    if (skin_) {
        // The swapped texture belongs to the shared material, so it has to be restored before that
        // material is destroyed.
        ReleaseTemporaryTexture();
        Destroy(skin_->SharedMaterial());
        skin_->SetSharedMaterial({});
    }
    // Emptying the member while releasing it keeps the same handle from being released twice.
    Addressables::Release(std::exchange(spawnHandle_, {}));
}

}
