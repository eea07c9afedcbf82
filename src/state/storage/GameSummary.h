#pragma once
#include "core/texts/IText.h"

namespace game {

class IGameState;
class ServiceContainer;
struct GameStateSnapshot;

/// Both overloads return the line that describes a game in lists: its numbers of tanks, fish and decorations, or for a staged game its
/// stage.
Text SummaryOf(IGameState& game);
Text SummaryOf(const GameStateSnapshot& saved, ServiceContainer& context);

}
