#pragma once
#include "scenes/catalogue/entries/SceneEntry.h"
#include "tank/definition/TankData.h"

namespace game {

class SceneCatalogue;

/// The game's one kind of tank: a box with a bar light or up to four lamps.
struct TankDataEntry final : UnfilteredEntry<TankData> {
    /// The catalogue provides what a new tank comes with.
    explicit TankDataEntry(const SceneCatalogue& catalogue);

    Ref<engine::Texture> GetPicture(int choice) const override;

private:
    mutable Ref<engine::Texture> picture_;
};

}
