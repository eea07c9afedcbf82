#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"

namespace game {

/// What the catalogue asks of the player's input devices.
class InputQueryService final : public virtual Shared {
public:
    /// In pixels from the screen's lower left.
    engine::Vector3 GetPointerPosition() const;
};

}
