/*
 * Times a frame of twenty swimming chains against bare Bullet bodies and joints copied from them.
 * Eels, Snakes and Newts tell the templates how to create a kind, list its links and limit its
 * joints. SwimmingChains owns the world the chains live in, and BareChains rebuilds their bodies
 * in a Bullet world of its own. Copying happens before the warm-up, while the chains are still
 * straight; then both sides settle and are measured.
 */
#include "BesideBullet.h"
#include "creatures/chains/ChainStock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "support/TempFolder.h"
#include <btBulletDynamicsCommon.h>
#include <deque>

using namespace engine;
using namespace game;

/// A step of twenty chains that swim, beside a step of the same bodies and joints in Bullet alone. Chains don't collide with each other.
namespace {

constexpr int ChainCount = 20;
constexpr float StepSeconds = 0.02f;
constexpr int WarmUpSteps = 300;

btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
btTransform At(const Vector3& position, const Quaternion& q) { return btTransform(btQuaternion(q.x, q.y, q.z, q.w), ToBullet(position)); }

Ref<Prefab> PlainVisual() {
    return New<Prefab>("Segment", [](GameObject& segment) { segment.AddComponent<BoxCollider>(); });
}

/// How a kind's joints turn, in radians to either side. Free joints have springs.
struct JointAngles {
    double x = 0, y = 0, z = 0;
    bool free = false;
};

struct Eels {
    static constexpr JointAngles Angles{.y = SIMD_PI / 4};
    static auto Add(GameObject& object) { return object.AddComponent<UndulatingChain>(ChainStock::Eel, PlainVisual()); }
    static std::vector<ChainLink> LinksOf(UndulatingChain& chain) { return chain.Links(); }
};
struct Snakes {
    // Half a turn to either side, so the joint's limit leaves the whole circle about y open.
    static constexpr JointAngles Angles{.y = SIMD_PI};
    static auto Add(GameObject& object) { return object.AddComponent<TrailChain>(ChainStock::Snake, PlainVisual()); }
    static std::vector<ChainLink> LinksOf(TrailChain& chain) { return chain.Links(); }
};
struct Newts {
    static constexpr JointAngles Angles{.free = true};
    static auto Add(GameObject& object) {
        auto chain = object.AddComponent<SteeredChain>(ChainStock::Newt);
        // Gives the chain a target before its first frame.
        chain->PickTarget();
        return chain;
    }
    static std::vector<ChainLink> LinksOf(SteeredChain& chain) {
        // The head has to come first, because BareChains::Copy pulls the first link and joins the
        // rest behind it.
        std::vector<ChainLink> links{chain.Head()};
        for (auto& segment : chain.Segments()) links.push_back(segment.Link());
        return links;
    }
};

template <class Kind> struct SwimmingChains {
    SwimmingChains() {
        // Layer 0 ignores itself, which matches the copied bodies, whose collision mask is 0.
        Physics::IgnoreLayerCollision(0, 0);
        // A fixed seed lets runs draw the same random numbers.
        Random::InitState(1);
        for (int i = 0; i < ChainCount; ++i) chains.push_back(Kind::Add(*New<GameObject>("Chain")));
        // Runs one frame before the links are read for copying.
        Step();
    }
    void Step() { world.RunFrame(StepSeconds); }

    TempFolder folder;
    World world{Application::Below(folder.path)};
    std::vector<decltype(Kind::Add(std::declval<GameObject&>()))> chains;
};

/// Copies of chains that are still straight. Each head is pulled round in a circle.
class BareChains {
public:
    BareChains() { world_.setGravity({0, 0, 0}); }

