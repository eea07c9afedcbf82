#pragma once

namespace game {

/// Holds the water: its litres follow from its shape.
class IVolumeSource {
public:
    virtual float Litres() const = 0;

protected:
    ~IVolumeSource() = default;
};

}
