#include "ui/dialogs/VideoClips.h"
#include "core/texts/LocalizedText.h"

namespace game {

using namespace engine;

namespace {

struct ClipTexts {
    ClipKind kind;
    std::string_view title;
    std::string_view text;
};
constexpr ClipTexts Texts[] = {
    {ClipKind::Editing, "Help.EditingTitle", "Help.EditingText"},
    {ClipKind::Ground, "Help.GroundTitle", "Help.GroundText"},
    {ClipKind::Decorations, "Help.DecorationsTitle", "Help.DecorationsText"},
    {ClipKind::Fish, "Help.FishTitle", "Help.FishText"},
    {ClipKind::Dressing, "Help.DressingTitle", "Help.DressingText"},
};

class Entry final : public VideoClipEntry {
public:
    Entry(Ref<VideoClipService> service, ClipKind kind) : service_(std::move(service)), kind_(kind) {}
    ClipKind Kind() const override { return kind_; }
    const VideoDescription* GetInfo() override { return service_->GetInfo(kind_); }

private:
    Ref<VideoClipService> service_;
    ClipKind kind_;
};

}

VideoClipService::VideoClipService(ServiceContainer& context, ClipSource clips) : clips_(std::move(clips)) {
    for (auto& texts : Texts)
        descriptions_.Add(texts.kind, {LocalizedText::Create(texts.title, context), LocalizedText::Create(texts.text, context)});
}

Ref<VideoClipEntry> VideoClipService::CreateEntry(ClipKind kind) { return New<Entry>(Ref(this), kind); }

std::vector<Ref<VideoClipEntry>> VideoClipService::GetEntries() {
    std::vector<Ref<VideoClipEntry>> entries;
    for (auto& texts : Texts)
        if (GetClip(texts.kind)) entries.push_back(CreateEntry(texts.kind));
    return entries;
}

Ref<Texture2D> VideoClipService::GetPreview(ClipKind kind) {
    auto& preview = previews_.GetOrAdd(kind);
    auto clip = preview ? nullptr : GetClip(kind);
    if (!clip) return preview;
    preview = New<Texture2D>(clip->width, clip->height);
    clip->paint(clip->frameCount * 3 / 4, *preview);
    return preview;
}

void VideoClipPlayer::Play(const Ref<VideoClip>& clip) {
    if (!player_) {
        player_ = image_.GetGameObject().AddComponent<VideoPlayer>();
        player_->started.Add(Bind<&VideoClipPlayer::OnStarted>(this));
        player_->loopPointReached.Add(Bind<&VideoClipPlayer::OnFinished>(this));
        player_->errorReceived.Add(Bind<&VideoClipPlayer::OnFailed>(this));
    }
    if (player_->IsPlaying()) Call(events_.interrupted);
    player_->Stop();
    if (!target_ || target_->Width() != clip->width || target_->Height() != clip->height) {
        Object::Destroy(target_);
        target_ = New<RenderTexture>(clip->width, clip->height, 24);
        player_->targetTexture = target_;
        image_.SetTexture(target_);
    }
    player_->clip = clip;
    player_->Play();
}

void VideoClipPlayer::Release() {
    if (!player_) return;
    if (Alive(&image_)) image_.SetTexture({});
    Object::Destroy(std::exchange(player_, {}));
    Object::Destroy(std::exchange(target_, {}));
}

}
