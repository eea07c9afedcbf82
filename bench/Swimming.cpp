/*
 * Times a step of a full tank of fish beside a step of copies of their bodies in Bullet alone,
 * with and without a camera watching. FullTank sets up the world, waits until the tank is shown
 * and adds the fish. BareTank then copies every body and joint, and from there on the two run
 * apart: the fish steer themselves, while the copies are pulled by their heads. The copy belongs
 * between placing the fish and the next step, because its joints take the pose they find as their
 * zero.
 */
#include "BesideBullet.h"
#include "creatures/CreatureStock.h"
#include "creatures/fish/CreatureFactory.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/World.h"
#include "engine/view/Camera.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/SpeciesStock.h"
#include "rendering/stock/RenderStock.h"
#include "support/PlainSceneSource.h"
#include "support/PlainShell.h"
#include "support/TempFolder.h"
#include "world/CreateWorld.h"
#include "world/cameras/CameraRig.h"
#include <btBulletDynamicsCommon.h>
#include <deque>

using namespace engine;
using namespace game;

/// A step of a tank with 49 fish of all species, beside a step of the same bodies and joints in Bullet alone.
namespace {

constexpr int FishCount = 49;
constexpr Vector3 TankSize(200, 70, 80);
constexpr float StepSeconds = 0.02f;
constexpr int WarmUpSteps = 500;

enum class Audience {
    Nobody,   ///< all fish keep their full detail, and their soft fins rest
    Camera,   ///< adds culling, the choice of detail and the cloth of the fins, which the bare side lacks
};

/// Whole frames without drawing: brains, steering, faces and physics.
struct FullTank {
    explicit FullTank(Audience audience) {
        RenderStock::AddToScene(RenderQuality::Small);
        CreatureStock::AddToScene();
        auto manager = CreateWorld(shell);
        auto tank = New<PlainSceneSource>(TankSize);
        // The tank takes some frames to appear. They are run until its latest event is "shown",
        // and only then are fish added to the current host.
        manager->ShowSource(tank);
        while (tank->events.empty() || tank->events.back() != "shown") Step();
        manager->GetCameraRig().GetCamera().SetEnabled(audience == Audience::Camera);

        std::vector<Ref<FishDesign>> designs;
        for (auto& facts : SpeciesStock::All()) designs.push_back(DrawDesign(facts));
        // Deals out the species in turn and starts over when there are fewer than 49. No step
        // follows, so the fish are still straight when BareTank copies them.
        for (std::size_t index = 0; index < FishCount; ++index) {
            auto& design = designs[index % designs.size()];
            auto& fish = fishes.emplace_back(CreatureFactory::BuildCreature(design, 0, design->bodySize));
            manager->CurrentHost()->AddCreature(fish);
            fish->PlaceInHost();
        }
    }
    void Step() {
        world.RunFrame(StepSeconds);
        shell->Advance();
    }

    TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<PlainShell> shell = New<PlainShell>();
    std::vector<Ref<Creature>> fishes;
};

btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
btTransform At(const Vector3& position, const Quaternion& q = {}) {
    return btTransform(btQuaternion(q.x, q.y, q.z, q.w), ToBullet(position));
}

/// Copies of fish that are still straight, with Bullet's own joints, between six walls. Each head is pulled round in a circle.
class BareTank {
public:
    explicit BareTank(std::span<const Ref<Creature>> fishes) {
        world_.setGravity({0, 0, 0});
        // Each wall is a box as large as the tank, moved outwards by the tank's full size. Along x
        // its centre is at 200 and it reaches back 100, so the inner face is at 100. A mass of 0
        // makes it static.
        for (auto& outwards : {Vector3::left, Vector3::right, Vector3::down, Vector3::up, Vector3::back, Vector3::forward}) {
            auto& wall = bodies_.emplace_back(0, nullptr, &wallShape_);
            wall.setCenterOfMassTransform(At(Vector3::Scale(outwards, TankSize)));
            world_.addRigidBody(&wall);
        }
        for (auto& fish : fishes) CopyFish(*fish);
    }

    void Step() {
        ++step_;
        for (auto& [head, mass] : heads_) {
            // A full circle takes 2π / 0.004, about 1571 steps or 31 seconds. The mass shifts the
            // angle, so that fish of different weight do not all pull the same way.
            auto heading = double(step_) * 0.004 + mass;
            head->applyCentralForce(btVector3(std::cos(heading), 0, std::sin(heading)) * (15 * mass));
        }
        world_.stepSimulation(StepSeconds, 0);
    }

private:
    void CopyFish(const Creature& fish) {
        // Only this fish's bodies may be in the map, because CopyBody switches off collisions with
        // all that are. The head comes first, then the chain from front to back, then the fins, so
        // that each link finds the body it hangs on.
        copies_.Clear();
        auto& chain = fish.Body().Chain();
        // Counts each segment as heavy as the root body: 0.5 with five segments gives 3. The head
        // has to pull them all along.
        auto mass = chain.GetRootBody()->Mass() * float(chain.Segments().size() + 1);
        heads_.emplace_back(&CopyBody(*chain.GetRootBody()), mass);
        for (auto& segment : chain.Segments()) {
            // Up to 2 degrees of twist about x, the segment's own swing about y, and none about z.
            btVector3 limits(btRadians(2), btRadians(segment.swingLimit), 0);
            auto& joint = CopyLink(*segment.body, *segment.joint);
            joint.setAngularLowerLimit(-limits);
            joint.setAngularUpperLimit(limits);
        }
        for (auto& feeler : fish.Body().GetSkeleton().FinChains())
            for (auto& bone : feeler.Bones()) AddSprings(CopyLink(*bone.body, *bone.joint));
    }

