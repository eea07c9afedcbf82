#pragma once

namespace game {

/// Holds the water: its litres follow from its shape.
class IVolumeSource {
public:
    virtual float Litres() const = 0;
    /// In square metres, as large as the water's surface. 1 where only the volume is known.
    virtual float FloorArea() const { return 1; }

protected:
    ~IVolumeSource() = default;
};

}
