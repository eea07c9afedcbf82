/*
 * Times a step of 20 plant clumps in the engine beside the same segments in Bullet alone, once
 * with segments that ignore each other and once with segments that collide. EngineClumps builds
 * the clumps and steps a whole world; BareClumps copies the mass, shape, pose and joint of each
 * segment into a Bullet world of its own. The copy has to be made before the first step, because
 * its springs take the pose they are built in as their rest. After that each side counts its own
 * steps, to get the same flow from FlowAt.
 */
#include "BesideBullet.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/World.h"
#include "plants/clumps/PlantClump.h"
#include "plants/clumps/PlantTextureSet.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stock/PlantFacts.h"
#include "plants/stock/PlantStock.h"
#include "support/TempFolder.h"
#include <btBulletDynamicsCommon.h>
#include <deque>
#include <map>

using namespace engine;
using namespace game;

namespace {

constexpr int Clumps = 20;
constexpr float StepSeconds = 0.02f;
constexpr int WarmUpSteps = 200;

enum class Contacts : std::uint8_t { None, BetweenPlants };

// The flow sways along x and drifts steadily along z. A full sway takes 2π / 0.05, about 126 steps
// or 2.5 seconds.
Vector3 FlowAt(int step) { return {2 * std::sin(float(step) * 0.05f), 0, 0.5f}; }

/// Whole frames of a world with the stock plants in turn, each of medium size.
struct EngineClumps {
    explicit EngineClumps(Contacts contacts) {
        RenderStock::AddToScene(RenderQuality::Small);
        PlantStock::AddToScene(RenderQuality::Small);
        auto layer = LeafMeshService::Instance()->segmentLayer;
        Physics::IgnoreLayerCollision(layer, layer, contacts == Contacts::None);
        for (int i = 0; i < Clumps; ++i) {
            auto& facts = PlantFacts::All()[std::size_t(i) % PlantFacts::All().size()];
            auto& clump = *clumps.emplace_back(New<GameObject>("Clump")->AddComponent<PlantClump>());
            clump.Build(facts.CreateSettings(), 100 * i, (facts.size.min + facts.size.max) / 2, *New<PlantTextureSet>());
            clump.GetTransform().SetPosition({14 * float(i % 5), 0, 14 * float(i / 5)});
        }
        // The clumps were moved after they were built, so physics is given the new poses here,
        // before BareClumps reads them.
        Physics::SyncTransforms();
    }

    void Step() {
        auto flow = FlowAt(step++);
        for (auto& clump : clumps) clump->ApplyFlow([&](const Vector3&) { return flow; });
        world.RunFrame(StepSeconds);
    }

    TempFolder folder;
    World world{Application::Below(folder.path)};
    std::vector<Ref<PlantClump>> clumps;
    int step = 0;
};

/// The same segments with Bullet's own spring joint, and nothing but its step.
struct BareClumps {
    // Relies on Bodies(), Joints() and Colliders() running in parallel, and on a parent coming
    // before its children: copies.at throws for a parent that has no copy yet. Segments on the
    // root body are joined to Bullet's fixed body instead, so the root needs no copy, and they
    // collide with nothing in either case.
    BareClumps(const EngineClumps& original, Contacts contacts) {
        world.setGravity({0, 0, 0});
        for (auto& clump : original.clumps) {
            for (std::size_t i = 0; i < clump->Bodies().size(); ++i) {
                auto& joint = *clump->Joints()[i];
                auto isRoot = joint.ConnectedBody() == clump->RootBody();
                auto& body = AddBody(*clump->Bodies()[i], clump->Colliders()[i], isRoot ? Contacts::None : contacts);
                Join(isRoot ? btTypedConstraint::getFixedBody() : *copies.at(joint.ConnectedBody().Get()), body, joint);
            }
        }
    }

    static btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
    static btTransform PoseOf(const Transform& transform, const Vector3& position) {
        auto [x, y, z, w] = transform.Rotation();
        return btTransform({x, y, z, w}, ToBullet(position));
    }

