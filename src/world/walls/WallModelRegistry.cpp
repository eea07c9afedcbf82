/*
 * Looks up a kind of wall by its key, creates the wall, and only then introduces it to its owner.
 */
#include "world/walls/WallModelRegistry.h"
#include "world/walls/BackgroundWall.h"
#include "world/walls/IBackgroundWallOwner.h"

namespace game {

Ref<BackgroundWall> WallModelRegistry::CreateWall(int seed, std::string_view key, SceneHost& host, const DressingSource& records,
                                                  ScenePartReadyHandler ready, const Ref<IBackgroundWallOwner>& owner) const {
    auto model = TryGet(key);
    if (!model) return {};
    auto wall = BackgroundWall::Create(host, model, seed, records, std::move(ready));
    if (owner) {
        // The owner receives the wall before the wall learns of its owner.
        owner->Attach(wall);
        wall->SetOwner(owner);
    }
    return wall;
}

}
