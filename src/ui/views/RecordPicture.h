#pragma once
#include "engine/ui/canvas/Image.h"
#include "engine/ui/events/PointerEvent.h"
#include "ui/kit/Box.h"

namespace game {

class Decoration;
class Fish;
class IdentityRefEntry;

/// Shows a fish or a decoration by itself, in its present look, between two arrows to step to another one. Dragging the picture turns it.
/// Stays empty for records without a form in the scene.
class RecordPicture final : public engine::Component {
public:
    /// `size` is the height of the picture, which is square.
    static Ref<RecordPicture> AddTo(const Box& card, float size = 380);

    Ref<engine::Button> previousButton, nextButton;

    /// Draws the record with the next frame, however often it is called until then. The record must not be null.
    void Show(const Ref<Fish>& fish);
    void Show(const Ref<Decoration>& decoration);
    void Clear();
    void Turn(const engine::PointerEvent& drag) const;

    void Update() override;

private:
    Ref<engine::RawImage> image_;
    Ref<IdentityRefEntry> preview_;
    std::function<void(IdentityRefEntry& preview)> draw_;   ///< empty when the picture is up to date
};

}
