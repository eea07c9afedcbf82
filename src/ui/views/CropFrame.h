#pragma once
#include "ui/kit/Box.h"

namespace game {

/// A frame over a picture, around the part that is wanted. The player moves it, and resizes it by its corners; its proportions stay.
class CropFrame final : public engine::Component {
public:
    /// Fills the box, which has the place of the picture.
    static Ref<CropFrame> AddTo(const Box& picture);

    /// Puts the largest frame of this ratio in the middle of a picture of this size. `minWidth` is in the picture's pixels.
    void SetFrame(float ratio, const engine::Vector2& pictureSize, float minWidth);
    /// As fractions of the picture, from its lower left.
    const engine::Rect& Part() const { return part_; }

private:
    class Handle;
    void Move(const engine::Rect& former, const engine::Vector2& distance);
    /// `corner` is (0, 0) for the lower left and (1, 1) for the upper right.
    void Resize(const engine::Vector2& corner, const engine::Vector2& pointer);
    void Place(const engine::Rect& part);

    Ref<engine::RectTransform> frame_;
    std::array<Ref<engine::RectTransform>, 4> shades_;   ///< left, right, below and above
    engine::Rect part_;
    float heightPerWidth_ = 1;   ///< of the frame, in fractions of the picture
    float minWidth_ = 0;
};

}
