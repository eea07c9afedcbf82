#include "content/tanks/GreyPreviews.h"
#include "engine/assets/Texture2D.h"

namespace game {

Ref<engine::Texture2D> GreyPreviews::GetTexture() {
    constexpr int Side = 4;
    auto texture = New<engine::Texture2D>(Side, Side);
    texture->SetPixels(std::vector(Side * Side, engine::Color(0.5f, 0.5f, 0.5f)));
    return texture;
}

}
