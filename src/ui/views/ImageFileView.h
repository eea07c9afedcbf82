#pragma once
#include "core/ContextBehaviour.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "ui/picking/ImageImportRequest.h"
#include "ui/views/CropFrame.h"
#include <filesystem>

namespace game {

/// Shows a picture that the player has chosen, with a frame around the part to use.
class ImageFileView final : public ContextBehaviour {
public:
    Ref<engine::GameObject> content;   ///< active while there is a picture
    Ref<engine::RawImage> image;
    Ref<engine::AspectRatioFitter> fitter;
    Ref<CropFrame> frame;

    static Ref<ImageFileView> AddTo(const Box& box, const Extent& extent);

    void SetRule(const ImageSizeRule& rule) { rule_ = rule; }
    /// Shows the picture in the file. If it can't be read or is too small, a message says so and the former picture stays.
    void LoadFile(const std::filesystem::path& file);
    /// An empty reference shows none.
    void Show(const Ref<engine::Texture2D>& picture);

    const Ref<engine::Texture2D>& Picture() const { return picture_; }

private:
    ImageSizeRule rule_;
    Ref<engine::Texture2D> picture_;
};

}
