/*
 * Steps 100 chains of seven linked bodies in the engine's world and the same chains in bare
 * Bullet. Both sides take positions, hull, limits and pull from the same constants and functions,
 * so a change there reaches both. Each side counts its own steps, and the pull depends on that
 * count alone, so equal numbers of steps mean equal forces. Bullet's allocations go through a
 * counting function that is installed before either side is built.
 */
#include "engine/physics/Physics.h"
#include "BesideBullet.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/World.h"
#include "support/TempFolder.h"
#include <btBulletDynamicsCommon.h>
#include <deque>

using namespace engine;

namespace {

constexpr int Chains = 100;
constexpr int ChainLength = 7;
constexpr float StepSeconds = 0.02f;
constexpr float Spacing = 1.6f;
constexpr float Drag = 5;
constexpr float TwistDegrees = 2;
constexpr float SwingDegrees = 30;
// At 0.02 seconds a step, this is 4 simulated seconds.
constexpr int WarmUpSteps = 200;

// The chains stand in a grid of 10 by 10, 20 apart, with the links along x. Link 2 of chain 23
// starts at (3.2, 40, 60).
Vector3 StartPosition(int chain, int link) { return {Spacing * float(link), 20 * float(chain / 10), 20 * float(chain % 10)}; }
/// Pulls a head forward and from side to side.
Vector3 HeadPull(int step) { return {-150, 0, 100 * std::sin(float(step) * 0.06f)}; }

/// A six-sided prism that reaches to the next link.
std::vector<Vector3> LinkHull() {
    // Twelve points, a hexagon at each end, 2 high and 1 deep. The origin lies at the near end of
    // the link, not in its middle.
    std::vector<Vector3> points;
    for (auto x : {0.0f, Spacing})
        for (int i = 0; i < 6; ++i) points.emplace_back(x, std::cos(float(i) * Mathf::PI / 3), 0.5f * std::sin(float(i) * Mathf::PI / 3));
    return points;
}

/// Whole frames of a world. As in a fish, the links are children of the head and the joints project.
struct EngineChains {
    explicit EngineChains(RigidbodyInterpolation interpolation) {
        // All colliders share this mesh, so its vertices are set before the first link is added.
        mesh->SetVertices(LinkHull());
        for (int chain = 0; chain < Chains; ++chain) {
            auto previous = heads.emplace_back(AddLink(StartPosition(chain, 0), nullptr, interpolation));
            for (int link = 1; link < ChainLength; ++link) {
                // The parent is the head of the chain and not the link before; only the joint
                // connects neighbours.
                auto body = AddLink(StartPosition(chain, link), &heads.back()->GetTransform(), interpolation);
                Join(*body, previous);
                previous = body;
            }
        }
    }

    Ref<Rigidbody> AddLink(const Vector3& position, Transform* parent, RigidbodyInterpolation interpolation) {
        auto object = New<GameObject>("Link", parent);
        object->GetTransform().SetPosition(position);
        auto body = object->AddComponent<Rigidbody>();
        body->SetUseGravity(false);
        body->SetDrag(Drag);
        body->SetInterpolation(interpolation);
        object->AddComponent<MeshCollider>()->SetSharedMesh(mesh);
        return body;
    }

    static void Join(Rigidbody& body, const Ref<Rigidbody>& previous) {
        using enum ConfigurableJointMotion;
        auto joint = body.GetGameObject().AddComponent<ConfigurableJoint>();
        joint->SetConnectedBody(previous);
        joint->SetAngularMotion(Limited, Limited, Locked);
        joint->SetAngularXLimits(-TwistDegrees, TwistDegrees);
        joint->SetAngularYLimit(SwingDegrees);
        joint->SetProjectionMode(JointProjectionMode::PositionAndRotation);
        joint->SetProjectionAngle(2);
    }

    void Step() {
        auto pull = HeadPull(step++);
        for (auto& head : heads) head->AddForce(pull, ForceMode::Acceleration);
        world.RunFrame(StepSeconds);
    }

