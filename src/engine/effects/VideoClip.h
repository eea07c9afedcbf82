#pragma once
#include "engine/assets/Texture2D.h"
#include <functional>

namespace engine {

/// A silent clip: a size, a rate, and a function that paints its frames.
class VideoClip : public Object {
public:
    /// Paints every pixel of a frame, counted from 0, into an image of the clip's size. Frames may be skipped.
    using Painter = std::function<void(int frame, Texture2D& picture)>;

    const int width;
    const int height;
    const float frameRate;   ///< frames a second
    const int frameCount;
    const Painter paint;

    VideoClip(int width, int height, float frameRate, int frameCount, Painter paint)
        : width(width), height(height), frameRate(frameRate), frameCount(frameCount), paint(std::move(paint)) {}
};

}
