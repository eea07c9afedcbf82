#pragma once
#include "engine/scene/Object.h"
#include <functional>
#include <vector>

namespace engine {

enum class LoadStatus : std::uint8_t {
    None,   ///< still loading, or released
    Succeeded,
    Failed,
};

/// One asynchronous load, shared by all who asked for the asset. The game sees it through an `AssetHandle`.
class AssetLoad : public virtual game::Shared {
public:
    /// Returns the asset, or an empty reference for a failure.
    using Fetch = std::function<Ref<Object>()>;
    using Listener = std::function<void(AssetLoad&)>;
    /// Receives the asset when its last user leaves. It may keep it.
    using Farewell = std::function<void(const Ref<Object>&)>;

    /// Starts with one user. `farewell` may be empty.
    explicit AssetLoad(Fetch fetch, Farewell farewell = {}) : fetch_(std::move(fetch)), farewell_(std::move(farewell)) {}

    LoadStatus Status() const { return status_; }
    const Ref<Object>& Asset() const { return asset_; }
    /// Whether a further request may share this load: it is running, or holds a live asset.
    bool CanBeShared() const { return fetch_ || Alive(asset_); }

    void AddUser() { ++users_; }
    /// When the last user leaves, the load drops its asset and its listeners, and a running load is cancelled.
    void RemoveUser();
    /// The listener is called once, at the start of the next frame, also if the load has finished already.
    void AddListener(Listener listener);

    /// Fetches the asset, unless that has happened or the load was cancelled.
    void Finish();
    /// A listener's exception is logged.
    void NotifyListeners();

private:
    Fetch fetch_;   ///< empty once the load has finished or was cancelled
    Ref<Object> asset_;
    std::vector<Listener> listeners_;
    int users_ = 1;
    LoadStatus status_ = LoadStatus::None;
    Farewell farewell_;
};

}
