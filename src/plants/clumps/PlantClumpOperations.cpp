/*
 * Changes a clump that `Build` has made: its stand on the ground, its physics, and its growth,
 * wilt and coating. Most setters check `IsBuilt`; the others loop over lists that are empty while
 * the clump is unbuilt. Growth, wilt and overlay pass through `TakeChange`, which stores the
 * amount, and a matching `Apply` method then works out the result from the stored amount and the
 * values as built, so that repeated changes don't add up.
 */
#include "engine/assets/Material.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/PhysicsScene.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/GameObject.h"
#include "plants/clumps/PlantClump.h"
#include "plants/clumps/PlantRenderer.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stems/PlantBuilder.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

namespace {

constexpr float FlowAcceleration = 5;   ///< for each unit of the water's speed
constexpr float SmallestChange = 0.01f;
constexpr float WiltSlackening = 0.975f;
constexpr float ProbeLength = 1000;
constexpr Color HighlightColour{0, 1, 0, 1};

/// Stores the value, unclamped, if it differs enough from the stored one. Returns whether it did.
bool TakeChange(float& stored, float value) {
    // The comparison is with the last value taken, so slow changes aren't lost: after 0.5, a value
    // of 0.505 is ignored, but 0.512 is taken. Negated, the test also turns away a NaN difference.
    if (!(std::abs(Mathf::Clamp01(value) - stored) > SmallestChange)) return false;
    stored = value;
    return true;
}

std::optional<RaycastHit> CastDown(const PhysicsScene& scene, const Vector3& from, LayerMask layers) {
    return scene.Raycast({from, Vector3::down}, ProbeLength, {layers, QueryTriggerInteraction::Ignore});
}

}

// The pose

bool PlantClump::SettleOnGround(const GroundSearch& search) {
    if (!IsBuilt()) return false;
    auto& transform = GetTransform();
    PhysicsScene scene(GetGameObject().GetScene());
    auto groundMask = LeafMeshService::Instance()->groundMask;
    // First all footings are found, then the clump moves, then the plants are stood. The order
    // matters, as `StandPlant` converts each footing with the clump's new position.
    auto start = ProbeStart(scene);
    std::vector<RaycastHit> footings;
    // A built clump has at least one plant, so this start value never reaches the position.
    auto top = std::numeric_limits<float>::lowest();
    for (auto& plant : plants_) {
        auto base = transform.TransformPoint(plant->BaseOffset());
        // The ray starts one unit above the height found, and so not on the surface itself.
        auto hit = CastDown(scene, {base.x, start + 1, base.z}, groundMask);
        // The second ray starts above all ground and sees the ground layer only. It reaches down
        // to 900 below `probeTop`.
        if (!hit) hit = CastDown(scene, {base.x, search.probeTop + 100, base.z}, LayerMask::Of({search.groundLayer}));
        footings.push_back(
            hit.value_or(RaycastHit{.collider = {}, .point = {base.x, search.fallbackHeight, base.z}, .normal = Vector3::up}));
        top = std::max(top, footings.back().point.y);
    }

    // With footings at 1.0, 1.2 and 0.9 the clump goes to 1.2, and its plants are rooted 0.2, 0
    // and 0.3 lower. Only the height changes, so the footings stay below their plants.
    transform.SetPosition({transform.Position().x, top, transform.Position().z});
    bool hasMoved = false;
    for (std::size_t i = 0; i < plants_.size(); ++i) {
        plants_[i]->groundCollider = footings[i].collider;
        // `|=` stands every plant; a short-circuiting `||` would stop at the first that moved.
        hasMoved |= StandPlant(*plants_[i], footings[i].point, Quaternion::FromToRotation(Vector3::up, footings[i].normal));
    }
    return hasMoved;
}

