#include "rendering/screenshots/TextureStamp.h"
#include "engine/math/Mathf.h"
#include "engine/system/Debug.h"

namespace game::TextureStamp {

using namespace engine;

RectInt Place(const Texture& target, const Texture& stamp, StampAnchor anchor, float scale, float margin) {
    auto targetHeight = float(target.Height());
    auto height = Mathf::RoundToInt(targetHeight * scale);
    auto width = Mathf::RoundToInt(float(height) * (float(stamp.Width()) / float(stamp.Height())));
    auto gap = Mathf::RoundToInt(targetHeight * margin);
    auto right = target.Width() - gap - width;
    auto top = target.Height() - gap - height;
    switch (anchor) {
        case StampAnchor::BottomRight: return {right, gap, width, height};
        case StampAnchor::TopRight: return {right, top, width, height};
        case StampAnchor::BottomLeft: return {gap, gap, width, height};
        case StampAnchor::TopLeft: return {gap, top, width, height};
        case StampAnchor::Center: return {(target.Width() - width) / 2, (target.Height() - height) / 2, width, height};
    }
    return {0, 0, width, height};
}

static bool HasPixels(const Texture2D& texture) { return texture.IsReadable() && !texture.IsPacked(); }

Ref<Texture2D> Overlay(const Ref<Texture2D>& target, const Texture2D& stamp, const RectInt& area) {
    if (!HasPixels(stamp) || !HasPixels(*target)) {
        Debug::LogWarning("A stamp was left out, because its pixels or those of its target can't be read.");
        return target;
    }
    auto pixels = target->GetPixels();
    auto stampPixels = stamp.GetPixels();
    auto bottom = std::max(area.y, 0);
    auto top = std::min(area.y + area.height, target->Height());
    auto left = std::max(area.x, 0);
    auto right = std::min(area.x + area.width, target->Width());
    for (auto y = bottom; y < top; ++y) {
        for (auto x = left; x < right; ++x) {
            auto column = std::int64_t(x - area.x) * stamp.Width() / area.width;
            auto row = std::int64_t(y - area.y) * stamp.Height() / area.height;
            auto& color = stampPixels[std::size_t(row * stamp.Width() + column)];
            auto& pixel = pixels[std::size_t(y) * std::size_t(target->Width()) + std::size_t(x)];
            pixel = Color::Lerp(pixel, color, color.a);
        }
    }
    auto result = New<Texture2D>(target->Width(), target->Height(), target->Format());
    result->SetPixels(pixels);
    Object::DestroyImmediate(target);
    return result;
}

Ref<Texture2D> Stamp(const Ref<Texture2D>& target, const Texture2D& stamp, StampAnchor anchor, float scale, float margin) {
    return Overlay(target, stamp, Place(*target, stamp, anchor, scale, margin));
}

}
