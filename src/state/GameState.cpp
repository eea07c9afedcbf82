#include "state/GameState.h"
#include "api/IGameApi.h"
#include "core/ServiceContainer.h"

namespace game {

void GameState::SetMark(std::uint8_t code) {
    context_.Resolve<IGameApi>().OnMarkChanged(code);
    mark_ = code;
}

}
