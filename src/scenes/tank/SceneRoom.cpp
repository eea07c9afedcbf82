#include "scenes/tank/SceneRoom.h"
#include "scenes/tank/SceneTank.h"

namespace game {

SceneRoom& SceneRoom::Of(const Room& room) { return dynamic_cast<SceneRoom&>(room.GetService()); }

void SceneRoom::SetColour(engine::Color32) {
    if (auto tank = GetTank()) tank->ShowSurroundColour();
}

}
