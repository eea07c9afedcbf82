#include "ui/views/CropFrame.h"
#include "engine/ui/events/Handlers.h"

namespace game {

using namespace engine;

/// What the player takes hold of: a corner, or the frame itself.
class CropFrame::Handle final : public Component, public IBeginDragHandler, public IDragHandler {
public:
    CropFrame* owner = nullptr;
    std::optional<Vector2> corner;

    bool DragsAtOnce() const override { return true; }
    void OnBeginDrag(const PointerEvent& event) override {
        start_ = FractionAt(event.pressPosition);
        former_ = owner->Part();
    }
    void OnDrag(const PointerEvent& event) override {
        auto pointer = FractionAt(event.position);
        if (corner) owner->Resize(*corner, pointer);
        else owner->Move(former_, pointer - start_);
    }

private:
    Vector2 FractionAt(const Vector2& screenPoint) const {
        auto picture = owner->GetGameObject().GetComponent<RectTransform>();
        auto area = picture->GetRect();
        auto point = picture->ToLocal(screenPoint);
        return {(point.x - area.x) / area.width, (point.y - area.y) / area.height};
    }

    Vector2 start_;
    Rect former_;
};

Ref<CropFrame> CropFrame::AddTo(const Box& picture) {
    constexpr float HandleSize = 32, KnobSize = 16;
    auto crop = picture.Add<CropFrame>();
    for (auto& shade : crop->shades_) {
        auto part = picture.Part("Shade");
        part.Surface(Style::Dim)->raycastTarget = false;
        shade = &part.Rect();
    }
    auto addHandle = [&](const Box& part, std::optional<Vector2> corner) {
        auto handle = part.Add<Handle>();
        handle->owner = crop.Get();
        handle->corner = corner;
    };
    auto frame = picture.Part("Frame");
    crop->frame_ = &frame.Rect();
    auto border = frame.Surface(Color::clear);
    border->look.border = Style::Accent;
    border->look.borderWidth = 2;
    addHandle(frame, {});
    for (Vector2 corner : {Vector2(0, 0), Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)}) {
        auto part = frame.Part("Corner");
        part.Rect().SetAnchors(corner, corner);
        part.Rect().SetSizeDelta({HandleSize, HandleSize});
        part.Surface(Color::clear);
        addHandle(part, corner);
        auto knob = part.Part("Knob");
        knob.Rect().SetSizeDelta({KnobSize, KnobSize});
        knob.Surface(Style::Accent, KnobSize / 2)->raycastTarget = false;
    }
    return crop;
}

void CropFrame::SetFrame(float ratio, const Vector2& pictureSize, float minWidth) {
    heightPerWidth_ = pictureSize.x / pictureSize.y / ratio;
    auto width = std::min(1.0f, 1 / heightPerWidth_);
    minWidth_ = std::min(width, minWidth / pictureSize.x);
    auto height = width * heightPerWidth_;
    Place({(1 - width) / 2, (1 - height) / 2, width, height});
}

void CropFrame::Move(const Rect& former, const Vector2& distance) {
    auto within = [](float start, float length) { return std::clamp(start, 0.0f, std::max(1 - length, 0.0f)); };
    Place({within(former.x + distance.x, former.width), within(former.y + distance.y, former.height), former.width, former.height});
}

void CropFrame::Resize(const Vector2& corner, const Vector2& pointer) {
    const Vector2 fixed(corner.x > 0 ? part_.x : part_.XMax(), corner.y > 0 ? part_.y : part_.YMax());
    const Vector2 room(corner.x > 0 ? 1 - fixed.x : fixed.x, corner.y > 0 ? 1 - fixed.y : fixed.y);
    const Vector2 wanted((pointer.x - fixed.x) * (corner.x > 0 ? 1.0f : -1.0f), (pointer.y - fixed.y) * (corner.y > 0 ? 1.0f : -1.0f));
    auto width = std::max({wanted.x, wanted.y / heightPerWidth_, minWidth_});
    width = std::min({width, room.x, room.y / heightPerWidth_});
    auto height = width * heightPerWidth_;
    Place({corner.x > 0 ? fixed.x : fixed.x - width, corner.y > 0 ? fixed.y : fixed.y - height, width, height});
}

void CropFrame::Place(const Rect& part) {
    part_ = part;
    auto place = [](RectTransform& rect, float left, float bottom, float right, float top) {
        rect.SetAnchors({left, bottom}, {right, top});
        rect.SetSizeDelta({});
        rect.SetAnchoredPosition({});
    };
    place(*frame_, part.x, part.y, part.XMax(), part.YMax());
    place(*shades_[0], 0, 0, part.x, 1);
    place(*shades_[1], part.XMax(), 0, 1, 1);
    place(*shades_[2], part.x, 0, part.XMax(), part.y);
    place(*shades_[3], part.x, part.YMax(), part.XMax(), 1);
}

}
