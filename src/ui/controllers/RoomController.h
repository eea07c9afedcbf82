#pragma once
#include "ui/controllers/Controller.h"

namespace game {

class RoomController final : public Controller {
public:
    using Controller::Controller;

    /// Opens the choice of a room for the tank.
    void Choose(const DialogOptions& options, const Ref<ITank>& tank);
    /// Sells the room around the tank. Does nothing if there is none.
    void Sell(const DialogOptions& options, const Ref<ITank>& tank);
};

}
