/*
 * Runs the seabed scene in two ways that share `BuildScene`. One plays a fixed number of frames,
 * writes a picture and a sound file and prints when things landed; the other only builds the
 * scene, for someone to watch and use.
 */
#include "engine/audio/AudioSystem.h"
#include "engine/audio/WavFile.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "player/FrameLoop.h"
#include "player/demos/Demos.h"
#include "player/demos/seabed/Dropper.h"
#include "player/demos/seabed/Scenery.h"
#include <cstdio>

namespace game {

using namespace engine;

constexpr int EdgeSamples = 4;

static void BuildScene() {
    // Must come before anything draws a random number, so that each run gets the same layout.
    Random::InitState(7);
    Scenery::Build();
    New<GameObject>("Dropper")->AddComponent<Dropper>();
}

static void PrintOutcome() {
    std::vector<float> times;
    for (auto& knocker : FindObjectsOfType<Knocker>()) times.insert(times.end(), knocker->knockTimes.begin(), knocker->knockTimes.end());
    // The smallest and largest of an empty range are undefined, so this check has to come before
    // `minmax`. It also makes a run in which nothing landed fail loudly.
    if (times.empty()) throw InvalidOperationError("Nothing has landed on the seabed.");
    auto [first, last] = std::ranges::minmax(times);
    auto bodies = FindObjectsOfType<Rigidbody>();
    // Counts the bodies that the physics has put to sleep; the result is a signed difference,
    // hence `%td` below.
    auto resting = std::ranges::count_if(bodies, [](auto& body) { return body->IsSleeping(); });
    std::printf("A chain of %d links and %d stones sank: %zu knocks, from second %.2f to %.2f.\n", Dropper::Links, Dropper::Stones,
                times.size(), first, last);
    std::printf("After %.0f seconds, %td of the %zu bodies are at rest.\n", Time::Now(), resting, bodies.size());
}

void PlaySeabedDemo(ServiceContainer& /*services*/) {
    constexpr int Frames = 400;
    auto& world = World::Current();
    auto& audio = AudioSystem::Current();
    world.drawMode = DrawMode::OnRequest;
    world.quality.antiAliasing = EdgeSamples;
    GraphicsSystem::Current().ResizeScreen(1920, 1080);
    BuildScene();

    // Recording starts once the scene is built and before the first frame, so the sound covers the
    // fall from its beginning.
    audio.StartRecording();
    world.RunFrames(Frames - 1, DemoFrameSeconds);
    WriteDemoPicture("seabed.png");
    WriteWavFile(DemoFolder() / "seabed.wav", audio.StopRecording());
    PrintOutcome();
    std::puts("The picture is build/demos/seabed.png, the sound build/demos/seabed.wav.");
}

void BuildSeabedScene(ServiceContainer& /*services*/) {
    // without a graphics card, smooth edges make a frame four times as slow
    World::Current().quality.antiAliasing = DrawsInSoftware() ? 0 : EdgeSamples;
    BuildScene();
    std::puts("D drops everything again; dragging turns the view.");
}

}
