#pragma once
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"
#include "engine/physics/QueryTypes.h"
#include "world/ScenePart.h"
#include "world/dressing/DressingStroke.h"
#include <array>

namespace engine {
class PhysicsScene;
}

namespace game {

class AppearanceEntry;
class IGroundPart;

/// Where and how `PlacedItem::TryDropPlace` lets an item come to rest.
struct DropRequest {
    engine::Bounds area;
    bool belowTopOnly = false;   ///< it may lie on other items, if it stays below the host's top
    bool noSimulation = false;   ///< it is stood upright on the ground, and doesn't tumble
    float depthOther = 0;        ///< how far it sinks into an item that it lies on
    float depthGround = 0;       ///< how far it sinks into the ground
};

/// The axes along and about which the player can't move an item.
struct AxisLocks {
    std::array<bool, 3> position{};
    std::array<bool, 3> rotation{};
};

/// Something that the player has put into a scene. Its body is frozen, except while it falls into place.
class PlacedItem : public ScenePart {
public:
    static constexpr engine::Color LevelColour{1, 0.5f, 0, 1};
    static constexpr engine::Color HeldColour{0, 1, 0, 1};

    /// The record that the item shows; may be empty. The item doesn't keep it alive.
    Ref<IGroundPart> Record() const { return record_.Lock(); }
    void SetRecord(const Ref<IGroundPart>& record);
    /// The item's diameter.
    float Size() const { return size_; }
    virtual void SetSize(float size) { size_ = size; }
    /// Whether the tank's loop is heard while the item stands in it.
    virtual bool PlaysAudio() const { return false; }

    // The body. Without one these do nothing.
    virtual void Freeze();
    /// Lets the item fall, unless it is stuck in the ground.
    virtual void Unfreeze();
    /// Freezes the item if the ground reaches above the underside of one of its colliders.
    virtual void CheckBelowGround();
    /// Throws `NullReferenceError` without a body.
    bool IsAtRest() const;
    void SetConstraints(const AxisLocks& locks) { locks_ = locks; }
    void ClearConstraints() { locks_ = {}; }
    void IgnoreCollisionWith(engine::Collider& other);

    // The pose. The getters return zero or the identity once the item is destroyed.
    virtual engine::Vector3 GetPosition() const;
    virtual engine::Quaternion GetRotation() const;
    engine::Vector3 GetEulerAngles() const;
    /// Freezes the item in exactly this pose. Does nothing while it is unbuilt.
    virtual void SetPose(const engine::Vector3& position, const engine::Quaternion& rotation);
    /// Moves at most 10 units towards the target, and stays inside the host's boundary. Does nothing without a body.
    virtual void MoveTo(const engine::Vector3& target, const engine::Quaternion& rotation);
    /// `MoveTo` along the free axes.
    virtual void MoveConstrained(const engine::Vector3& target);
    /// Turns about the free axes. The angles are in degrees, as the camera sees them.
    virtual void RotateBy(const engine::Vector3& eulerAngles);
    /// Also notifies the record.
    virtual void SetRotation(const engine::Quaternion& rotation);
    /// Takes the pose given to `Register`, and joins the holder. Returns false without a holder.
    virtual bool ApplyPlacement();
    /// Returns the box around its colliders, of which it must have one.
    engine::Bounds ColliderBounds() const;

    // Placement.
    /// Drops the item at random places until one will do, and steps `scene` until it rests. Requires a host.
    /// Returns false, and leaves the item where it is by then, if it found no place.
    virtual bool TryDropPlace(const engine::PhysicsScene& scene, const DropRequest& request, SeededRandom& random);
    /// Puts a falling item down on what lies below it, and freezes it.
    void SettleDown();
    bool Placing() const { return placing_; }
    /// Whether the last collision of a drop was with the ground alone.
    bool RestsOnGround() const { return restsOnGround_; }
    /// Returns a point in the area that leaves room for this diameter, if the area is large enough. Draws x, y and z.
    static engine::Vector3 RandomDropPoint(const engine::Bounds& area, float size, SeededRandom& random);

    // Highlights.
    /// Shows the brush as a spot around a point in the world.
    void ShowMark(const engine::Vector3& point, float radius, float intensity);
    void ShowBlocked();
    void HideMark();
    /// From 0 to 1.
    void SetHighlightLevel(float level);
    bool IsHeld() const { return held_; }
    /// A held item is lit and frozen; a released one falls. While dressing is edited or a surface picked, the body stays as it is.
    virtual void SetHeld(bool held);
    /// An open cylinder of radius 1, from y = 0 to 1, that all items share.
    static const Ref<engine::Mesh>& GetColumnMesh();

    // Coatings.
    /// Shows the coating that the record names.
    virtual void ApplyAppearance() {}
    /// Shows two coatings, each with the share that it covers. Either may be empty.
    virtual void SetBlendTextures(const Ref<AppearanceEntry>& /*first*/, float /*firstAmount*/, const Ref<AppearanceEntry>& /*second*/,
                                  float /*secondAmount*/) {}

    /// Paints dressing on random places, if the item takes any.
    virtual void SeedAnchors(const SeedingRequest& /*request*/, SeededRandom& /*random*/) {}

    // What the host tells each of its items.
    /// The scene's dressing is to be built.
    virtual void OnHostRebuilt() {}
    /// The scene's dressing is to be removed. Also called before the item is released.
    virtual void OnHostCleared() {}
    /// Something in the scene has moved or gone. For the kinds that follow what lies below them.
    virtual void FollowGround() {}
    virtual void SetHostPaused(bool /*paused*/) {}
    /// The host has entered or left an editing mode.
    virtual void SetEditing(bool /*editing*/) {}

    void OnCollisionEnter(const engine::Collision& collision) override { HandleCollision(collision); }
    void OnCollisionStay(const engine::Collision& collision) override { HandleCollision(collision); }
    /// Calls `OnHostCleared`, then `Release`.
    void OnDestroy() override;

protected:
    /// Creates the item's materials or particles again.
    virtual void Rebuild() {}

    float size_ = 0;
    bool held_ = false;

private:
    void HandleCollision(const engine::Collision& collision);
    void MoveTransformAndBody(const engine::Vector3& position, const engine::Quaternion& rotation);
    void MoveAndRefresh(const engine::Vector3& target, const engine::Quaternion& rotation);
    engine::Vector3 BoundaryCorrection(const SceneHost& host, const engine::Vector3& target, const engine::Quaternion& rotation) const;
    bool TryLand(const SceneHost& host, const DropRequest& request, SeededRandom& random);
    /// Returns what the item would meet first if it fell.
    std::optional<engine::RaycastHit> SweepDown() const;
    bool Tumble(const SceneHost& host, const engine::PhysicsScene& scene, const DropRequest& request);

    WeakRef<IGroundPart> record_;
    AxisLocks locks_;
    float highlightLevel_ = 0;
    bool placing_ = false;
    bool restsOnGround_ = false;
};

}