float PlantClump::ProbeStart(const PhysicsScene& scene) const {
    auto position = GetTransform().Position();
    auto height = position.y;
    QueryFilter filter{LeafMeshService::Instance()->groundMask, QueryTriggerInteraction::Ignore};
    // Each ground collider near the centre is probed alone, from high above. So a clump that is
    // sunk into a mound starts from the mound's top, and other things overhead don't count.
    // Without a hit the clump's own height stays.
    for (auto& collider : scene.Overlap(SphereVolume{position, probeRadius_}, filter)) {
        if (auto hit = collider->Raycast({{position.x, 1000, position.z}, Vector3::down}, 10'000)) height = std::max(height, hit->point.y);
    }
    return height;
}

bool PlantClump::StandPlant(PlantBuilder& plant, const Vector3& base, const Quaternion& slope) {
    // The anchor belongs to the root body and is local to the clump, while the pose is in world
    // space. Both must describe the same point, or the joint would pull the plant away from its
    // base.
    plant.SetRootAnchor(GetTransform().InverseTransformPoint(base));
    return plant.SetBasePose(base, slope * GetTransform().Rotation() * plant.BaseRotation());
}

bool PlantClump::AllOnTerrain() const {
    return IsBuilt() && std::ranges::all_of(plants_, [](auto& plant) { return Alive(As<TerrainCollider>(plant->groundCollider)); });
}

void PlantClump::AlignPlants() {
    // Keeps each plant's place in x and z, and leaves out the slope of the ground.
    for (auto& plant : plants_) {
        auto base = plant->GetTransform().Position();
        StandPlant(*plant, {base.x, GetTransform().Position().y, base.z}, Quaternion::identity);
    }
}

void PlantClump::RestorePoses() {
    for (auto& plant : plants_) plant->RestorePose();
}

// Physics

void PlantClump::ApplyFlow(FunctionRef<Vector3(const Vector3&)> flowAt) {
    for (auto& plant : plants_) plant->Push([&](const Vector3& place) { return flowAt(place) * FlowAcceleration; });
}

void PlantClump::Swing(float wobbleSpeed, float seconds) {
    // `IsBuilt` must come first, as `front` needs a body. One body can speak for all, since
    // `SetKinematic` switches them together.
    if (IsBuilt() && !bodies_.front()->IsKinematic()) meshRenderer_->Swing(wobbleSpeed, seconds);
}

void PlantClump::SetSolid(bool solid) {
    for (auto& collider : colliders_) collider->SetTrigger(!solid);
}

void PlantClump::SetKinematic(bool on) {
    for (auto& body : bodies_)
        if (Alive(body)) body->SetKinematic(on);
}

void PlantClump::TouchOnlyCreatures() {
    for (auto& body : bodies_) body->SetExcludeLayers(LeafMeshService::Instance()->rootExcludeLayers);
}

// Growth and wilt

void PlantClump::SetGrowth(float growth) {
    if (IsBuilt() && TakeChange(growth_, growth)) ApplyGrowth();
}

void PlantClump::ApplyGrowth() {
    // With an exponent of 2 and a least scale of 0.25, growth 0.5 gives `grown` 0.25 and a length
    // of 0.4375. An even stem then has a thickness of 0.8125, from 0.75 at growth 0.
    for (auto& plant : plants_) {
        auto grown = std::pow(Mathf::Clamp01(growth_), plant->GrowthExponent());
        auto length = Mathf::Lerp(minGrowthScale_, 1, grown);
        // A young ribbon is short, but hardly narrower.
        auto thickness = kind_ == PlantKind::EvenStem ? Mathf::Lerp(std::min(3 * minGrowthScale_, 1.0f), 1, grown) : length;
        if (kind_ == PlantKind::Branching) plant->SetGrowth(length);
        else plant->SetSegmentScale({length, thickness, thickness});
    }
    // A joint follows the scale only when its anchor is set.
    for (auto& joint : joints_) joint->SetConnectedAnchor(joint->ConnectedAnchor());
}

void PlantClump::SetWilt(float wilt) {
    if (IsBuilt() && TakeChange(wilt_, wilt)) ApplyWilt();
}

void PlantClump::ApplyWilt() {
    // A small rest counts as none. Going from 0.5 to 0.008 is taken, but a later 0 is too small a
    // change, and the clump would stay slightly wilted.
    auto wilt = wilt_ > SmallestChange ? wilt_ : 0;
    material_->SetKeyword(ShaderKeywords::Weak, wilt > 0);
    material_->SetFloat(ShaderProperties::Weakness, wilt);
    // The square spares plants that have just begun to wilt: 0.5 leaves about 76% of the strength,
    // and 1 leaves 2.5%.
    auto strength = 1 - WiltSlackening * Mathf::Clamp01(wilt * wilt);
    for (std::size_t i = 0; i < joints_.size(); ++i) {
        // Starts from the drive as built, so a wilt of 0 brings back the full strength.
        auto drive = restDrives_[i];
        drive.positionSpring *= strength;
        drive.positionDamper *= strength;
        joints_[i]->SetSlerpDrive(drive);
    }
}

// The material

void PlantClump::SetOverlay(float overlay) {
    if (IsBuilt() && TakeChange(overlay_, overlay)) ApplyOverlay();
}

void PlantClump::ApplyOverlay() {
    // The same cut-off as for wilt, so that a tiny stored amount switches the keyword off.
    auto isShown = overlay_ > SmallestChange;
    material_->SetKeyword(ShaderKeywords::Overlay, isShown);
    material_->SetFloat(ShaderProperties::OverlayAmount, isShown ? overlay_ : 0);
    if (isShown) material_->SetFloat(ShaderProperties::OverlayStrength, settings_->overlayScale);
}

void PlantClump::SetOverlayTexture(const Ref<Texture>& texture) {
    if (IsBuilt()) material_->SetTexture(ShaderProperties::OverlayTexture, texture);
}

void PlantClump::SetHighlighted(bool on) {
    if (!IsBuilt()) return;
    material_->SetShaderPassEnabled(ShaderPasses::Highlight, on);
    material_->SetColor(ShaderProperties::HighlightColour, HighlightColour);
}

}
