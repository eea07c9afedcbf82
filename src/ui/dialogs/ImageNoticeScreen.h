#pragma once
#include "ui/lists/GraphicStyleBinding.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

struct ImageNoticeRequest : ScreenRequest {
    Text title;
    Text firstText;
    Text secondText;
    TypedValue item;                    ///< whose picture is shown
    GraphicStyleCache::Create create;   ///< makes the picture unless a list shows it too

    explicit ImageNoticeRequest(ServiceContainer& context, ShowOptions options = {})
        : ScreenRequest(context, ScreenId::ImageNotice, std::move(options)) {}
    Text GetTitle() const override { return title; }
};

/// A title, a picture and two texts. The picture follows its item.
class ImageNoticeScreen final : public ScreenPanel<ImageNoticeRequest> {
public:
    // Parts of the prefab
    Ref<TextLabel> titleLabel, firstLabel, secondLabel;
    Ref<GraphicStyleBinding> picture;

    static void Build(engine::GameObject& object);
    void Refresh() override;

protected:
    void OnHidden() override;

private:
    void OnClose() { RequestClose(); }
};

}