    /// About the centre of mass, which is `centre` in the segment's space.
    btCollisionShape& ShapeOf(const Ref<Collider>& collider, const Vector3& centre) {
        // Bullet measures a capsule between the centres of its caps, hence the subtraction: height
        // 1 and radius 0.2 give 0.6. A capsule shorter than its two caps gives 0, a ball.
        if (auto capsule = As<CapsuleCollider>(collider))
            return capsules.emplace_back(capsule->Radius(), std::max(capsule->Height() - 2 * capsule->Radius(), 0.0f));
        auto& hull = hulls.emplace_back();
        hull.setMargin(0.01);
        for (auto& vertex : As<MeshCollider>(collider)->SharedMesh()->Vertices()) hull.addPoint(ToBullet(vertex - centre));
        return hull;
    }

    btRigidBody& AddBody(const Rigidbody& original, const Ref<Collider>& collider, Contacts contacts) {
        auto& transform = original.GetTransform();
        auto& shape = ShapeOf(collider, transform.InverseTransformPoint(original.WorldCenterOfMass()));
        btVector3 inertia;
        shape.calculateLocalInertia(original.Mass(), inertia);
        auto& body = bodies.emplace_back(original.Mass(), nullptr, &shape, inertia);
        body.setCenterOfMassTransform(PoseOf(transform, original.WorldCenterOfMass()));
        // Bullet keeps a share of (1 - damping) of the velocity per second, here e^-1, which is
        // about 98% per step of 0.02 seconds.
        body.setDamping(1 - std::exp(-1), 1 - std::exp(-1));
        body.setFriction(0);
        body.setFlags(0);
        body.setActivationState(DISABLE_DEACTIVATION);
        // Bullet pairs two bodies only if the group of each is in the mask of the other, so a mask
        // of 0 rules out all contacts.
        world.addRigidBody(&body, 1, contacts == Contacts::None ? 0 : 1);
        copies[&original] = &body;
        return body;
    }

    void Join(btRigidBody& connected, btRigidBody& body, const ConfigurableJoint& original) {
        // The joint sits at the segment's origin, not at its centre of mass. The same pivot is
        // written in the space of both bodies, so every angle starts at zero, where the springs
        // pull back to.
        auto pivot = PoseOf(original.GetTransform(), original.GetTransform().Position());
        auto& joint = joints.emplace_back(connected, body, connected.getWorldTransform().inverseTimes(pivot),
                                          body.getWorldTransform().inverseTimes(pivot));
        // Axes 3 to 5 are the rotations. The translations, 0 to 2, keep Bullet's default limits of
        // zero, which hold the segments together.
        for (int axis = 3; axis < 6; ++axis) {
            joint.setLimit(axis, 1, -1);   // free
            joint.enableSpring(axis, true);
            joint.setStiffness(axis, original.SlerpDrive().positionSpring);
            joint.setDamping(axis, original.SlerpDrive().positionDamper);
        }
        world.addConstraint(&joint, true);
    }

    void Step() {
        auto acceleration = ToBullet(FlowAt(step++) * 5);
        for (auto& body : bodies) body.applyCentralForce(acceleration * body.getMass());
        // With 0 substeps Bullet takes one step of exactly this length.
        world.stepSimulation(StepSeconds, 0);
    }

    // Deques, because the world, the bodies and the joints keep the addresses of these elements,
    // and growing a deque at its end moves none of them.
    std::deque<btCapsuleShapeX> capsules;
    std::deque<btConvexHullShape> hulls;
    std::deque<btRigidBody> bodies;
    std::deque<btGeneric6DofSpring2Constraint> joints;
    std::map<const Rigidbody*, btRigidBody*> copies;
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    int step = 0;
};

void ClumpsStep(benchmark::State& state, Contacts contacts) {
    EngineClumps clumps(contacts);
    BareClumps bare(clumps, contacts);
    auto allocated = MeasureBesideBullet(state, clumps, bare, WarmUpSteps);
    state.counters["bodies"] = double(bare.bodies.size());
    state.counters["allocations"] = double(allocated);
}
BENCHMARK_CAPTURE(ClumpsStep, Apart, Contacts::None)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ClumpsStep, Colliding, Contacts::BetweenPlants)->Unit(benchmark::kMillisecond);

}
