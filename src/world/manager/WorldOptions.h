#pragma once
#include <cstdint>
#include <optional>

namespace game {

class WorldManager;

/// How the things in a tank shade what lies below them.
enum class ShadingMode : std::uint8_t { Off, Simple, Fine };

/// How edges get smooth.
enum class EdgeMethod : std::uint8_t {
    Samples,   ///< several for each pixel; almost free on a graphics card
    Image      ///< the finished image is smoothed, which costs the processor a small part of that
};

struct WorldOptionValues {
    bool surfaceDetail = false;
    bool lightEffects = false;   ///< caustics and shafts of light
    ShadingMode shadingMode = ShadingMode::Off;
    bool tessellation = false;
    bool continuousReflections = false;   ///< mirrors are drawn in every frame, and show creatures
    bool ripples = false;
    bool sceneVisible = true;   ///< glass, base, lamps and room

    bool haze = false;
    bool depthOfFieldAllowed = false;
    bool smoothEdges = false;
    bool bloom = false;
    bool lensDirt = false;
    bool diveSurfaceEffect = false;
    bool halfResolution = false;
    int vSyncMode = 0;

    bool creatureSelfCollision = false;
    bool plantSelfCollision = false;
    bool creaturePlantCollision = false;
    bool highFishLimit = false;
    int fishLimit = 0;
    float cameraSpeed = 0;   ///< 0 to 1
    bool paused = false;

    bool operator==(const WorldOptionValues&) const = default;
};

/// The graphics and display options. Each setter stores its value and applies it at once.
class WorldOptions {
public:
    explicit WorldOptions(WorldManager& world) : world_(world) {}

    const WorldOptionValues& Values() const { return values_; }
    bool IsShadingOn() const { return values_.shadingMode != ShadingMode::Off; }

    /// Sets the options of a first run and has the shell save them, unless they are initialised. Always resets ambient light and sky.
    void ApplyDefaultOptions();
    bool AreOptionsInitialised() const { return optionsInitialised_; }
    void SetOptionsInitialised(bool initialised) { optionsInitialised_ = initialised; }

    /// Switches to the best quality for a screenshot, and back. A second call of either does nothing.
    void RaiseOptionsForCapture();
    void RestoreOptionsAfterCapture();

    void SetSurfaceDetail(bool on);
    void SetLightEffects(bool on);
    void SetShadingMode(ShadingMode mode);
    /// Stays off on a device without tessellation.
    void SetTessellation(bool on);
    void SetContinuousReflections(bool on);
    /// Stays off on a device without compute shaders.
    void SetRipples(bool on);
    void SetSceneVisible(bool visible);

    void SetHaze(bool on);
    /// Forbidding it switches the effect off; allowing it doesn't switch it on.
    void SetDepthOfFieldAllowed(bool allowed);
    void SetSmoothEdges(bool on);
    /// `Samples` until this is called. The player has no choice: it follows from the device.
    void SetEdgeMethod(EdgeMethod method);
    bool SmoothsEdgesOfImages() const { return values_.smoothEdges && edgeMethod_ == EdgeMethod::Image; }
    void SetBloom(bool on);
    void SetLensDirt(bool on);
    void SetDiveSurfaceEffect(bool on);
    void SetHalfResolution(bool on);
    /// 1 to 4 wait for that many refreshes of the display; any other mode doesn't wait.
    void SetVSyncMode(int mode);

    void SetCreatureSelfCollision(bool on);
    void SetPlantSelfCollision(bool on);
    void SetCreaturePlantCollision(bool on);
    /// Sets the limit to 100 or 50.
    void SetHighFishLimit(bool high);
    void SetFishLimit(int limit) { values_.fishLimit = limit; }
    void SetCameraSpeed(float speed);
    void SetPaused(bool paused);

    /// Makes the main camera and the mirrors show what the current host's mode needs. Requires a current host.
    void ApplyCameraCulling();
    /// Pauses the diver, and sets the resolution of the diver's view, as the options say. Does nothing in a world without dive sites.
    void ApplyToDiver();
    /// Renders the maps of the current host's ground again.
    void RefreshGround();

private:
    /// Applies those of the values that a screenshot raises.
    void ApplyCaptureOptions(const WorldOptionValues& values);

    WorldManager& world_;
    WorldOptionValues values_;
    std::optional<WorldOptionValues> beforeCapture_;
    EdgeMethod edgeMethod_ = EdgeMethod::Samples;
    bool optionsInitialised_ = false;
};

}
