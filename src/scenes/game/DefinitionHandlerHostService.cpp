/*
 * Asks the save service, looked up on every call, for a forced save of the running game.
 */
#include "scenes/game/DefinitionHandlerHostService.h"
#include "api/IGameStateService.h"
#include "core/ServiceContainer.h"

namespace game {

void DefinitionHandlerHostService::Save() const { context_.Resolve<IGameStateService>().Save(SaveUrgency::Forced); }

}
