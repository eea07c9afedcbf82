#pragma once
#include "world/ISceneSource.h"

namespace game {

/// Brings a host's contents up to date with its source after time has passed unseen: removes what has outgrown its shape, and has the
/// source deliver what is missing.
class HostRefresh {
public:
    explicit HostRefresh(SceneHost& host) : host_(host) {}

    /// Calls `done` once, when the last part has arrived; at once if none was missing.
    /// Does nothing for another source than the host's, or while a refresh is running.
    void BeginRefresh(const ISceneSource& source, std::function<void()> done);
    bool IsRefreshIdle() const { return pending_ <= 0; }

private:
    /// What stays in the scene, and need not be delivered.
    struct Kept;

    Kept ValidateContents();
    void RemoveDyingDressing();
    void RequestPartRefresh(const Kept& kept);
    void OnRefreshPartReady(const Ref<ScenePart>& part);

    SceneHost& host_;
    int pending_ = 0;
    std::function<void()> done_;
};

}
