#pragma once
#include "geometry/fitting/LocalFrame.h"
#include <optional>
#include <span>

namespace game {

/// The box around some points along the axes of a frame.
struct FramedBox {
    LocalFrame frame;
    engine::Vector3 localCentre;
    engine::Vector3 worldCentre;
    engine::Vector3 size;

    /// Returns nothing without points.
    static std::optional<FramedBox> FitInFrame(const LocalFrame& frame, std::span<const engine::Vector3> points);

    float Volume() const { return size.x * size.y * size.z; }
    /// In millionths, which suits small boxes.
    float ScaledVolume() const { return Volume() * 1000000; }
};

}
