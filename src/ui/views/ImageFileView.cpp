#include "ui/views/ImageFileView.h"
#include "core/texts/LocalizedText.h"
#include "engine/assets/ImageConversion.h"
#include "persistence/files/FileOps.h"
#include "text/messages/GameMessages.h"
#include "ui/dialogs/Dialogs.h"

namespace game {

using namespace engine;

/// Returns an opaque texture, or an empty reference if the file is no picture.
static Ref<Texture2D> ReadPicture(const std::filesystem::path& file) {
    constexpr std::size_t MaxFileSize = 256 << 20;   // more than the largest texture needs
    auto bytes = FileOps::ReadFile(file, FileOps::FileStatus, MaxFileSize);
    auto picture = New<Texture2D>(1, 1);
    if (!bytes || !ImageConversion::LoadImage(*picture, bytes.Value())) return {};
    if (picture->Format() == TextureFormat::RGB24) return picture;
    auto opaque = New<Texture2D>(picture->Width(), picture->Height(), TextureFormat::RGB24);
    opaque->SetPixels32(picture->GetPixels32());
    return opaque;
}

Ref<ImageFileView> ImageFileView::AddTo(const Box& box, const Extent& extent) {
    auto area = box.Part("Picture", extent);
    area.Surface(Style::Field, Style::CardRadius);
    auto room = area.Part("Room");
    room.Rect().Stretch(Style::Medium, Style::Medium, Style::Medium, Style::Medium);
    auto picture = room.Part("Content");
    auto view = area.Add<ImageFileView>();
    view->content = &picture.Object();
    view->image = picture.Add<RawImage>();
    view->fitter = picture.Add<AspectRatioFitter>();
    view->frame = CropFrame::AddTo(picture);
    view->content->SetActive(false);
    return view;
}

void ImageFileView::LoadFile(const std::filesystem::path& file) {
    auto picture = ReadPicture(file);
    if (picture && picture->Width() >= rule_.minWidth && picture->Height() >= rule_.minHeight) return Show(picture);
    auto reason =
        picture ? PictureTooSmallText(rule_.minWidth, rule_.minHeight, Context()) : LocalizedText::Create("Picture.Unreadable", Context());
    New<Dialogs>(Context())->ShowWarning(reason);
}

void ImageFileView::Show(const Ref<Texture2D>& picture) {
    picture_ = picture;
    image->SetTexture(picture);
    content->SetActive(bool(picture));
    if (!picture) return;
    const Vector2 size(float(picture->Width()), float(picture->Height()));
    fitter->SetRatio(size.x / size.y);
    frame->SetFrame(rule_.ratio, size, float(rule_.minPartWidth));
}

}
