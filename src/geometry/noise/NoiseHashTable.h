#pragma once
#include <array>
#include <cstdint>

namespace game {

/// The pseudo-random numbers of a noise: one for each point of a lattice that repeats every 1,024 points.
class NoiseHashTable {
public:
    /// Every hash is masked with `max`, which is raised to at least 1.
    NoiseHashTable(std::int32_t max, std::int32_t seed);

    void Rebuild(std::int32_t seed);
    /// The factor that brings a hash into 0 to 1.
    float Inverse() const { return inverse_; }

    std::int32_t Hash(std::int32_t i) const { return Entry(i) & max_; }
    std::int32_t Hash(std::int32_t i, std::int32_t j) const { return Entry(j + Entry(i)) & max_; }
    std::int32_t Hash(std::int32_t i, std::int32_t j, std::int32_t k) const { return Entry(k + Entry(j + Entry(i))) & max_; }

private:
    static constexpr std::int32_t Size = 1024;

    std::int32_t Entry(std::int32_t index) const { return values_[std::size_t(index & (Size - 1))]; }

    std::int32_t max_;
    float inverse_;
    std::array<std::int32_t, Size> values_;
};

}
