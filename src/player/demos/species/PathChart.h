#pragma once
#include "engine/assets/Texture2D.h"

namespace game {

/// Draws the path of a swimmer as seen from above, as large as fits, with its body at some moments and a bar for the scale.
class PathChart {
public:
    static constexpr int Side = 420;   ///< in pixels

    void AddStep(const engine::Vector3& head) { path_.push_back(OnGround(head)); }
    /// Takes the places of the body from head to tail.
    void AddPose(const std::vector<engine::Vector3>& spine);
    Ref<engine::Texture2D> Draw();
    /// Once it is drawn: 10 or, for a long path, 100 centimetres.
    float BarLength() const { return scale_ < 2 ? 100 : 10; }

private:
    using Vector2 = engine::Vector2;
    using Color = engine::Color;

    static Vector2 OnGround(const engine::Vector3& point) { return {point.x, point.z}; }
    void FitToSquare();
    Vector2 ToPixel(const Vector2& point) const { return (point - centre_) * scale_ + Vector2::one * (Side / 2.0f); }
    /// `DrawStroke` and `DrawDot` take pixels.
    void DrawStroke(const Vector2& from, const Vector2& to, float width, const Color& color);
    void DrawDot(const Vector2& at, float width, const Color& color) { DrawStroke(at, at, width, color); }

    std::vector<Vector2> path_;
    std::vector<std::vector<Vector2>> poses_;
    std::vector<Color> pixels_;
    Vector2 centre_;
    float scale_ = 1;   ///< pixels a centimetre
};

}
