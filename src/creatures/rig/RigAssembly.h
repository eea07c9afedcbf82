#pragma once
#include "creatures/rig/RigBones.h"
#include "genome/body/BodySurface.h"

namespace game {

struct LoftedHull;

/// Creates the objects of a fish's bones. `FishRigBuilder` uses it once, for a fish at the origin.
/// All positions are design units with y upwards.
class RigAssembly {
public:
    struct Plan {
        FishDesign& design;
        const BodySurface& surface;
        engine::Vector3 headPoint;
        engine::Vector3 pivotPoint;
        float scale;   ///< at which the colliders are built
        int colliderLayer;
    };

    RigAssembly(engine::GameObject& fish, const Plan& plan);

    RigBones Assemble();

private:
    template <class Bone = SkeletonBone> Bone AddBone(std::string name, engine::Transform& parent, const engine::Vector3& position);
    void AddHead();
    void AddSpine();
    void AddWings();
    void AddWingPair(const engine::Vector3& left);
    void AddFins();
    void AddFin(const std::string& name, AppendageKind kind, const engine::Vector3& position);
    void AddHeadCollider();
    void AddSpineCollider(int index);
    void AddCollider(const SkeletonBone& bone, const LoftedHull& hull);

    /// Returns a place's distance behind the head, in segments of the spine.
    float PlaceOnSpine(float x) const { return segmentLength_ > 0 ? (x - plan_.headPoint.x) / segmentLength_ : 0; }
    engine::Transform& Root() const { return *bones_.fixed[RigBone::Root].transform; }
    engine::Transform& Head() const { return *bones_.fixed[RigBone::Head].transform; }
    /// Has a child of the root follow the two bones of the spine around it, from where it is now.
    void FollowSpine(SkeletonBone& bone, float place) const;

    engine::GameObject& fish_;
    Plan plan_;
    int spineCount_;
    float segmentLength_;
    RigBones bones_;
};

}
