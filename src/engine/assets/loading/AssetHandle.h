#pragma once
#include "base/Event.h"
#include "engine/assets/loading/AssetLoad.h"

namespace engine {

/// Refers to an asynchronous load of a T. Handles of the same load are equal, so a handle can be the key of a map.
/// Copying a handle doesn't add a user to the load. A default handle refers to no load and has the status `None`.
template <std::derived_from<Object> T> class AssetHandle {
public:
    AssetHandle() = default;
    explicit AssetHandle(Ref<AssetLoad> load) : load_(std::move(load)) {}
    bool operator==(const AssetHandle& other) const { return load_ == other.load_; }

    LoadStatus Status() const { return load_ ? load_->Status() : LoadStatus::None; }
    bool IsDone() const { return Status() != LoadStatus::None; }
    /// Empty unless the status is `Succeeded`.
    Ref<T> Result() const { return load_ ? game::As<T>(load_->Asset()) : nullptr; }

    /// Calls the handler once, at the start of the next frame, whether the load has succeeded or failed.
    /// It is not called when the load has been released by then.
    void OnCompleted(game::Handler<const AssetHandle&> handler) const {
        load_->AddListener([handler](AssetLoad& load) { handler(AssetHandle(&load)); });
    }
    /// Finishes the load now and returns its result. Handlers still wait for the next frame.
    Ref<T> WaitForCompletion() const {
        load_->Finish();
        return Result();
    }

    const Ref<AssetLoad>& Load() const { return load_; }

private:
    Ref<AssetLoad> load_;
};

}

template <class T> struct std::hash<engine::AssetHandle<T>> {
    std::size_t operator()(const engine::AssetHandle<T>& handle) const { return std::hash<engine::AssetLoad*>()(handle.Load().Get()); }
};
