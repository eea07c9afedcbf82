#pragma once
#include "engine/math/Vector.h"
#include "geometry/noise/NoiseHashTable.h"

namespace game {

/// A seeded noise of one, two or three coordinates. Saved tanks hold only seeds, so its values must never change.
/// Evaluating allocates nothing and changes nothing.
class INoiseSource {
public:
    /// The coordinates are moved by the offset, then multiplied by the frequency; the value is multiplied by the amplitude.
    engine::Vector3 offset;
    float frequency;
    float amplitude;

    virtual ~INoiseSource() = default;

    virtual float Evaluate(float x) const = 0;
    virtual float Evaluate(float x, float y) const = 0;
    virtual float Evaluate(float x, float y, float z) const = 0;
    virtual void Reseed(std::int32_t seed) = 0;

protected:
    INoiseSource(float frequency, float amplitude) : frequency(frequency), amplitude(amplitude) {}
};

/// A noise that takes its numbers from one table.
class NoiseSourceBase : public INoiseSource {
public:
    void Reseed(std::int32_t seed) override { table_.Rebuild(seed); }

protected:
    /// A place on one axis of the lattice.
    struct Place {
        explicit Place(float position) : cell(Floor(position)), fraction(position - float(cell)) {}
        std::int32_t cell;
        float fraction;
    };

    NoiseSourceBase(std::int32_t seed, float frequency, float amplitude, std::int32_t maxHash = 255)
        : INoiseSource(frequency, amplitude), table_(maxHash, seed) {}

    /// `Mathf::FloorToInt`, with the usual case inline.
    static std::int32_t Floor(float value) {
        if (!(std::abs(value) < 1e9f)) return engine::Mathf::FloorToInt(value);
        auto whole = std::int32_t(value);
        return whole - (value < float(whole));
    }
    float ScaledX(float x) const { return (x + offset.x) * frequency; }
    float ScaledY(float y) const { return (y + offset.y) * frequency; }
    float ScaledZ(float z) const { return (z + offset.z) * frequency; }

    NoiseHashTable table_;
};

}
