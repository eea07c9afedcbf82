#pragma once
#include "engine/assets/Texture.h"
#include "engine/assets/loading/Addressables.h"

namespace game {

/// Holds one load of a wall's picture. Dropping it releases the picture, whether that has arrived or not.
class WallPictureLoad : public virtual Shared {
public:
    using LoadedHandler = std::function<void(const Ref<engine::Texture>&)>;

    /// The handler is not called when the load fails, or when this is gone by then.
    WallPictureLoad(const std::string& address, LoadedHandler onLoaded)
        : handle_(engine::Addressables::LoadAssetAsync<engine::Texture>(address)), onLoaded_(std::move(onLoaded)) {
        handle_.OnCompleted(Bind<&WallPictureLoad::OnCompleted>(this));
    }
    ~WallPictureLoad() override { engine::Addressables::Release(handle_); }

private:
    void OnCompleted(const engine::AssetHandle<engine::Texture>& handle) {
        if (auto picture = handle.Result()) onLoaded_(picture);
    }

    const engine::AssetHandle<engine::Texture> handle_;
    const LoadedHandler onLoaded_;
};

}
