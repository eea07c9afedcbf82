#pragma once
#include "core/AsyncResult.h"
#include "steam/client/SteamManager.h"

namespace game {

/// What every part of the Steam service works with.
struct SteamLink {
    ServiceContainer& context;
    WeakRef<SteamManager> manager;
    SteamAppId appId = 0;

    /// Returns null while Steam is not available.
    ISteamClient* Client() const {
        auto alive = manager.Lock();
        return alive ? alive->Client() : nullptr;
    }
    template <class T> Ref<AsyncResult<T>> Pending() const { return New<AsyncResult<T>>(context); }
    template <class T> Ref<AsyncResult<T>> Answered(T value) const { return New<AsyncResult<T>>(context, std::move(value)); }
};

}
