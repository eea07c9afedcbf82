#pragma once
#include "api/IRecordService.h"
#include "engine/math/Vector.h"

namespace game {

/// What the content provides for every device: filters, regulators, dosing units, water changers and supplies.
class IDeviceService : public IRecordService {
public:
    /// Returns the device's width and height.
    virtual engine::Vector2 GetSize() const = 0;
};

/// The service of a device with a switch and a level: a filter or a regulator. It is notified of every accepted change.
class IPoweredDeviceService : public IDeviceService {
public:
    virtual void SetLevel(float level) = 0;
    virtual void SetEnabled(bool enabled) = 0;
};

}
