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

}
