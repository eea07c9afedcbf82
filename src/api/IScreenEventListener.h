#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace game {

/// Receives the events of the screens. By default it ignores everything.
class IScreenEventListener : public virtual Shared {
public:
    virtual void Attached(std::uint8_t /*screenMode*/) {}
    virtual void Shown(std::uint8_t /*screenMode*/) {}
    virtual void Closing(std::int32_t /*value*/) {}
    virtual void ItemClicked() {}
    virtual void PopupOpened() {}
    virtual void PopupClosed() {}
};

}
