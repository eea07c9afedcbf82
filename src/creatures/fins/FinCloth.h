#pragma once
#include "creatures/fins/ClothSim.h"
#include "creatures/fins/FinFlutter.h"
#include "creatures/fins/FinMesh.h"
#include "engine/view/MeshRenderer.h"
#include "genome/anatomy/FishPart.h"
#include <functional>

namespace game {

class BoneWeightSource;
class MeshSampler;
class RenderProfile;

/// What a `FinCloth` is made from. The references are only read while it is made.
struct FinClothSetup {
    /// The body's plan, with its design and surface. The design's fins must be laid out for the same size.
    const MeshSampler& sampler;
    const RenderProfile& profile;
    const BoneWeightSource& weightSource;
    std::span<const Ref<engine::Transform>> bones;
    std::span<const engine::Matrix4x4> bindPoses;
    Ref<engine::Material> material;
    /// The fish's root, into whose space `Attach` moves the fins.
    Ref<engine::Transform> body;
    /// While it returns true, the fins keep their shape. May be empty.
    std::function<bool()> isSuspended = {};
};

/// How far the fins of one kind are folded because they touch something.
struct FinFold {
    FinKind kind = FinKind::None;
    float amount = 0;        ///< 0 to 1; the fish keeps it
    bool touching = false;   ///< as of the last `UpdateContacts`

    bool operator==(const FinFold&) const = default;
};

/// Draws the soft fins of a fish as cloth that hangs from its bones. It stands on a scene object of its own.
/// Detached, as at first, the mesh is in world space and the object at the origin. Attached, the mesh is stiff.
/// Everything that needs the cloth throws `NullReferenceError` before `Init`.
class FinCloth : public engine::Component {
public:
    /// Builds the fins at rest on the bones, and adds a mesh filter and a renderer. Throws `InvalidOperationError` the second time.
    void Init(const FinClothSetup& setup);
    void DestroyMesh();

    const Ref<engine::Mesh>& GetMesh() const { return mesh_; }
    const Ref<engine::MeshRenderer>& GetRenderer() const { return renderer_; }
    const ClothSim& GetSim() const { return Sim(); }
    /// The fins are ordered from far to near for this eye; for the origin while there is none.
    void SetViewer(const Ref<engine::Transform>& viewer) { viewer_ = viewer; }
    /// Also brings the fins to rest.
    void SetLayer(int layer);

    // Each frame.
    /// Takes the world bounds of the fish's body. Steps the cloth and rebuilds the mesh only while a camera sees it.
    void UpdateWithBounds(const engine::Bounds& bounds);
    /// Steps the cloth by the frame's time and rebuilds the mesh, if forced or detached.
    void StepIf(bool force);
    void Rebuild();
    /// Null puts the eye at the origin.
    void RebuildMesh(const engine::Transform* eye);

    // Between soft and stiff.
    bool IsDetached() const { return detached_; }
    void Detach();
    /// Leaves the fins at rest in the body's space. The caller then carries the object along with the body.
    void Attach();
    /// Leaves the fins at rest where they are in the world, with bounds that just hold them.
    void FitBounds();
    /// Brings the fins to rest on the bones, as after a jump. The mesh follows before it is next drawn.
    void SyncParticles();

    // The fins' shape.
    /// How stiff the water holds the fins that aren't large, 0 to 1.
    void SetClothValue(float value) { Sim().SetValue(value); }
    /// The body's growth.
    void SetClothScale(float scale) { Sim().SetScale(scale); }
    /// Moves the fins' roots with the body's bulge, 0 to 1.
    void SetParticleOffsets(float factor);
    /// Turns the rays of that kind from spread (0) to folded (1). Does nothing for a kind that the fish lacks.
    void SetKindDirection(FinKind kind, float amount);

    // Contacts.
    /// The water: the fins bend at its sides and below its surface. At first it has no end.
    void SetBounds(const engine::Vector3& min, const engine::Vector3& max) { Sim().SetBounds(min, max); }
    /// One for each kind that the fish has and that folds, by ascending kind. The caudal fin never does.
    std::span<FinFold> Folds() { return folds_; }
    /// Contacts with these don't count.
    void SetOwnColliders(std::vector<Ref<engine::Collider>> colliders);
    /// Finds out which kinds touch a foreign collider, or would reach out of the water. Only very long rays are tested.
    void UpdateContacts();

    // State for the fin animation; the cloth itself doesn't use it.
    void AdvanceFirstFlutter(float speed);
    void AdvanceSecondFlutter(float speed);
    const FinFlutter& FirstFlutter() const { return firstFlutter_; }
    const FinFlutter& SecondFlutter() const { return secondFlutter_; }
    /// Moves the smoothed value towards the input, and returns what it was before.
    float SmoothValue(float input);

    /// While set, the fins stay where they were when the component is enabled again.
    bool frozen = false;

    void OnEnable() override;
    void OnWillRenderObject() override;
    void OnDestroy() override { DestroyMesh(); }

private:
    /// The root of a ray of a fin that folds.
    struct FiledAnchor {
        VectorRig* anchor;
        FinKind kind;
        bool isTip;   ///< long enough to be tested for contacts
    };

    ClothSim& Sim() const;
    bool IsSuspended() const { return isSuspended_ && isSuspended_(); }
    void Build(const FinClothSetup& setup);
    void RegisterTips(float minLength);
    bool TouchesSomething(const VectorRig& ray) const;
    /// Brings fins that were left behind to the body at once, instead of dragging them across the tank.
    void CatchUp();
    void Stiffen();

    std::unique_ptr<ClothSim> sim_;
    FinMesh finMesh_;
    Ref<engine::Mesh> mesh_;
    Ref<engine::MeshRenderer> renderer_;
    std::vector<FiledAnchor> filedAnchors_;
    std::vector<FinFold> folds_;

    WeakRef<engine::Transform> body_;
    WeakRef<engine::Transform> viewer_;
    std::function<bool()> isSuspended_;
    std::vector<Ref<engine::Collider>> ownColliders_;
    engine::LayerMask contactLayers_;

    FinFlutter firstFlutter_;
    FinFlutter secondFlutter_;
    float smoothedValue_ = 0;
    bool detached_ = true;
    bool leftBehind_ = false;     ///< the body has moved on, and the mesh hasn't followed yet
    bool wasSuspended_ = false;   ///< at the last step
};

}
