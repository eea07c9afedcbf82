#include "core/ServiceContainer.h"
#include "core/values/TypedValue.h"
#include "engine/scene/World.h"
#include "scenes/tank/states/RecordStates.h"
#include "scenes/tank/states/StateSlot.h"
#include "support/Damaged.h"
#include "support/TempFolder.h"
#include <cstdlib>

using namespace game;

namespace {

/// A byte of a key that isn't UTF-8 is read as the replacement character, which takes three.
constexpr std::size_t MaxGrowth = 3;

/// Any bytes must be taken; what is exported then must stay within that growth, give the same state, and be exported unchanged.
template <class State> void Check(ServiceContainer& services, const Bytes& bytes) {
    StateSlot<State> first, second;
    first.Restore(services, bytes, {});
    const auto once = first.Export(services);
    if (!bytes.empty() && once.size() > MaxGrowth * bytes.size()) std::abort();
    second.Restore(services, once, {});
    if (!(second.value == first.value) || second.Export(services) != once) std::abort();
}

/// Reads the data as it is, and also as damage to a sound state.
template <class State> void CheckBoth(const State& sound, std::span<const std::uint8_t> data) {
    static ServiceContainer services;
    StateSlot<State> slot;
    slot.value = sound;
    Check<State>(services, {data.begin(), data.end()});
    Check<State>(services, Damaged(slot.Export(services), data));
}

}

/// The first byte chooses the kind of state.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size < 1) return 0;
    // The world only takes the warnings.
    static TempFolder folder;
    static engine::World world{engine::Application::Below(folder.path)};
    world.log.SetPrinted(false);

    DressingSource anchors;
    anchors.Add("Moss", {{.radius = 2, .pieceScale = 1}, {.radius = 3, .pieceScale = 2}});
    anchors.Add("Pebbles", {});
    const std::span rest(data + 1, size - 1);
    switch (data[0] % 4) {
        case 0: CheckBoth(FishState{.variant = 1, .palette = ColorRemapPalette::FromSeed(1)}, rest); break;
        case 1: CheckBoth(DecorationState{.variant = 1, .pose = ItemPose(), .anchors = anchors}, rest); break;
        case 2: CheckBoth(GroundState{.cells = GroundGrid(3, 2), .anchors = anchors}, rest); break;
        default: CheckBoth(WallState{.seed = 1, .anchors = anchors}, rest);
    }
    return 0;
}
