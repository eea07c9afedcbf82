#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Texture2D.h"

namespace game {

struct ThumbnailSettings {
    std::int32_t size = 256;   ///< the side, in pixels
    std::int32_t layer = 31;   ///< the only one that the thumbnail camera and light see
    engine::TextureFormat textureFormat = engine::TextureFormat::ARGB32;
    engine::RenderTextureFormat renderTextureFormat = engine::RenderTextureFormat::ARGB32;
    bool storeEnabled = false;   ///< whether rendered thumbnails are kept in the thumbnail store

    bool operator==(const ThumbnailSettings&) const = default;
};

}
