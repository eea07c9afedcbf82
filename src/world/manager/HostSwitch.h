#pragma once
#include "base/Event.h"
#include "engine/scene/Coroutine.h"
#include "world/WorldShell.h"

namespace game {

class IDiveSiteSource;
class ISceneSource;
class SceneHost;
class WorldManager;

/// Holds the host that is shown, and exchanges it: a request, a frame's wait, the shell's transition, the new host.
class HostSwitch {
public:
    explicit HostSwitch(WorldManager& world) : world_(world) {}

    const Ref<SceneHost>& CurrentHost() const { return currentHost_; }
    /// Whether the current host still waits for parts. It isn't drawn until then.
    bool IsLoading() const;
    /// Raised with the new host once it is set up, and with an empty reference after each host was taken down.
    Event<const Ref<SceneHost>&>& HostChanged() { return hostChanged_; }

    /// See `WorldManager::ShowSource`.
    void ShowSource(const Ref<ISceneSource>& source);
    void ShowDiveSite(const Ref<IDiveSiteSource>& source);
    /// Hands the shell a transition to the source. It replaces a transition that is still under way.
    void BeginShowScene(const Ref<ISceneSource>& source);
    void BeginShowDiveSite(const Ref<IDiveSiteSource>& source);
    /// Creates the source's host at once, and sets cameras, light and fog up for it. Takes a current host down first.
    void SetCurrentHost(const Ref<ISceneSource>& source);
    /// Lets the current host save, and destroys it. The remaining steps of a transition under way do nothing.
    void ClearCurrentHost();
    /// Lets the current host save, if it is complete and its source allows it.
    void SaveIfReady();

    /// Sets the depth camera up for the current host, and renders it.
    void RefreshOverheadCamera();
    /// Only renders it.
    void UpdateOverheadCamera();

private:
    /// Calls `begin` in the next frame, in place of a request that is still waiting.
    void RequestChange(std::function<void()> begin);
    void RunTransition(std::function<void()> cover, std::function<void()> reveal);
    void SetCurrentDiveSite(IDiveSiteSource& source);
    void Reveal(ISceneSource& source);
    void FrameCurrentHost();
    void TakeDownCurrentHost();
    /// Gives the view back to the rig, if the walker or the diver has it.
    void LeaveInsideViews();

    WorldManager& world_;
    Ref<SceneHost> currentHost_;
    Event<const Ref<SceneHost>&> hostChanged_;
    Ref<engine::Coroutine> hostChangeRoutine_;
    int transitionNumber_ = 0;   ///< only the steps of the transition with this number have an effect
};

}
