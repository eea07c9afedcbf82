#pragma once
#include "modules/room/Room.h"
#include "scenes/services/SceneBehaviour.h"
#include "scenes/tank/TankLink.h"

namespace game {

/// The service of a tank's room. Its colour is that of the tank's base.
class SceneRoom final : public StatelessBehaviour<RoomModule>, public TankLink {
public:
    using StatelessBehaviour::StatelessBehaviour;
    /// Throws `std::bad_cast` for a room of another catalogue.
    static SceneRoom& Of(const Room& room);

    void SetColour(engine::Color32 colour) override;
};

}
