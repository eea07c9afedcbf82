/*
 * Draws the chart pixel by pixel on the processor. `Draw` fits the scale first, since `ToPixel`
 * and `BarLength` depend on it, and then lays path, bodies, start and bar over each other, later
 * strokes on top. At least one step must have been added, and no pose may be empty, as their first
 * points are read unchecked.
 */
#include "player/demos/species/PathChart.h"
#include "ui/kit/Style.h"

namespace game {

using namespace engine;

static constexpr float Margin = 24;

void PathChart::AddPose(const std::vector<Vector3>& spine) {
    auto& pose = poses_.emplace_back();
    for (auto& point : spine) pose.push_back(OnGround(point));
}

Ref<Texture2D> PathChart::Draw() {
    FitToSquare();
    pixels_.assign(std::size_t(Side * Side), Style::DeepGlass);
    for (std::size_t step = 1; step < path_.size(); ++step) {
        // Runs from just above 0 to just below 1, so the colour shows which way the swimmer went.
        auto age = float(step) / float(path_.size());
        DrawStroke(ToPixel(path_[step - 1]), ToPixel(path_[step]), 1.5f, Color::Lerp(Style::Edge, Style::SoftInk, age));
    }
    for (auto& pose : poses_) {
        for (std::size_t i = 1; i < pose.size(); ++i) DrawStroke(ToPixel(pose[i - 1]), ToPixel(pose[i]), 4, Style::Accent);
        DrawDot(ToPixel(pose.front()), 9, Style::Accent);
    }
    DrawDot(ToPixel(path_.front()), 9, Style::Warning);
    // The bar keeps a readable length: at 1.5 pixels a centimetre it stands for 100 centimetres
    // and is 150 pixels long, at 2 for 10 and is 20 long.
    DrawStroke({Margin, Margin / 2}, {Margin + BarLength() * scale_, Margin / 2}, 3, Style::Ink);

    auto picture = New<Texture2D>(Side, Side, TextureFormat::RGBA32);
    picture->SetPixels(pixels_);
    return picture;
}

void PathChart::FitToSquare() {
    auto low = path_.front(), high = low;
    auto include = [&](const Vector2& point) {
        low = Vector2::Min(low, point);
        high = Vector2::Max(high, point);
    };
    for (auto& point : path_) include(point);
    for (auto& pose : poses_)
        for (auto& point : pose) include(point);
    centre_ = (low + high) / 2;
    // One scale for both directions keeps the shape true. A span of 200 centimetres gets 372 / 200
    // = 1.86 pixels each; the lower limit of 1 prevents a division by zero if nothing moved.
    scale_ = (Side - 2 * Margin) / std::max({high.x - low.x, high.y - low.y, 1.0f});
}

void PathChart::DrawStroke(const Vector2& from, const Vector2& to, float width, const Color& color) {
    auto low = Vector2::Min(from, to) - Vector2::one * width;
    auto high = Vector2::Max(from, to) + Vector2::one * width;
    auto way = to - from;
    // Only the pixels around the stroke are visited, cut off at the borders, so a stroke may lie
    // partly outside the picture.
    for (int y = std::max(int(low.y), 0); y < std::min(int(high.y) + 1, Side); ++y)
        for (int x = std::max(int(low.x), 0); x < std::min(int(high.x) + 1, Side); ++x) {
            Vector2 point(float(x) + 0.5f, float(y) + 0.5f);
            // Finds the nearest place on the stroke, from 0 at its start to 1 at its end. A stroke
            // without length, as `DrawDot` makes, uses its start and becomes a disc.
            auto along = way.SqrMagnitude() > 0 ? Mathf::Clamp01(Vector2::Dot(point - from, way) / way.SqrMagnitude()) : 0;
            // Softens the rim over one pixel: a width of 3 covers fully up to 1 from the line and
            // ends at 2.
            auto cover = Mathf::Clamp01(width / 2 + 0.5f - Vector2::Distance(point, from + way * along));
            auto& pixel = pixels_[std::size_t(y * Side + x)];
            pixel = Color::Lerp(pixel, {color.r, color.g, color.b, 1}, cover * color.a);
        }
}

}
