#pragma once
#include "engine/assets/Texture2D.h"

namespace engine {

/// An area of a texture.
class Sprite : public Object {
public:
    std::string name;
    const Ref<Texture2D> texture;
    const Rect rect;   ///< in pixels

    Sprite(Ref<Texture2D> texture, const Rect& rect) : texture(std::move(texture)), rect(rect) {}
};

}
