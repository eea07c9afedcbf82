#pragma once
#include "rendering/filters/ImageFilter.h"

namespace game {

/// Disturbs the image like a bad connection: torn into bands (mode 0), scrambled in lines (mode 1), or both. With
/// `isRandom` it comes and goes, each time for a random time within `activeDuration` or `inactiveDuration`, in seconds.
class GlitchFilter final : public ImageFilter {
public:
    using ImageFilter::ImageFilter;

    /// While it isn't active, the image stays as it is.
    bool IsActive() const { return Settings().GetFloat("isActive") != 0; }

    void Start() override;
    void Update() override;

protected:
    void Draw(FilterStep& step, const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    /// Draws the time until the next change from the setting of the current state.
    void DrawDuration();
    void RenderFirst(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination);
    void RenderSecond(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination);

    float elapsed_ = 0;   ///< in the current state, in seconds
    float duration_ = 0;
};

}
