#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Fades its object with all descendants. With `blocksRaycasts` off the pointer passes through them; an alpha of 0 doesn't do that.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool blocksRaycasts = true;
};

/// Cuts off what its descendants draw outside its rectangle, and takes no pointer there.
class RectMask : public Component {
public:
    float fade = 0;   ///< units over which the content fades at the upper and the lower edge
};

}
