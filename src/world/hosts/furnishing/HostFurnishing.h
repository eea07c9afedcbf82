#pragma once
#include "engine/scene/Coroutine.h"
#include <memory>

namespace engine {
class Scene;
}

namespace game {

class SceneHost;
class SceneSettings;

/// Furnishes a host from a layout and a seed: ground, wall background, items and dressing. The same seed gives the same scene.
///
/// A build takes a few frames. It drops the items in a scene with physics of its own, which is the active scene meanwhile, and the
/// world's physics stands still until it has ended.
class HostFurnishing {
public:
    explicit HostFurnishing(SceneHost& host);
    ~HostFurnishing();

    /// Replaces a tank's objects, creatures and dressing, and a build that is still running. Does nothing for settings that are missing or
    /// have no ground entry. Throws `NullReferenceError`, and changes nothing, when the host has no ground.
    /// `companion` is only kept.
    void BeginBuild(const Ref<SceneSettings>& settings, const Ref<engine::Object>& companion, std::int32_t seed);
    /// Discards the items of the running build, and creates others with the next draws of its seed.
    void RestartBuild();
    /// Ends the running build with the items that are settled by now, and strews the dressing.
    void FinishBuild();
    /// Gives up the running build, and discards its items.
    void UnloadPrivateScene();

    bool IsBuilding() const { return bool(privateScene_); }
    /// The fraction of the created parts that are settled; 1 while there are none.
    float GetBuildProgress() const;
    /// Those of the latest build; empty before the first.
    const Ref<SceneSettings>& GetSettings() const { return settings_; }
    const Ref<engine::Object>& Companion() const { return companion_; }

    /// Removes all objects, creatures and dressing, and the ground's anchors.
    void ClearContents();
    /// Runs 20 seconds of the world's physics at once.
    static void SettlePhysics();

private:
    struct Build;

    engine::Wait PopulateScene();
    engine::Wait SettleObjects();
    /// Stops the routines, and removes the items from the index `first` on.
    void DiscardItems(std::size_t first);
    void LeavePrivateScene();
    void StrewDressing();
    void ApplyCoatings();

    SceneHost& host_;
    Ref<SceneSettings> settings_;
    Ref<engine::Object> companion_;
    Ref<engine::Scene> privateScene_;   ///< empty between builds
    Ref<engine::Scene> previousActiveScene_;
    std::shared_ptr<Build> build_;   ///< ready handlers watch it, so that those of a discarded build do nothing
};

}
