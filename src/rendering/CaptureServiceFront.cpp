/*
 * Forwards captures with two fixed choices: alpha is dropped and the size is limited.
 */
#include "rendering/CaptureServiceFront.h"
#include "engine/assets/Texture2D.h"

namespace game {

Ref<engine::Texture2D> CaptureServiceFront::Capture(const Ref<engine::Texture2D>& source, const engine::Rect& region) {
    return capture_.Capture(source, region, CaptureAlpha::Dropped, MaxSize);
}

}
