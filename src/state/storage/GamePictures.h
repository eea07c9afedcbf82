#pragma once
#include "api/kinds/SaveSlot.h"
#include "base/Result.h"
#include "core/values/TypedValue.h"
#include <vector>

namespace game {

class IGameState;
class ServiceContainer;
struct GameStateSnapshot;

/// Returns the identities of all that may have a picture in the game's slot: the wall backgrounds of the player's tanks and of
/// started stages, the collected species, and the tanks of a staged game.
std::vector<TypedValue> CollectPictured(IGameState& game);

/// Copies the pictures of a saved game's wall backgrounds to another slot. Goes on after a failure, and returns the first one.
Outcome CopyPictures(const GameStateSnapshot& saved, ServiceContainer& context, SaveSlot from, SaveSlot to);

}