    game::TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<Mesh> mesh = New<Mesh>();
    std::vector<Ref<Rigidbody>> heads;
    int step = 0;
};

/// The same chains with Bullet's own joint, and nothing but its step.
struct BareChains {
    BareChains() {
        world.setGravity({0, 0, 0});
        // Bullet takes a body's origin as its centre of mass, so the hull moves from 0 to 1.6
        // along x to -0.8 to 0.8. The start position adds the same offset again, which leaves the
        // link where the engine has it.
        for (auto& point : LinkHull()) hull.addPoint(ToBullet(point) - toCenter);
        hull.setMargin(0.01);
        // The cached bounds include the margin, and the inertia is derived from them, so the three
        // calls keep this order.
        hull.recalcLocalAabb();
        btVector3 inertia;
        hull.calculateLocalInertia(1, inertia);
        for (int i = 0; i < Chains * ChainLength; ++i) {
            auto& body = bodies.emplace_back(1, nullptr, &hull, inertia);
            body.setCenterOfMassTransform(At(ToBullet(StartPosition(i / ChainLength, i % ChainLength)) + toCenter));
            // Bullet multiplies the velocity by (1 - damping) to the power of the step's seconds.
            // This value turns that into exp(-5 * 0.02), about 0.905 a step.
            body.setDamping(1 - std::exp(-Drag), 0.05);
            // Clears Bullet's default flags, among them the gyroscopic force.
            body.setFlags(0);
            world.addRigidBody(&body);
            // Every seventh body is a head and starts a new chain, so it gets no joint to the body
            // before it.
            if (i % ChainLength > 0) Join(bodies[std::size_t(i - 1)], body);
        }
    }

    static btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
    static btTransform At(const btVector3& position) { return btTransform(btQuaternion::getIdentity(), position); }

    void Join(btRigidBody& previous, btRigidBody& body) {
        // Both frames meet at one point, the far end of one link and the near end of the next: 0.8
        // + 0.8 and 2.4 - 0.8 are both 1.6.
        auto& joint = joints.emplace_back(previous, body, At(toCenter), At(-toCenter), RO_XZY);
        // The same angles as on the engine's joints. Equal lower and upper limits lock an axis,
        // here the third; the linear limits stay at their default of zero, which locks them too.
        btVector3 limits(btRadians(TwistDegrees), btRadians(SwingDegrees), 0);
        joint.setAngularLowerLimit(-limits);
        joint.setAngularUpperLimit(limits);
        // The true keeps linked neighbours from colliding with each other.
        world.addConstraint(&joint, true);
    }

    void Step() {
        auto pull = ToBullet(HeadPull(step++));
        // With a mass of 1, the force equals the acceleration that the engine's heads get. The
        // stride of seven touches the heads alone.
        for (std::size_t i = 0; i < bodies.size(); i += ChainLength) bodies[i].applyCentralForce(pull);
        // Zero substeps make Bullet take one step of exactly this length, with no time carried
        // over.
        world.stepSimulation(StepSeconds, 0);
    }

    const btVector3 toCenter{Spacing / 2, 0, 0};
    btConvexHullShape hull;
    // The world and the joints refer to the bodies by address, and a deque leaves its elements in
    // place as it grows at the end.
    std::deque<btRigidBody> bodies;
    std::deque<btGeneric6DofSpring2Constraint> joints;
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    // Declared after all that it refers to, so it is destroyed first, while the bodies, joints and
    // solver still exist.
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    int step = 0;
};

/// Bullet doesn't allocate through `operator new`.
void* CountedAllocate(std::size_t size) {
    ++allocations;
    return std::malloc(size);
}

void ChainsStep(benchmark::State& state, RigidbodyInterpolation interpolation) {
    btAlignedAllocSetCustom(CountedAllocate, std::free);
    EngineChains chains(interpolation);
    BareChains bare;
    auto allocated = game::MeasureBesideBullet(state, chains, bare, WarmUpSteps);
    state.counters["allocations"] = double(allocated);
}
BENCHMARK_CAPTURE(ChainsStep, Plain, RigidbodyInterpolation::None)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ChainsStep, Interpolated, RigidbodyInterpolation::Interpolate)->Unit(benchmark::kMillisecond);

}
