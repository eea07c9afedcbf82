#pragma once
#include "ui/dialogs/VideoClips.h"
#include "ui/kit/Box.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

struct VideoClipRequest : ScreenRequest {
    Ref<VideoClipEntry> entry;
    Ref<engine::VideoClip> clip;

    explicit VideoClipRequest(ServiceContainer& context) : ScreenRequest(context, ScreenId::VideoClip) {}
    Text GetTitle() const override;
};

/// A help video with its title and description.
class VideoClipScreen final : public ScreenPanel<VideoClipRequest> {
public:
    // Parts of the prefab
    Ref<TextLabel> titleLabel;
    Ref<engine::Button> closeButton;
    Ref<engine::RawImage> display;
    Ref<TextLabel> failureLabel;   ///< in place of a video that can't be shown
    Ref<TextLabel> descriptionLabel;

    static void Build(engine::GameObject& object);
    /// Plays the clip from its beginning.
    void Refresh() override;

protected:
    void OnHidden() override;

private:
    void OnClose() { RequestClose(); }
    void ShowDisplay(bool isWorking);
    Ref<VideoClipPlayer> player_;
};

}