    btRigidBody& CopyBody(const Rigidbody& original) {
        auto& shape = CopyShape(original);
        btVector3 inertia;
        shape.calculateLocalInertia(original.Mass(), inertia);
        auto& body = bodies_.emplace_back(original.Mass(), nullptr, &shape, inertia);
        body.setCenterOfMassTransform(At(original.WorldCenterOfMass(), original.Rotation()));
        // Leaves e^-5 of the speed and e^-2 of the spin after a second, which is about 90% and 96%
        // per step.
        body.setDamping(1 - std::exp(-5), 1 - std::exp(-2));
        // Bodies that never fall asleep cost their full work in every step.
        body.setActivationState(DISABLE_DEACTIVATION);
        // Clears the gyroscopic forces that Bullet turns on by default.
        body.setFlags(0);
        world_.addRigidBody(&body);
        // Runs before the body is added to the map, so it meets only its siblings. Telling one of
        // a pair is enough, since Bullet asks both. Other fish and the walls still collide with
        // it.
        for (auto [_, sibling] : copies_) body.setIgnoreCollisionCheck(sibling, true);
        return *copies_.Add(&original, &body);
    }

    btCollisionShape& CopyShape(const Rigidbody& original) {
        auto& object = original.GetGameObject();
        if (auto capsule = object.GetComponent<CapsuleCollider>())
            return capsules_.emplace_back(capsule->Radius(), std::max(capsule->Height() - 2 * capsule->Radius(), 0.0f));
        auto collider = object.GetComponent<MeshCollider>();
        if (!collider) return pointShape_;

        // Bullet puts a body's origin at its centre of mass, so the vertices are shifted by that
        // centre, turned into the body's own space.
        auto centre = Quaternion::Inverse(original.Rotation()) * (original.WorldCenterOfMass() - original.Position());
        auto& hull = hulls_.emplace_back();
        // False puts off the bounding box, which is worked out once below, after the margin that
        // it includes is set.
        for (auto& vertex : collider->SharedMesh()->Vertices()) hull.addPoint(ToBullet(vertex - centre), false);
        hull.setMargin(0.01);
        hull.recalcLocalAabb();
        return hull;
    }

    btGeneric6DofSpring2Constraint& CopyLink(const Rigidbody& original, const Joint& originalJoint) {
        // The connected body must have been copied already, as the result of the lookup is used
        // unchecked.
        auto& inFront = **copies_.TryGetValue(originalJoint.ConnectedBody().Get());
        auto& body = CopyBody(original);
        auto frame = At(original.Position(), original.Rotation());
        // The joint sits at the body's origin, in the space of both bodies. With RO_XZY the middle
        // angle, where Euler angles break down at 90 degrees, is z, which the links of the chain
        // lock.
        auto& joint = joints_.emplace_back(inFront, body, inFront.getWorldTransform().inverseTimes(frame),
                                           body.getWorldTransform().inverseTimes(frame), RO_XZY);
        world_.addConstraint(&joint, true);
        return joint;
    }

    // Pulls the three rotations, axes 3 to 5, back to the pose in which the link was copied.
    static void AddSprings(btGeneric6DofSpring2Constraint& joint) {
        for (int angle = 3; angle < 6; ++angle) {
            joint.enableSpring(angle, true);
            joint.setStiffness(angle, 500);
            joint.setDamping(angle, 5);
        }
    }

    btBoxShape wallShape_{ToBullet(TankSize / 2)};
    btSphereShape pointShape_{0.5};   ///< for a last segment without a collider
    std::deque<btConvexHullShape> hulls_;
    std::deque<btCapsuleShapeZ> capsules_;
    std::deque<btRigidBody> bodies_;
    std::deque<btGeneric6DofSpring2Constraint> joints_;
    btDefaultCollisionConfiguration configuration_;
    btCollisionDispatcher dispatcher_{&configuration_};
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    // Declared after the shapes, bodies and joints it points to, so that it is destroyed before
    // them.
    btDiscreteDynamicsWorld world_{&dispatcher_, &broadphase_, &solver_, &configuration_};

    Map<const Rigidbody*, btRigidBody*> copies_;           ///< of the fish that is being copied
    std::vector<std::pair<btRigidBody*, double>> heads_;   ///< each with the mass of its whole fish
    int step_ = 0;
};

void FullTankStep(benchmark::State& state, Audience audience) {
    FullTank tank(audience);
    BareTank bare(tank.fishes);
    auto allocated = MeasureBesideBullet(state, tank, bare, WarmUpSteps);
    // The brains allocate a task when an urge fires.
    state.counters["allocations a step"] = benchmark::Counter(double(allocated), benchmark::Counter::kAvgIterations);
    // Simulated seconds per measured second: steps of 0.02 seconds that take 4 ms each give 5.
    state.counters["simulated seconds"] = benchmark::Counter(StepSeconds, benchmark::Counter::kIsIterationInvariantRate);
}
BENCHMARK_CAPTURE(FullTankStep, Unwatched, Audience::Nobody)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FullTankStep, Watched, Audience::Camera)->Unit(benchmark::kMillisecond);

}
