#pragma once
#include "engine/assets/Texture2D.h"

namespace game {

/// Returns a round badge with a fish, which `TextureStamp` can put onto a picture.
Ref<engine::Texture2D> PaintBadge(int size = 256);

}
