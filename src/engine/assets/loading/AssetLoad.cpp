/*
 * Runs a fetch at most once and tells the listeners, while a count of users decides how long the
 * result is held.
 */
#include "engine/assets/loading/AssetLoad.h"
#include "engine/assets/loading/AssetSystem.h"

namespace engine {

void AssetLoad::RemoveUser() {
    if (users_ == 0 || --users_ > 0) return;
    status_ = LoadStatus::None;
    fetch_ = nullptr;
    listeners_.clear();
    if (asset_ && farewell_) farewell_(asset_);
    asset_ = {};
}

void AssetLoad::AddListener(Listener listener) {
    if (users_ == 0) return;
    AssetSystem::Current().Schedule(this);
    listeners_.push_back(std::move(listener));
}

void AssetLoad::Finish() {
    if (!fetch_) return;
    // `fetch_` is emptied before the call, so a nested `Finish` can't fetch twice.
    asset_ = std::exchange(fetch_, nullptr)();
    status_ = asset_ ? LoadStatus::Succeeded : LoadStatus::Failed;
}

void AssetLoad::NotifyListeners() {
    // The count is checked for each listener, because an earlier one may have released the load.
    for (auto& listener : std::exchange(listeners_, {}))
        if (users_ > 0) Debug::Contain(typeid(AssetLoad), [&] { listener(*this); });
}

}
