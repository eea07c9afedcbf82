#pragma once
#include "base/Ref.h"
#include <filesystem>
#include <optional>

namespace engine {
class Texture2D;
}

namespace game {

class ITank;

/// The thumbnail of a tank in lists and on the Workshop.
class IStoredAsset : public virtual Shared {
public:
    virtual Ref<engine::Texture2D> GetTexture() = 0;
    /// Returns nothing for a thumbnail that isn't kept in a file.
    virtual std::optional<std::filesystem::path> GetFilePath() const = 0;
    /// Called after its file was replaced.
    virtual void Reload() = 0;
};

/// The content's service for the thumbnails of tanks.
class IPreviewSource : public virtual Shared {
public:
    virtual Ref<IStoredAsset> PreviewOf(const ITank& tank) = 0;
    /// Gives a copy of the tank the same thumbnail, until it is shown.
    virtual void CopyPreview(const ITank& tank, const ITank& copy) = 0;
};

}
