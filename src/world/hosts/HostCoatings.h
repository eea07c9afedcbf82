#pragma once

namespace game {

class SceneHost;

/// Turns the source's algae and turbidity into layers for `SceneHost::ApplyCoatings`.
class HostCoatings {
public:
    explicit HostCoatings(SceneHost& host) : host_(host) {}

    void RefreshCoatings();
    /// Refreshes once in 30 frames while the world asks for live coatings.
    void Update();

private:
    SceneHost& host_;
};

}
