// What a box of water draws from a layout: its ground and its wall background.
#include "core/values/SeededRandom.h"
#include "world/glass/HostSurround.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/walls/BackgroundWall.h"
#include "world/walls/WallModelRegistry.h"

namespace game {

using namespace engine;

// Takes one draw, even from a single entry. `groundEntries` must not be empty, as a remainder by 0
// is undefined. The returned pointer leads into `settings`, so it holds only while they live and
// their list stays unchanged.
const GroundEntry* PlacementSceneHost::GetBuildEntries(const SceneSettings& settings, SeededRandom& random) {
    auto& entry = settings.groundEntries[std::size_t(random.NextInt()) % settings.groundEntries.size()];
    GetGround()->SetSources(entry.firstSource, entry.secondSource);
    return &entry;
}

DrawnWall PlacementSceneHost::CreateRandomWallBackground(const SceneSettings& settings, SeededRandom& random,
                                                         const ScenePartReadyHandler& ready) {
    // Takes no draw, and leaves the host's background as it is.
    if (settings.wallBackgrounds.empty()) return {};
    auto& entry = settings.wallBackgrounds[std::size_t(random.NextInt()) % settings.wallBackgrounds.size()];

    if (auto flat = As<WallBackgroundDefinition>(entry.definition)) {
        // The registered definition only marks the choice here; the colours come from the layout's
        // entry, in a definition made for it.
        if (flat == WallBackgroundRegistry::Instance()->TryGet(WallBackgroundRegistry::PaintedKey))
            flat = WallBackgroundDefinition::Create(entry.topColour, entry.bottomColour);
        // A relief wall from before would hide it.
        SetBackgroundWall({});
        Surround().SetWallBackground(*flat);
        return {};
    }
    auto model = As<WallModel>(entry.definition);
    // A relief wall costs a second draw, which a flat background doesn't, so changing the kind of
    // an entry shifts the numbers that follow.
    auto wall = model ? WallModelRegistry::Instance()->CreateWall(random.NextInt(), model->name, *this, {}, ready) : nullptr;
    if (!wall) return {};
    SetBackgroundWall(wall);
    return {wall, entry.wallPlacements};
}

}
