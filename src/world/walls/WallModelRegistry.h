#pragma once
#include "world/KeyedRegistry.h"
#include "world/ScenePart.h"
#include "world/dressing/DressingAnchorData.h"
#include "world/walls/WallModel.h"

namespace game {

class BackgroundWall;
class IBackgroundWallOwner;

/// The relief walls, by the keys that saved tanks hold.
class WallModelRegistry : public KeyedRegistry<WallModelRegistry, WallModel> {
public:
    static constexpr const char* SlateKey = "Slate";
    static constexpr const char* ClayBankKey = "ClayBank";
    static constexpr const char* ReefRockKey = "ReefRock";

    using KeyedRegistry::KeyedRegistry;

    /// Returns an unbuilt wall, which the owner has received too. See `BackgroundWall::Create`.
    /// For an unknown key it returns an empty reference, and calls nothing.
    Ref<BackgroundWall> CreateWall(int seed, std::string_view key, SceneHost& host, const DressingSource& records = {},
                                   ScenePartReadyHandler ready = {}, const Ref<IBackgroundWallOwner>& owner = {}) const;
};

}
