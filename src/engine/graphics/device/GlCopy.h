#pragma once
#include "engine/assets/DeviceAsset.h"
#include "engine/graphics/device/GlObject.h"

namespace engine {

/// Base of the device's copies of assets.
class GlCopy : public DeviceCopy {
protected:
    /// Returns the asset's copy, replacing one that is missing or belongs to an earlier context by an empty one with version 0.
    template <class Copy> static Copy& SlotOf(const DeviceAsset& asset) {
        auto& slot = asset.GetDeviceCopy();
        if (!slot || static_cast<GlCopy&>(*slot).context_ != GlObject::ContextNumber()) slot = std::make_unique<Copy>();
        return static_cast<Copy&>(*slot);
    }

private:
    const std::uint32_t context_ = GlObject::ContextNumber();
};

}
