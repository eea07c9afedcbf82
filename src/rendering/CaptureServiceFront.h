#pragma once
#include "api/ICaptureService.h"
#include "rendering/TextureRegionCapture.h"

namespace game {

/// The capture service of the game.
class CaptureServiceFront final : public ICaptureService {
public:
    /// The longest side of a result, in pixels.
    static constexpr int MaxSize = 4096;

    Ref<engine::Texture2D> Capture(const Ref<engine::Texture2D>& source, const engine::Rect& region) override;

private:
    TextureRegionCapture capture_;
};

}
