#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <string>
#include <string_view>
#include <vector>

// What the demos share that show a game's own tanks.

namespace engine {
class Texture2D;
}

namespace game {

class IGameState;
class ITank;
class SceneHost;
class ServiceContainer;

/// Begins a game in which only the pictures that are kept get drawn. Shows nothing yet.
Ref<IGameState> BeginPicturedGame(ServiceContainer& services);
/// In pixels. The mirrors follow.
void SetPictureSize(int width, int height);
struct PictureSize {
    int width, height;
};
inline constexpr PictureSize LargeWindow{1920, 1080}, SmallWindow{1280, 720};
/// Draws the scene once, without the interface. From then on it stands still: every picture shows what was drawn, scaled to its size,
/// below the interface.
void StopTheScene(const PictureSize& size = LargeWindow);
/// Writes two pictures of what is open: `name.png` of a large window, and `name-small.png` of a small one.
void WriteBothSizes(const std::string& name);
/// Returns one picture of these, which have the same size.
Ref<engine::Texture2D> SideBySide(const std::vector<Ref<engine::Texture2D>>& pictures);
/// Runs frames without shadows, whose map would be drawn in each of them.
void RunUnseenFor(float seconds);
/// Turns the player to the tank, and runs frames until its scene is complete. Throws `InvalidOperationError` when it never is.
SceneHost& ShowTank(const Ref<ITank>& tank);

/// Where the fish of one species are set free, all heading one way.
struct ShoalPose {
    std::string_view species;
    engine::Vector3 centre;
    engine::Vector3 reach;   ///< of the outermost fish, along each axis
    float yaw;               ///< in degrees; 90 is to the right
    bool walks = false;      ///< takes a second to find its feet
};
/// The tank must be shown.
void Release(const ITank& tank, const ShoalPose& shoal);

}
