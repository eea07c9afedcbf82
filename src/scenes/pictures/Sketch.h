#pragma once
#include "engine/assets/Texture2D.h"
#include "engine/math/Mathf.h"

namespace game {

/// A small picture made of plain shapes. Lengths and places are in pictures' heights, from the lower left corner.
class Sketch {
public:
    using Vector2 = engine::Vector2;
    using Color = engine::Color;

    explicit Sketch(int width, int height) : width_(width), height_(height), pixels_(std::size_t(width * height)) {}
    void WriteTo(engine::Texture2D& picture) const { picture.SetPixels(pixels_); }

    /// Fills the places of the picture that have a distance below zero, with smooth edges. `paint` gives the colour of a place.
    template <class Distance, class Paint> void Fill(const Distance& distance, const Paint& paint) {
        FillWithin({0, 0}, {float(width_) / float(height_), 1}, distance, paint);
    }

    void Ellipse(const Vector2& middle, const Vector2& radii, const Color& color, float turn = 0) {
        FillAround(middle, std::max(radii.x, radii.y), color,
                   [&](const Vector2& point) { return DistanceToEllipse(Turned(point - middle, -turn), radii); });
    }
    void Ring(const Vector2& middle, const Vector2& radii, float width, const Color& color) {
        FillAround(middle, std::max(radii.x, radii.y) + width, color,
                   [&](const Vector2& point) { return std::abs(DistanceToEllipse(point - middle, radii)) - width / 2; });
    }
    /// A line whose width changes from one end to the other.
    void Stroke(const Vector2& from, const Vector2& to, float fromWidth, float toWidth, const Color& color) {
        const auto along = to - from;
        FillAround((from + to) / 2, (along.Magnitude() + fromWidth + toWidth) / 2, color, [&](const Vector2& point) {
            const float t = engine::Mathf::Clamp01(Vector2::Dot(point - from, along) / along.SqrMagnitude());
            return (point - from - along * t).Magnitude() - engine::Mathf::Lerp(fromWidth, toWidth, t) / 2;
        });
    }
    void RoundedBox(const Vector2& middle, const Vector2& size, float radius, const Color& color) {
        FillAround(middle, size.Magnitude() / 2, color, [&](const Vector2& point) {
            const Vector2 beyond(std::abs(point.x - middle.x) - size.x / 2 + radius, std::abs(point.y - middle.y) - size.y / 2 + radius);
            const float inside = std::min(std::max(beyond.x, beyond.y), 0.0f);
            return Vector2(std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)).Magnitude() + inside - radius;
        });
    }
    /// The corners run clockwise.
    void Triangle(const std::array<Vector2, 3>& corners, const Color& color) {
        const auto middle = (corners[0] + corners[1] + corners[2]) / 3;
        float reach = 0;
        for (auto& corner : corners) reach = std::max(reach, (corner - middle).Magnitude());
        FillAround(middle, reach, color, [&](const Vector2& point) {
            float distance = -1;
            for (std::size_t i = 0; i < 3; ++i) {
                const auto side = corners[(i + 1) % 3] - corners[i];
                const auto outwards = Vector2(-side.y, side.x) / side.Magnitude();
                distance = std::max(distance, Vector2::Dot(point - corners[i], outwards));
            }
            return distance;
        });
    }

    /// Turns counter-clockwise, by radians.
    static Vector2 Turned(const Vector2& point, float turn) {
        const float sine = std::sin(turn), cosine = std::cos(turn);
        return {point.x * cosine - point.y * sine, point.x * sine + point.y * cosine};
    }

private:
    /// For shapes of one colour that reach so far from their middle.
    template <class Distance> void FillAround(const Vector2& middle, float reach, const Color& color, const Distance& distance) {
        const Vector2 corner(reach, reach);
        FillWithin(middle - corner, middle + corner, distance, [&](const Vector2&) -> const Color& { return color; });
    }
    template <class Distance, class Paint>
    void FillWithin(const Vector2& low, const Vector2& high, const Distance& distance, const Paint& paint) {
        const float texels = float(height_);
        auto clamped = [&](float place, int count) { return std::clamp(int(place * texels), 0, count); };
        for (int y = clamped(low.y, height_); y < clamped(high.y + 2 / texels, height_); ++y) {
            for (int x = clamped(low.x, width_); x < clamped(high.x + 2 / texels, width_); ++x) {
                const auto point = Vector2(float(x) + 0.5f, float(y) + 0.5f) / texels;
                const float cover = engine::Mathf::Clamp01(0.5f - distance(point) * texels);
                if (cover <= 0) continue;
                const Color& color = paint(point);
                auto& pixel = pixels_[std::size_t(y * width_ + x)];
                pixel = Color::Lerp(pixel, {color.r, color.g, color.b, 1}, cover * color.a);
            }
        }
    }
    static float DistanceToEllipse(const Vector2& point, const Vector2& radii) {
        return (Vector2(point.x / radii.x, point.y / radii.y).Magnitude() - 1) * std::min(radii.x, radii.y);
    }

    int width_, height_;
    std::vector<Color> pixels_;
};

}
