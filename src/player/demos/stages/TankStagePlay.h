#pragma once

namespace game {

class ServiceContainer;

/// Begins a staged game, and plays its first stage to the end. The last screen that it opens offers the next stage.
void PlayTankStage(ServiceContainer& services);

}
