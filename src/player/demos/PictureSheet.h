#pragma once
#include "engine/assets/Texture.h"
#include "ui/kit/Box.h"

namespace game {

/// Fills the screen with captioned pictures of one size, from left to right and from top to bottom.
class PictureSheet {
public:
    struct Layout {
        int columns = 1;
        int width = 0;   ///< of a picture, in pixels
        int height = 0;
    };

    /// Resizes the screen to hold that many pictures.
    PictureSheet(const Layout& layout, int count);
    void Add(const Ref<engine::Texture>& picture, std::string_view caption);

private:
    static constexpr int Gap = 12;
    static constexpr int CaptionHeight = 26;

    const Layout layout_;
    Ref<engine::GameObject> canvas_ = New<engine::GameObject>("Sheet");
    float unit_ = 1;   ///< of the canvas, in a pixel
    Box column_{*canvas_};
    Box row_{*canvas_};
    int count_ = 0;
};

}
