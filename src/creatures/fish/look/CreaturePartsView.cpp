/*
 * Runs the soft fins of a fish as cloth on an object of their own, apart from the body. FixedStep
 * sets their stiffness by speed; LateStep confines them to the water, moves the cloth and then
 * updates contacts and folds. The animated flag chooses between cloth in world space and a stiff
 * mesh that copies the body's pose, and scale and steps both depend on it.
 */
#include "creatures/fish/look/CreaturePartsView.h"
#include "core/EngineObjects.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureBuildData.h"
#include "engine/scene/Time.h"
#include "rendering/RenderManager.h"
#include "world/hosts/SceneHost.h"
#include <bit>

namespace game {

using namespace engine;

namespace {

constexpr float StiffnessPerSquaredSpeed = 0.15f;
constexpr float SecondsBetweenContacts = 0.1f;
/// Keeps a fin that lies against the glass from flickering through it.
constexpr float GlassClearance = 0.1f;

// clang-format off
constexpr std::pair<FinKind, float> FixedPose[]{
    {FinKind::Pectoral, 0.9f}, {FinKind::MirroredPectoral, 0.1f},
    {FinKind::Pelvic,   0},    {FinKind::MirroredPelvic,   0},
    {FinKind::Anal,     0},    {FinKind::Caudal,           0}};
// clang-format on

}

CreaturePartsView::CreaturePartsView(Creature& creature, const CreatureBuildData& build, const BoneWeightSource& weights,
                                     const CreatureSkin& skin)
    : creature_(creature),
      skin_(skin),
      material_(New<Material>(*RenderManager::Instance()->finTemplate)),
      viewObject_(New<GameObject>("Fins of " + build.design.name)) {
    // The right fin's stored 0 is what SetRightPectoralFold(1) would give, so the pair starts with
    // equal values.
    SetLeftPectoralFold(1);
    try {
        viewObject_->SetLayer(build.profile.creatureRenderLayer);
        model_ = viewObject_->AddComponent<FinCloth>();
        // The bind poses come from the skin's mesh, which must be finished by now. The callback
        // holds the creature weakly, so it neither keeps it alive nor fails once it is gone: the
        // cloth is then suspended, as it is for a frozen fish.
        model_->Init({.sampler = build.sampler,
                      .profile = build.profile,
                      .weightSource = weights,
                      .bones = creature.Body().GetSkeleton().Bones(),
                      .bindPoses = skin.GetMesh()->bindposes,
                      .material = material_,
                      .body = &creature.GetTransform(),
                      .isSuspended = [owner = WeakRef<Creature>(&creature)] { return !Alive(owner) || owner.Lock()->IsFrozen(); }});
        model_->SetOwnColliders(creature.Body().Colliders());
    } catch (...) {
        Object::DestroyImmediate(viewObject_);
        throw;
    }
}

void CreaturePartsView::Destroy() {
    Object::Destroy(std::exchange(material_, {}));
    EngineObjects::DeactivateAndDestroy(std::exchange(viewObject_, {}));
    model_ = {};
}

std::size_t CreaturePartsView::IndexOf(FinKind kind) {
    // A kind is a single bit, and its position is the index: value 4 gives 2. A value of 0 has no
    // set bit, yields the full bit width and is refused below.
    auto index = std::size_t(std::countr_zero(unsigned(kind)));
    if (index >= KindCount) throw ArgumentRangeError("That is no kind of fin.");
    return index;
}

void CreaturePartsView::FixedStep(float speed) {
    // Grows with the square of speed: 2 gives 0.6 and 4 gives 2.4.
    if (animated_) model_->SetClothValue(speed * speed * StiffnessPerSquaredSpeed);
}

void CreaturePartsView::LateStep() {
    if (!animated_) {
        auto& body = creature_.GetTransform();
        viewObject_->GetTransform().SetPositionAndRotation(body.Position(), body.Rotation());
        return;
    }
    StayInWater();
    model_->UpdateWithBounds(skin_.GetSkinnedRenderer().WorldBounds());
    UpdateChannels(Time::DeltaTime());
}

void CreaturePartsView::StayInWater() const {
    auto host = creature_.GetHost();
    if (!host || host->GetKind() != HostKind::Tank) return;
    auto water = host->GetVolumeBounds();
    auto margin = Vector3::one * GlassClearance;
    auto top = water.Max() - margin;
    // The upper limit is the water's surface, not the top of the volume: with the surface at 25 in
    // a tank 30 high, the fins stay below 24.9.
    model_->SetBounds(water.Min() + margin, {top.x, host->GetSurfaceHeight() - GlassClearance, top.z});
}

void CreaturePartsView::UpdateChannels(float seconds) {
    if (!animated_) return;
    untilContacts_ -= seconds;
    // The timer runs on while the fins are out of sight, so contacts are refreshed in the first
    // step in which they are visible again.
    if (untilContacts_ <= 0 && model_->GetRenderer()->IsVisible()) {
        untilContacts_ = SecondsBetweenContacts;
        model_->UpdateContacts();
    }
    for (auto& fold : model_->Folds()) {
        fold.amount = Mathf::Clamp01(fold.amount + (fold.touching ? seconds : -seconds));
        // The fold set from outside is a lower limit: a contact amount of 0.3 with a set fold of
        // 0.6 gives 0.6. The amount itself keeps its own value for the next step.
        model_->SetKindDirection(fold.kind, std::max(fold.amount, GetFold(fold.kind)));
    }
}

void CreaturePartsView::ApplyScale() {
    float scale = creature_.Measures().Scale();
    model_->SetClothScale(scale);
    // An animated mesh lies in world space; a stiff one in the body's.
    viewObject_->GetTransform().SetLocalScale(Vector3::one * (animated_ ? 1 : scale));
    // The cloth of a frozen fish is suspended and wouldn't follow the new size by itself.
    if (creature_.IsFrozen()) SyncWithBones();
}

void CreaturePartsView::SetAnimated(bool animated) {
    // Attach and Detach must run only on a real change.
    if (animated == animated_) return;
    animated_ = animated;
    if (animated) model_->Detach();
    else model_->Attach();
    // Reads the new flag, so it comes last: at scale 1.5 the object gets 1 when animated and 1.5
    // when stiff.
    ApplyScale();
}

void CreaturePartsView::SetHidden(bool hidden) { viewObject_->SetActive(!hidden); }
void CreaturePartsView::SetLayer(int layer) { viewObject_->SetLayer(layer); }

void CreaturePartsView::ApplyFixedPose() {
    // Goes straight to the model and leaves the stored folds alone, so UpdateChannels can bring
    // them back. It returns early for stiff fins, which therefore keep this pose.
    for (auto [kind, fold] : FixedPose) model_->SetKindDirection(kind, fold);
}

}