    // Needs at least one link. Bodies are appended one after another, so the last one in the list
    // is the link in front of the next.
    void Copy(const std::vector<ChainLink>& links, const JointAngles& angles) {
        heads_.push_back(&CopyBody(*links.front().body));
        for (std::size_t i = 1; i < links.size(); ++i) {
            auto& inFront = bodies_.back();
            auto& body = CopyBody(*links[i].body);
            // The joint sits at the link's own place in the world. Join expresses that frame in
            // both bodies, so the joint starts without any error to correct.
            auto frame = At(links[i].body->Position(), links[i].body->Rotation());
            Join(inFront, body, frame, angles);
            // A joint on the head itself is copied as a second one between the first two bodies,
            // with their roles swapped.
            if (i == 1 && links.front().joint) Join(body, inFront, frame, angles);
        }
    }
    void Step() {
        // The direction turns by 0.004 radians a step, so a full circle takes about 1571 steps.
        auto heading = double(++step_) * 0.004;
        // Dividing by the inverse mass multiplies by the mass, so heads of different mass get the
        // same acceleration of 50.
        for (auto* head : heads_) head->applyCentralForce(btVector3(std::cos(heading), 0, std::sin(heading)) * (50 / head->getInvMass()));
        // With 0 substeps Bullet takes the given time as one single step, and doesn't split it or
        // save up a remainder.
        world_.stepSimulation(StepSeconds, 0);
    }

private:
    void Join(btRigidBody& inFront, btRigidBody& body, const btTransform& frame, const JointAngles& angles) {
        auto& joint = joints_.emplace_back(inFront, body, inFront.getWorldTransform().inverseTimes(frame),
                                           body.getWorldTransform().inverseTimes(frame), RO_XZY);
        btVector3 limits(angles.x, angles.y, angles.z);
        // Bullet treats an axis as free when its lower limit is above its upper one, hence 1 and
        // -1. Equal limits, such as 0 and 0, lock it.
        joint.setAngularLowerLimit(angles.free ? btVector3(1, 1, 1) : -limits);
        joint.setAngularUpperLimit(angles.free ? btVector3(-1, -1, -1) : limits);
        // Axes 3 to 5 are the rotations; 0 to 2 are the shifts, which keep their default limits
        // and stay locked.
        for (int angle = 3; angles.free && angle < 6; ++angle) {
            joint.enableSpring(angle, true);
            joint.setStiffness(angle, 500);
            joint.setDamping(angle, 5);
        }
        // True turns off collisions between the two joined bodies.
        world_.addConstraint(&joint, true);
    }
    btRigidBody& CopyBody(const Rigidbody& original) {
        btVector3 inertia;
        shape_.calculateLocalInertia(original.Mass(), inertia);
        auto& body = bodies_.emplace_back(original.Mass(), nullptr, &shape_, inertia);
        body.setCenterOfMassTransform(At(original.WorldCenterOfMass(), original.Rotation()));
        // Bullet keeps (1 - damping) to the power of the time, so velocities shrink by exp(-5t)
        // and spins by exp(-2t). A step of 0.02 seconds leaves about 0.905 of the velocity.
        body.setDamping(1 - std::exp(-5), 1 - std::exp(-2));
        body.setActivationState(DISABLE_DEACTIVATION);
        // Clears the default flag for gyroscopic forces.
        body.setFlags(0);
        world_.addRigidBody(&body, 1, 0);
        return body;
    }

    btBoxShape shape_{{1, 0.5, 0.5}};
    // A deque keeps its elements in place as it grows. The world, the joints and heads_ hold
    // addresses of bodies, and Copy holds a reference while the next one is added.
    std::deque<btRigidBody> bodies_;
    std::deque<btGeneric6DofSpring2Constraint> joints_;
    btDefaultCollisionConfiguration configuration_;
    btCollisionDispatcher dispatcher_{&configuration_};
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    // Declared after the bodies, joints and helpers it points to, so it is destroyed before them.
    btDiscreteDynamicsWorld world_{&dispatcher_, &broadphase_, &solver_, &configuration_};
    std::vector<btRigidBody*> heads_;
    int step_ = 0;
};

template <class Kind> void ChainsStep(benchmark::State& state) {
    SwimmingChains<Kind> swimming;
    BareChains bare;
    for (auto& chain : swimming.chains) bare.Copy(Kind::LinksOf(*chain), Kind::Angles);
    auto allocated = MeasureBesideBullet(state, swimming, bare, WarmUpSteps);
    state.counters["allocations"] = double(allocated);
}
BENCHMARK_TEMPLATE(ChainsStep, Eels)->Unit(benchmark::kMicrosecond);
BENCHMARK_TEMPLATE(ChainsStep, Snakes)->Unit(benchmark::kMicrosecond);
BENCHMARK_TEMPLATE(ChainsStep, Newts)->Unit(benchmark::kMicrosecond);

}
