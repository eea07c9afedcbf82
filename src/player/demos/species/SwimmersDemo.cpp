/*
 * Lets four kinds of swimmers move for half a minute each, and charts their paths side by side in
 * one picture. Each entry of Kinds adds its swimmer to an object and returns a Spine, a function
 * that reads the body's current places, so ChartPath can treat chains and the shark alike.
 * ChartPath runs the frames, feeds the chart and returns the distance covered, which
 * PlaySwimmersDemo checks and puts into the caption.
 */
#include "creatures/chains/ChainStock.h"
#include "creatures/free/CreatureWorld.h"
#include "creatures/free/TrailSwimBody.h"
#include "creatures/free/stock/FreeSwimmerStock.h"
#include "engine/assets/Texture2D.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Random.h"
#include "player/demos/Demos.h"
#include "player/demos/PictureSheet.h"
#include "player/demos/species/PathChart.h"
#include "rendering/stock/RenderStock.h"
#include <cstdio>
#include <optional>

namespace game {

using namespace engine;

namespace {

constexpr float Seconds = 30;
/// Poses are also a body's length apart, so that a slow swimmer's don't overlap.
constexpr float SecondsBetweenPoses = 4;

/// Returns where the body is, from head to tail.
using Spine = std::function<std::vector<Vector3>()>;

struct SwimmerKind {
    const char* name;
    /// Adds one to the object.
    Spine (*add)(GameObject& object);
};

std::vector<Vector3> PlacesOf(const std::vector<ChainLink>& links) {
    std::vector<Vector3> places;
    for (auto& link : links) places.push_back(link.body->Position());
    return places;
}

// The function holds on to the chain and reads its links anew at each call, so the places are
// those of the current frame.
template <class Chain> Spine SpineOf(const Ref<Chain>& chain) {
    return [chain] { return PlacesOf(chain->Links()); };
}

Spine AddNewt(GameObject& object) {
    auto newt = object.AddComponent<SteeredChain>(ChainStock::Newt);
    newt->PickTarget();
    return [newt] {
        // The head is not among the segments. It has to come first, since ChartPath takes the
        // front of the list as the head.
        std::vector<Vector3> places{newt->Head().body->Position()};
        for (auto& segment : newt->Segments()) places.push_back(segment.Link().body->Position());
        return places;
    };
}

Spine AddShark(GameObject& object) {
    FreeSwimmerStock::AddToScene(RenderQuality::Small);
    auto swimmers = CreatureWorld::Instance();
    auto shark = swimmers->SpawnNow(swimmers->FindByName(FreeSwimmerStock::SandTiger));
    shark->SetGrowth(1);
    // Puts the shark under the object that ChartPath destroys at the end, as the chains are
    // components of it.
    shark->GetTransform().SetParent(&object.GetTransform());
    return [shark] {
        std::vector<Vector3> places;
        for (auto& body : shark->Body().Parts().segmentBodies) places.push_back(body->Position());
        return places;
    };
}

// clang-format off
const SwimmerKind Kinds[] = {
    {"An eel bends in waves",            [](GameObject& object) { return SpineOf(object.AddComponent<UndulatingChain>(ChainStock::Eel, ChainStock::CreateSegmentVisual())); }},
    {"A snake follows its head's trail", [](GameObject& object) { return SpineOf(object.AddComponent<TrailChain>(ChainStock::Snake, ChainStock::CreateSegmentVisual())); }},
    {"A newt steers with its body",      AddNewt},
    {"A shark roams open water",         AddShark},
};
// clang-format on

/// Lets one swim, and charts its path as seen from above. Returns the length of the path.
float ChartPath(const SwimmerKind& kind, PathChart& chart) {
    // Starts each kind from the same seed, so that its path doesn't depend on the random numbers
    // that the kinds before it drew.
    Random::InitState(3);
    auto object = New<GameObject>(kind.name);
    auto spine = kind.add(*object);
    RunDemoFor(DemoFrameSeconds);
    float length = 0;
    auto before = spine().front();
    std::optional<Vector3> lastPose;
    for (int frame = 0; frame < Mathf::RoundToInt(Seconds / DemoFrameSeconds); ++frame) {
        // With frames of 0.02 seconds, for example, this is every 200th of 1500 frames, which
        // allows at most 8 poses.
        const bool isPoseDue = frame % Mathf::RoundToInt(SecondsBetweenPoses / DemoFrameSeconds) == 0;
        auto body = spine();
        // The first pose is always drawn. A later one needs the head to have moved further than
        // the straight line from head to tail, so a curled body needs less room. A pose that is
        // skipped waits for the next due frame.
        if (isPoseDue && (!lastPose || Vector3::Distance(*lastPose, body.front()) > Vector3::Distance(body.front(), body.back()))) {
            chart.AddPose(body);
            lastPose = body.front();
        }
        RunDemoFor(DemoFrameSeconds);
        auto head = spine().front();
        // Adds up the head's small steps, so bends and detours count, not just the distance from
        // start to end.
        length += Vector3::Distance(before, head);
        before = head;
        chart.AddStep(head);
    }
    Object::Destroy(object);
    return length;
}

}

void PlaySwimmersDemo(ServiceContainer& /*services*/) {
    World::Current().drawMode = DrawMode::OnRequest;
    RenderStock::AddToScene(RenderQuality::Small);
    PictureSheet sheet({.columns = 2, .width = PathChart::Side, .height = PathChart::Side}, int(std::size(Kinds)));
    for (auto& kind : Kinds) {
        PathChart chart;
        auto length = ChartPath(kind, chart);
        // Written as a negation so that a length that is not a number fails too.
        if (!(length > 0)) throw InvalidOperationError(std::string(kind.name) + ", but it has not moved.");
        auto picture = chart.Draw();
        char caption[100];
        std::snprintf(caption, sizeof caption, "%s: %.0f cm in half a minute. The bar is %.0f cm.", kind.name, length, chart.BarLength());
        sheet.Add(picture, caption);
        std::puts(caption);
    }
    WriteDemoPicture("swimmers.png");
    std::puts("Their paths from above are build/demos/swimmers.png.");
}

}
