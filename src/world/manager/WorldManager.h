#pragma once
#include "base/Map.h"
#include "core/ContextBehaviour.h"
#include "world/manager/WorldAssets.h"
#include "world/manager/WorldLayers.h"

namespace engine {
class Camera;
class Light;
}

namespace game {

class CameraRig;
class ColourAnalysis;
class FoodPool;
class GlobalTextureCamera;
class GroundDust;
class HostDepthCamera;
class HostSwitch;
class ICreatureFactory;
class IDiver;
class IDiveSiteSource;
class ISceneSource;
class MeshStamper;
class PlanarReflectionCamera;
class SceneHost;
class ScreenEffects;
class SuspendedParticles;
class WalkCamera;
class WorldAudio;
class WorldFog;
class WorldLighting;
class WorldOptions;
class WorldReflections;
class WorldRooms;
class WorldShell;

/// What the world manager is given by the scene around it.
struct WorldScene {
    Ref<WorldShell> shell;
    Ref<ICreatureFactory> creatureFactory;   ///< may be empty: creatures can't be resized then
    Ref<CameraRig> cameraRig;
    Ref<engine::Light> sceneLight;
    WorldAssets assets;
    /// For `GetNamedObject`.
    Map<std::string, Ref<engine::Object>> namedObjects = {};
};

/// The scene's one manager: it holds the host that is shown and everything that outlives a host. `CreateWorld` makes it.
/// Each topic is a class of its own, in `manager/`.
class WorldManager : public ContextBehaviour {
public:
    explicit WorldManager(WorldScene scene);
    ~WorldManager() override;

    /// Logs an error and returns an empty reference when the scene has none.
    static Ref<WorldManager> Instance();

    /// Takes the current host down and, from the next frame on, shows the source behind the shell's loading screen.
    /// An empty source shows nothing. If called several times in a frame, the last call wins.
    void ShowSource(const Ref<ISceneSource>& source);
    /// Takes the current host down and shows the dive site in its place, like `ShowSource`.
    void ShowDiveSite(const Ref<IDiveSiteSource>& source);
    /// Empty while nothing is shown.
    const Ref<SceneHost>& CurrentHost() const;
    /// A bare tank volume without a source, for building things that need a host outside the shown scene.
    const Ref<SceneHost>& GetDefaultSceneHost();
    bool IsDefaultHost(const SceneHost& host) const { return &host == defaultHost_.Get(); }
    /// Renders the reflections again; called after any visible change. With `now` they are marked at once, not at the frame's end.
    void RequestRefresh(bool now = false);
    /// Knocks on the glass, unless the world is paused.
    void SignalCreatures();

    HostSwitch& Hosts() const { return *hosts_; }
    WorldOptions& Options() const { return *options_; }
    WorldAudio& Audio() const { return *audio_; }
    WorldLighting& Lighting() const { return *lighting_; }
    WorldFog& Fog() const { return *fog_; }
    WorldReflections& Reflections() const { return *reflections_; }
    ScreenEffects& Effects() const { return *effects_; }
    WorldRooms& Rooms() const { return *rooms_; }
    FoodPool& Food() const { return *food_; }
    ColourAnalysis& Colours() const { return *colours_; }

    const WorldLayers& Layers() const { return layers_; }
    const WorldAssets& Assets() const { return scene_.assets; }
    WorldShell& GetShell() const { return *scene_.shell; }
    const Ref<ICreatureFactory>& GetCreatureFactory() const { return scene_.creatureFactory; }
    CameraRig& GetCameraRig() const { return *scene_.cameraRig; }
    WalkCamera& GetWalkCamera() const { return *walkCamera_; }
    /// Empty in a world without dive sites.
    const Ref<IDiver>& Diver() const { return diver_; }
    /// Hands over the option values that the diver follows.
    void SetDiver(Ref<IDiver> diver);
    /// Whether the player looks through the diver's camera.
    bool IsDiving() const;
    /// The camera through which the player looks: the diver's, the walker's, or else the rig's.
    engine::Camera& ViewCamera() const;
    PlanarReflectionCamera& GetPlanarReflection() const { return *planarReflection_; }
    HostDepthCamera& DepthCamera() const { return *depthCamera_; }
    GlobalTextureCamera& GetGlobalTextureCamera() const { return *globalTextureCamera_; }
    MeshStamper& GetMeshStamper() const { return *meshStamper_; }
    SuspendedParticles& GetSuspendedParticles() const { return *suspendedParticles_; }
    GroundDust& GetGroundDust() const { return *groundDust_; }
    /// Returns an empty reference for an unknown name.
    Ref<engine::Object> GetNamedObject(std::string_view name) const;

    /// The seconds that hosts have been shown unpaused, times 1/20, 1, 2 and 3. Water and shaders move by it.
    const engine::Vector4& TimeVector() const { return timeVector_; }

    /// Makes the host read its coatings every 30 frames, even while its tank is not running.
    bool liveCoatings = false;
    /// The side, in pixels, of a dive site's depth map.
    int overheadResolution = 4096;

    void Awake() override;
    void Update() override;
    void LateUpdate() override;
    void OnApplicationPause(bool paused) override;

private:
    void CreateHelpers();
    /// Gives the main camera its effects, and creates the walker.
    void SetUpViews();
    /// Shows the water's surface and the lamps as they look from the camera's side of the surface.
    void UpdateSurfaceSide(SceneHost& host);

    WorldScene scene_;
    WorldLayers layers_;
    engine::Vector4 timeVector_;
    Ref<SceneHost> defaultHost_;

    const std::unique_ptr<HostSwitch> hosts_;
    const std::unique_ptr<WorldOptions> options_;
    const std::unique_ptr<WorldAudio> audio_;
    const std::unique_ptr<WorldLighting> lighting_;
    const std::unique_ptr<WorldFog> fog_;
    const std::unique_ptr<WorldReflections> reflections_;
    const std::unique_ptr<ScreenEffects> effects_;
    const std::unique_ptr<WorldRooms> rooms_;
    const std::unique_ptr<FoodPool> food_;
    const std::unique_ptr<ColourAnalysis> colours_;

    Ref<WalkCamera> walkCamera_;
    Ref<IDiver> diver_;
    Ref<PlanarReflectionCamera> planarReflection_;
    Ref<HostDepthCamera> depthCamera_;
    Ref<GlobalTextureCamera> globalTextureCamera_;
    Ref<MeshStamper> meshStamper_;
    Ref<SuspendedParticles> suspendedParticles_;
    Ref<GroundDust> groundDust_;
};

}
