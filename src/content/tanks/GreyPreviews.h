#pragma once
#include "api/IStoredAsset.h"

namespace game {

/// The built-in content has no scene to take pictures of: every tank's is plain grey, and has no file.
class GreyPreviews final : public IPreviewSource, public IStoredAsset {
public:
    Ref<IStoredAsset> PreviewOf(const ITank&) override { return this; }
    void CopyPreview(const ITank&, const ITank&) override {}

    Ref<engine::Texture2D> GetTexture() override;
    std::optional<std::filesystem::path> GetFilePath() const override { return {}; }
    void Reload() override {}
};

}
