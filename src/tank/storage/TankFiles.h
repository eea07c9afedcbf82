#pragma once
#include "persistence/files/StoreJob.h"
#include <filesystem>

namespace game {

class IGameState;
class ITank;
class TankSet;

// Tanks in files that the player chooses. No extension is added to a path. Neither function throws: an unexpected error is reported,
// and returned with the status FailureCode::FileDialog.

/// Saves the tank with its water and the player's own pictures on its walls. If that fails, an existing file stays whole.
SaveResult SaveTankFile(const ITank& tank, const std::filesystem::path& path, bool allowsCopies = false);

/// Loads a tank as the player's own, under a new identity, and adds it to `tanks`. A failure adds nothing.
/// If one of the game's tanks has its name already, the loaded one gets the next number behind it.
/// The player sees a message if fish or the ground couldn't be restored.
/// Returns NotAllowed, without opening the file, if the game's options forbid it or there is no room for another tank.
LoadResult<Ref<ITank>> LoadTankFile(const Ref<IGameState>& game, TankSet& tanks, const std::filesystem::path& path);

}
