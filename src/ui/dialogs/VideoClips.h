#pragma once
#include "api/IVideoClipService.h"
#include "api/VideoDescription.h"
#include "base/Map.h"
#include "core/ServiceContainer.h"
#include "engine/effects/VideoPlayer.h"
#include "engine/ui/canvas/Image.h"

namespace game {

/// The help videos: their texts, and the clips that the content has for them.
class VideoClipService final : public IVideoClipService {
public:
    /// Returns null for a kind without a clip.
    using ClipSource = std::function<Ref<engine::VideoClip>(ClipKind)>;
    VideoClipService(ServiceContainer& context, ClipSource clips);

    Ref<VideoClipEntry> CreateEntry(ClipKind kind) override;
    /// One entry for each clip that there is.
    std::vector<Ref<VideoClipEntry>> GetEntries() override;

    /// Returns null for an unknown kind.
    const VideoDescription* GetInfo(ClipKind kind) const { return descriptions_.TryGetValue(kind); }
    Ref<engine::VideoClip> GetClip(ClipKind kind) const { return clips_ ? clips_(kind) : nullptr; }
    /// Returns a picture from the later part of the clip, which is painted once. Null without a clip.
    Ref<engine::Texture2D> GetPreview(ClipKind kind);

private:
    ClipSource clips_;
    Map<ClipKind, Ref<engine::Texture2D>> previews_;
    Map<ClipKind, VideoDescription> descriptions_;
};

/// Plays clips on an image, in their own size.
class VideoClipPlayer final : public virtual Shared {
public:
    struct Events {
        std::function<void()> started;
        std::function<void()> finished;
        std::function<void()> interrupted;   ///< another clip begins
        std::function<void(const std::string& message)> failed;
    };
    explicit VideoClipPlayer(engine::RawImage& image, Events events = {}) : image_(image), events_(std::move(events)) {}
    ~VideoClipPlayer() override { Release(); }

    void Play(const Ref<engine::VideoClip>& clip);
    /// Stops, and takes the picture away.
    void Release();

private:
    void OnStarted(engine::VideoPlayer&) { Call(events_.started); }
    void OnFinished(engine::VideoPlayer&) { Call(events_.finished); }
    void OnFailed(engine::VideoPlayer&, const std::string& message) {
        if (events_.failed) events_.failed(message);
    }
    static void Call(const std::function<void()>& event) {
        if (event) event();
    }

    engine::RawImage& image_;
    Events events_;
    Ref<engine::VideoPlayer> player_;
    Ref<engine::RenderTexture> target_;
};

}
