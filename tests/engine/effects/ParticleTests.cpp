/*
 * Checks particle systems by the particles they hold, the collisions they report and the pictures
 * they give. Most tests use the same stream, which makes counts and heights computable: a new
 * particle every 0.05 seconds, half a unit behind the one before, and 40 alive once two seconds
 * have passed. Time comes either from world frames or from Simulate, which advances a single
 * system without the world.
 */
#include "engine/effects/ParticleSystem.h"
#include "engine/view/Camera.h"
#include "support/PictureTest.h"
#include "support/SceneTest.h"

using namespace engine;

namespace {

// Turns the forward axis up: a local (x, y, z) becomes (x, z, -y).
const Quaternion Upwards = Quaternion::Euler({-90, 0, 0});

/// Collects hits as the component beside a bubble stream does.
struct HitCollector : Component {
    std::vector<ParticleCollisionEvent> hits;
    std::function<void()> then;

    void OnParticleCollision(GameObject& other) override {
        std::vector<ParticleCollisionEvent> events;
        GetGameObject().GetComponent<ParticleSystem>()->GetCollisionEvents(other, events);
        hits.insert(hits.end(), events.begin(), events.end());
        // Comes last, as it may destroy this component and its object.
        if (then) then();
    }
};

// Builds the streams and surfaces that the tests share. With a shape angle of 0 the particles rise
// in parallel, so the height of one depends on its age alone.
struct Particles : game::SceneTest {
    /// Twenty a second, rising straight up at 10 a second for two seconds.
    Ref<ParticleSystem> AddStream(Transform* parent = nullptr) {
        auto stream = New<GameObject>("stream", parent)->AddComponent<ParticleSystem>();
        stream->GetTransform().SetRotation(Upwards);
        stream->main.startLifetime = 2;
        stream->main.startSpeed = 10;
        stream->emission.rateOverTime = 20;
        stream->shape.angle = 0;
        return stream;
    }
    Ref<GameObject> AddSurface(ParticleSystem& stream, float height) {
        auto surface = New<GameObject>("surface");
        surface->GetTransform().SetPosition({0, height, 0});
        stream.collision = {.plane = &surface->GetTransform(), .sendCollisionMessages = true};
        return surface;
    }
    static std::vector<Vector3> Positions(const ParticleSystem& system) {
        std::vector<Vector3> positions;
        for (auto& particle : system.Particles()) positions.push_back(particle.position);
        return positions;
    }
};

// The frames last 0.25 or 1/64 second, and Simulate gets one enormous step. Particles are stored
// oldest first: the first is 1.95 seconds old at height 19.5, and the fortieth has just left at
// height 0. One that reaches two seconds is gone.
TEST_F(Particles, AStreamIsTheSameAtAnyFrameRateAndWhenSimulated) {
    for (int frames : {0, 13, 208}) {
        auto stream = AddStream();
        if (frames == 0) stream->Simulate(1e9f);
        else world.RunFrames(frames, 3.25f / float(frames));

        auto positions = Positions(*stream);
        ASSERT_EQ(positions.size(), 40u) << frames;
        for (std::size_t i = 0; i < positions.size(); ++i) {
            EXPECT_NEAR(positions[i].y, 19.5f - 0.5f * float(i), 0.01f) << frames;
            EXPECT_LE(Vector2(positions[i].x, positions[i].z).Magnitude(), 1.001f);
            // The bounds have to cover the extent of a particle, not just its centre.
            EXPECT_TRUE(stream->WorldBounds().Contains(positions[i] + Vector3::up / 2));
        }
    }
}

// The shape's own turn makes the size (40, 150, 1) into (150, 40, 1), and the system's rotation
// makes that (150, 1, 40). The centre (5, -7, 30) likewise becomes (5, 30, 7). Size 0 keeps the
// particles from widening the bounds, and a thousand random points come close to filling the box.
TEST_F(Particles, ABoxIsPlacedTurnedAndScaledInTheSystemsSpace) {
    auto specks = AddStream();
    specks->main.startSpeed = 0;
    specks->main.startSize = 0;
    specks->shape = {.type = ParticleShapeType::Box, .position = {5, -7, 30}, .rotation = {0, 0, 90}, .scale = {40, 150, 1}};
    specks->Emit({}, 1000);
    EXPECT_LT(Vector3::Distance(specks->WorldBounds().center, {5, 30, 7}), 1);
    EXPECT_LT(Vector3::Distance(specks->WorldBounds().Size(), {150, 1, 40}), 2);
}

TEST_F(Particles, EmittedOnesTakeTheGivenPlaceAndSizeAndDrawTheRest) {
    auto dust = AddStream();
    // Keeps the stream from adding its own particles to the emitted ones.
    dust->Stop();
    dust->shape.angle = 30;
    dust->main = {.startLifetime = {1, 2}, .startSpeed = {3, 4}, .startColor = {Color::black, Color::white}, .maxParticles = 200};
    dust->Emit({.position = Vector3(1, 2, 3), .startSize = 4}, 500);
    // Of the 500 requested, those beyond maxParticles are dropped.
    ASSERT_EQ(dust->Particles().size(), 200u);

    // Checks that the drawn values stay near the range and nearly fill it: for 1 to 2, the
    // smallest lies within 0.2 of 1 and the largest within 0.05 of 2. With min equal to max the
    // tolerance is 0, so the value must be exact.
    auto expectSpread = [&](float min, float max, auto value) {
        std::vector<float> values;
        for (auto& particle : dust->Particles()) values.push_back(value(particle));
        EXPECT_NEAR(std::ranges::min(values), min, (max - min) / 5);
        EXPECT_NEAR(std::ranges::max(values), max, (max - min) / 20);
    };
    expectSpread(4, 4, [](auto& particle) { return particle.size; });
    // The given position is used as it is; the system's rotation would have made it (1, 3, -2).
    expectSpread(0, 0, [](auto& particle) { return Vector3::Distance(particle.position, {1, 2, 3}); });
    expectSpread(1, 2, [](auto& particle) { return particle.remainingLifetime; });
    expectSpread(3, 4, [](auto& particle) { return particle.velocity.Magnitude(); });
    expectSpread(0, 1, [](auto& particle) { return particle.color.g; });
    expectSpread(0, 30, [](auto& particle) { return Vector3::Angle(particle.velocity, Vector3::up); });
}

// The calls go to the parent, and the checks look at the child.
TEST_F(Particles, PausingFreezesAndStoppingDrainsTheChildrenToo) {
    auto parent = AddStream();
    auto child = AddStream(&parent->GetTransform());
    world.RunFrames(4, 0.25f);
    auto before = Positions(*child);
    parent->Pause();
    world.RunFrames(4, 0.25f);
    EXPECT_EQ(Positions(*child), before);

    parent->GetGameObject().SetActive(false);
    parent->GetGameObject().SetActive(true);
    world.RunFrame(0.25f);
    EXPECT_TRUE(child->Particles().empty()) << "hiding clears, and showing doesn't end a pause";

    parent->Play();
    world.RunFrames(4, 0.25f);
    parent->Stop();
    world.RunFrames(4, 0.25f);
    // One second after the stop the oldest particle is 1.95 seconds old, so the 20 emitted are
    // still there. After another second the youngest has reached its two seconds as well.
    EXPECT_EQ(child->Particles().size(), 20u);
    world.RunFrames(4, 0.25f);
    EXPECT_TRUE(child->Particles().empty());
}

// Heights are multiples of 0.5, so 0 to 10 make 21 particles below the plane at 10.25. Simulate
// removes the ones above it without sending messages; the frames that follow report one hit for
// each of the 20 particles that cross in a second.
TEST_F(Particles, APlaneEndsParticlesAndReportsEachHitOnce) {
    auto stream = AddStream();
    auto collector = stream->GetGameObject().AddComponent<HitCollector>();
    auto surface = AddSurface(*stream, 10.25f);
    stream->Simulate(2);
    EXPECT_EQ(stream->Particles().size(), 21u);
    EXPECT_TRUE(collector->hits.empty());

    world.RunFrames(4, 0.25f);
    EXPECT_EQ(collector->hits.size(), 20u);
    for (auto& hit : collector->hits) EXPECT_NEAR(hit.intersection.y, 10.25f, 0.001f);

    // Without its surface the stream goes on as if it had no plane, and fills up to 40 again.
    Object::Destroy(surface);
    world.RunFrames(4, 0.25f);
    EXPECT_EQ(collector->hits.size(), 20u);
    EXPECT_EQ(stream->Particles().size(), 40u);
    EXPECT_FALSE(world.log.HadError());
}

// The hit comes in the middle of the world's update, where it removes the stream itself and
// another system and adds eight new ones. The bystander must still be advanced exactly once per
// frame: 0.5 seconds at 20 a second make 10.
TEST_F(Particles, AHitMayDestroyAndCreateSystems) {
    auto stream = AddStream();
    auto victim = AddStream();
    auto bystander = AddStream();
    auto surface = AddSurface(*stream, 1);
    stream->GetGameObject().AddComponent<HitCollector>()->then = [&] {
        Object::DestroyImmediate(&stream->GetGameObject());
        Object::DestroyImmediate(&victim->GetGameObject());
        for (int i = 0; i < 8; ++i) AddStream();
    };
    world.RunFrames(2, 0.25f);
    EXPECT_FALSE(Alive(victim));
    EXPECT_EQ(bystander->Particles().size(), 10u);
    EXPECT_FALSE(world.log.HadError());
}

TEST_F(Particles, CopiesShareSettingsButNotTheirRandomNumbers) {
    auto original = AddStream();
    original->GetGameObject().SetLayer(7);
    original->GetTransform().SetPosition({0, 100, 0});
    auto copy = original->Duplicate();
    // Taken after the copy was made, so the comparison covers running the systems: they must not
    // draw from the world's random numbers.
    auto worldRandomState = world.randomState;
    world.RunFrames(4, 0.25f);

    EXPECT_EQ(copy->GetGameObject().Layer(), 7);
    ASSERT_EQ(copy->Particles().size(), 20u);
    EXPECT_NEAR(copy->Particles().front().position.y, 109.5f, 0.01f);
    EXPECT_NE(Positions(*copy), Positions(*original));
    EXPECT_EQ(world.randomState, worldRandomState);

    auto expected = Positions(*original);
    // The first stream of a fresh world repeats the original exactly, so the random numbers are
    // reproducible from run to run.
    World second(Application::Below(folder.path));
    auto again = AddStream();
    again->GetTransform().SetPosition({0, 100, 0});
    second.RunFrames(4, 0.25f);
    EXPECT_EQ(Positions(*again), expected);
}

TEST_F(Particles, BadSettingsEmitNothingAndLeaveNoTrace) {
    const std::function<void(ParticleSettings&)> faults[] = {
        [](auto& settings) { settings.emission.rateOverTime = NAN; },   [](auto& settings) { settings.emission.rateOverTime = INFINITY; },
        [](auto& settings) { settings.emission.rateOverTime = -5; },    [](auto& settings) { settings.main.startLifetime = -1; },
        [](auto& settings) { settings.main.startLifetime = INFINITY; }, [](auto& settings) { settings.main.startSpeed = NAN; },
        [](auto& settings) { settings.main.maxParticles = -1; },        [](auto& settings) { settings.shape.position.x = NAN; },
    };
    for (auto& fault : faults) {
        SCOPED_TRACE(&fault - faults);
        auto stream = AddStream();
        // Copies just the settings, which are a base of the system, and not its particles.
        ParticleSettings sound = *stream;
        fault(*stream);
        // For the two lifetime faults this also passes a negative and an infinite duration.
        stream->Simulate(stream->main.startLifetime.max);
        world.RunFrame(0.25f);
        EXPECT_TRUE(stream->Particles().empty());

        static_cast<ParticleSettings&>(*stream) = sound;
        world.RunFrame(0.25f);
        // Five particles are what 0.25 seconds give. More would mean that the time spent with the
        // bad setting was made up for.
        EXPECT_EQ(stream->Particles().size(), 5u);
    }

    // A rate this high is finite and therefore valid, but the work and the count have to stay
    // bounded.
    auto flood = AddStream();
    flood->emission.rateOverTime = 1e30f;
    world.RunFrames(2, 0.25f);
    EXPECT_EQ(flood->Particles().size(), 1000u);
}

using ParticlePictures = PictureTest;

// The view is 4 units high, so a square of side 2 covers 4 / 16 = 0.25 of the picture, provided it
// is seen head-on from each of the three places.
TEST_F(ParticlePictures, ASquareFacesEveryCameraAndFades) {
    auto camera = New<GameObject>()->AddComponent<Camera>();
    camera->orthographic = true;
    camera->orthographicSize = 2;
    auto dust = New<GameObject>()->AddComponent<ParticleSystem>();
    // Far from the view, so the square is visible only if the emitted position is not taken
    // relative to the system.
    dust->GetTransform().SetPosition({500, 0, 0});
    dust->SetSharedMaterial(New<Material>(Shader::Find("water/Particles")));
    dust->main = {.startLifetime = 1, .startSpeed = 0, .startColor = Red, .fadeOut = 0.2f};
    dust->Stop();
    dust->Emit({.position = Vector3::zero, .startSize = 2});

    for (Vector3 eye : {Vector3(0, 0, -9), Vector3(9, 0, 0), Vector3(-3, 8, 3)}) {
        camera->GetTransform().SetPosition(eye);
        camera->GetTransform().LookAt(Vector3::zero);
        EXPECT_EQ(DrawFrame().Share(Red), 0.25f);
    }
    world.RunFrames(41, 0.02f);
    // The particle is still alive here but half faded; a few frames later it is gone and the
    // background is left.
    EXPECT_NEAR(DrawFrame().Center().r, 0.5f, 0.02f);
    world.RunFrames(5, 0.02f);
    EXPECT_EQ(DrawFrame().Share(Color::black), 1);
}

}
