#pragma once
#include "rendering/stock/RenderStock.h"

namespace game {

class ServiceContainer;
class WorldManager;

/// Puts all singletons of the game and their stock into the current scene, and returns its world. A scene that has a world keeps it.
/// The services need not be registered yet. Nothing is drawn, and no graphics context is opened. The small quality is silent.
Ref<WorldManager> CreateGameScene(ServiceContainer& services, RenderQuality quality = RenderQuality::Full);

}
