#pragma once
#include "modules/walls/WallBackgroundModule.h"

namespace game {

/// The saved form of a wall background.
struct WallBackgroundSnapshot : RecordSnapshot<WallBackgroundModule> {
    std::optional<WallCoatingSnapshot> coating{};
    bool isNull = false;   ///< means a missing background; nothing else is stored then
    bool operator==(const WallBackgroundSnapshot&) const = default;

    void Write(DataWriter& writer) const;
    static WallBackgroundSnapshot Read(DataReader& reader, std::uint16_t version);

    // Both do nothing for a background of another kind than Picture.

    /// Draws a fresh identity, so that the picture of another player's tank can't overwrite one of this game.
    void AdoptOwner(IGameState& owner);
    /// Copies the picture, if there is one, from one save slot to another.
    Outcome RelocatePicture(ServiceContainer& context, SaveSlot from, SaveSlot to) const;
};

}
