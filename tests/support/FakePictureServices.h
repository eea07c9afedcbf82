#pragma once
#include "api/ICaptureService.h"
#include "api/IGameState.h"
#include "engine/assets/Texture2D.h"
#include "engine/math/Shapes.h"

namespace game {

/// Captures a red square whose side is the region's width, so that tests can tell pictures apart by their size.
struct FakeCapture : ICaptureService {
    Ref<engine::Texture2D> Capture(const Ref<engine::Texture2D>&, const engine::Rect& region) override {
        int side = int(region.width);
        last = New<engine::Texture2D>(side, side);
        last->SetPixels32(std::vector<engine::Color32>(std::size_t(side * side), {255, 0, 0, 255}));
        return last;
    }
    Ref<engine::Texture2D> last;
};

}
