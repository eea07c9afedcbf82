#pragma once
#include "base/Result.h"
#include "engine/assets/Texture2D.h"
#include "tank/ITankModel.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// What a picture must be like, and the part that is cut out of it. Lengths are pixels.
struct ImageSizeRule {
    float ratio = 1;        ///< of the part: its width by its height
    int minWidth = 0;       ///< of the picture
    int minHeight = 0;      ///< of the picture
    int minPartWidth = 0;   ///< as long as the picture is so wide

    ImageSizeRule() = default;
    explicit ImageSizeRule(const PictureRule& rule)
        : ratio(rule.scale),
          minWidth(rule.width),
          minHeight(int(float(rule.width) / rule.scale)),
          minPartWidth(std::max(rule.width, rule.height)) {}
};

/// Lets the player choose a picture from a file, and the part of it to use.
struct ImageImportRequest final : ScreenRequest {
    /// `part` is in texture coordinates. After a failure the screen shows the reason and stays open.
    using UseFunction = std::function<Outcome(const Ref<engine::Texture2D>& picture, const engine::Rect& part)>;

    const ImageSizeRule rule;
    const UseFunction use;
    Ref<engine::Texture2D> present;   ///< shown at first; may be empty

    ImageImportRequest(ServiceContainer& context, const ImageSizeRule& rule, UseFunction use)
        : ScreenRequest(context, ScreenId::ImageImport), rule(rule), use(std::move(use)) {}
};

}
