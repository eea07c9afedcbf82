#include "scenes/pictures/TankPreviews.h"
#include "engine/assets/ImageConversion.h"
#include "engine/assets/Texture2D.h"
#include "engine/system/Application.h"
#include "persistence/files/FileOps.h"
#include "persistence/payloads/TextureStore.h"
#include "scenes/catalogue/entries/TankDataEntry.h"
#include "scenes/tank/SceneTank.h"
#include "tank/ITank.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

namespace {

constexpr std::size_t MaxPictureBytes = 1 << 20;

/// Returns the picture that the game brings along for a ready-made tank; empty for any other.
Ref<Texture2D> ReadyMadePicture(const std::string& key) {
    auto bytes = FileOps::ReadFile(Application::FindAssets() / "pictures" / (key + ".jpg"), FileOps::FileStatus, MaxPictureBytes);
    auto picture = New<Texture2D>(1, 1);
    return bytes && ImageConversion::LoadImage(*picture, bytes.Value()) ? picture : nullptr;
}

class TankPreview final : public IStoredAsset {
public:
    explicit TankPreview(ITank& tank) : tank_(&tank), name_(SceneTank::NameOf(tank.GetIdentity())) {
        // The game's own store loads textures whose pixels can't be read.
        auto& thumbnails = SceneTank::ThumbnailStoreOf(*tank.Owner());
        store_ = New<TextureStore>(tank.Context(), thumbnails.Mode(), thumbnails.Path());
    }

    /// Its file exists afterwards, unless it can't be written.
    Ref<Texture2D> GetTexture() override {
        if (Alive(texture_)) return texture_;
        if (auto host = SceneTank::Of(*tank_).GetHost()) host->SaveContent();
        texture_ = store_->Load(name_).value.value_or(nullptr);
        if (texture_) return texture_;

        // Not stored, since the tank may get a picture of its own.
        if (tank_->GetOrigin() == TankOrigin::BuiltIn) texture_ = ReadyMadePicture(tank_->GetIdentity().GetKey());
        if (texture_) return texture_;

        texture_ = As<Texture2D>(dynamic_cast<const TankDataEntry&>(tank_->GetData()).GetPicture(0));
        std::ignore = store_->Save(texture_, name_);
        return texture_;
    }

    std::optional<std::filesystem::path> GetFilePath() const override {
        return store_->Path().GetFilePath(tank_->Context(), TextureStore::ToFileName(name_));
    }

    void Reload() override { texture_ = {}; }

private:
    const Ref<ITank> tank_;
    const std::string name_;
    Ref<TextureStore> store_;
    Ref<Texture2D> texture_;
};

}

Ref<IStoredAsset> TankPreviews::PreviewOf(const ITank& tank) { return New<TankPreview>(SceneTank::Of(tank).GetTank()); }

void TankPreviews::CopyPreview(const ITank& tank, const ITank& copy) {
    SceneTank::Of(copy).TryStoreThumbnail(PreviewOf(tank)->GetTexture());
}

}
