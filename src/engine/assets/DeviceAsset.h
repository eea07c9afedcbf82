#pragma once
#include "engine/scene/Object.h"
#include <memory>
#include <string>

namespace engine {

/// What the graphics device keeps of an asset. The destructor gives the device memory back. It may run on any thread,
/// and after the device has closed.
class DeviceCopy {
public:
    virtual ~DeviceCopy() = default;
    std::uint64_t version = 0;   ///< the asset's version when it was last uploaded
};

/// Base of the assets that the graphics device copies at first use and uploads again after a change.
class DeviceAsset : public Object {
public:
    std::string name;

    /// Rises with every change of the content; never 0.
    std::uint64_t Version() const { return version_; }
    /// For the graphics device only. Empty until the first use, and again once the asset is destroyed.
    std::unique_ptr<DeviceCopy>& GetDeviceCopy() const { return deviceCopy_; }

protected:
    void MarkChanged() { ++version_; }
    void TearDown() override { deviceCopy_.reset(); }

private:
    std::uint64_t version_ = 1;
    mutable std::unique_ptr<DeviceCopy> deviceCopy_;
};

}
