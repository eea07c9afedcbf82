#include "ui/views/RecordPicture.h"
#include "engine/ui/events/Handlers.h"
#include "modules/decorations/Decoration.h"
#include "modules/fish/Fish.h"
#include "scenes/pictures/IdentityRefEntry.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneFish.h"

namespace game {

namespace {

struct PictureHandle final : engine::Component, engine::IDragHandler {
    explicit PictureHandle(const RecordPicture& picture) : picture(picture) {}
    bool DragsAtOnce() const override { return true; }
    void OnDrag(const engine::PointerEvent& event) override { picture.Turn(event); }

    const RecordPicture& picture;
};

}

Ref<RecordPicture> RecordPicture::AddTo(const Box& card, float size) {
    auto frame = card.Row();
    auto picture = frame.Add<RecordPicture>();
    picture->previousButton = frame.IconAction(Icon::ChevronLeft, ButtonLook::Plain);
    frame.Space();
    picture->image_ = frame.Part("Picture", {.width = size, .height = size}).Add<engine::RawImage>();
    picture->image_->GetGameObject().AddComponent<PictureHandle>(*picture);
    frame.Space();
    picture->nextButton = frame.IconAction(Icon::ChevronRight, ButtonLook::Plain);
    return picture;
}

void RecordPicture::Show(const Ref<Fish>& fish) {
    if (!dynamic_cast<SceneFish*>(&fish->GetService())) return;
    if (!preview_) preview_ = New<IdentityRefEntry>(*fish);
    draw_ = [fish](IdentityRefEntry& preview) { preview.Build(*fish); };
}

void RecordPicture::Show(const Ref<Decoration>& decoration) {
    if (!dynamic_cast<SceneDecoration*>(&decoration->GetService())) return;
    if (!preview_) preview_ = New<IdentityRefEntry>(*decoration);
    draw_ = [decoration](IdentityRefEntry& preview) { preview.BuildForModel(*decoration); };
}

void RecordPicture::Clear() {
    draw_ = {};
    image_->SetTexture({});
    preview_ = nullptr;
}

void RecordPicture::Turn(const engine::PointerEvent& drag) const {
    if (preview_) (void)preview_->Turn(PointerDrag{.position = drag.position, .delta = drag.delta});
}

void RecordPicture::Update() {
    if (!draw_) return;
    const auto draw = std::move(draw_);
    draw_ = {};
    image_->SetTexture({});   // if drawing fails, the picture of the record before must not stay
    draw(*preview_);
    image_->SetTexture(preview_->GetTexture());
}

}
