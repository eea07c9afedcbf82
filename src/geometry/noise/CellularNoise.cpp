/*
 * Turns the distances from a place to points scattered over a lattice into noise. An evaluation
 * walks the cells around the place, derives their points from the hash table and hands each offset
 * to a `NearestThree`, whose `Value` combines the kept distances and applies the amplitude.
 * `WorleyNoiseSource` draws several points per cell in `EvaluateAt`, while `NoiseField` looks up a
 * single one in `Strays`. No points are stored: evaluations agree on a shared cell because its
 * hash is the same.
 */
#include "geometry/noise/CellularNoise.h"
#include <span>

namespace game {
namespace {

using engine::Vector3;

/// Keeps the three smallest of the distances that it is shown.
class NearestThree {
public:
    explicit NearestThree(const CellularNoiseSource& source, float farthest = engine::Mathf::Infinity)
        : source_(source), first_(farthest), second_(farthest), third_(farthest) {}

    // Keeps `first_ <= second_ <= third_` by updating from the largest down, as each step needs
    // the old value of the next smaller one. With 1, 4 and 9 kept, a 2 leaves 1, 2 and 4, and a
    // second 1 leaves 1, 1 and 4. The negated test also turns away NaN.
    void Add(const Vector3& offset) {
        auto distance = Measure(offset);
        if (!(distance < third_)) return;
        third_ = std::max(second_, distance);
        second_ = std::max(first_, std::min(second_, distance));
        first_ = std::min(first_, distance);
    }
    float Value() const {
        switch (source_.combination) {
            case CellCombination::Nearest: return first_ * source_.amplitude;
            case CellCombination::SecondLessNearest: return (second_ - first_) * source_.amplitude;
            case CellCombination::ThirdLessNearest: return (third_ - first_) * source_.amplitude;
            default: return 0;
        }
    }

private:
    // The Euclidean metric leaves out the root, which keeps the order but makes `Value` subtract
    // squares: distances of 2 and 3 differ by 9 - 4 = 5.
    float Measure(const Vector3& offset) const {
        switch (source_.metric) {
            case CellDistanceMetric::SquaredEuclidean: return offset.SqrMagnitude();
            case CellDistanceMetric::Manhattan: return std::abs(offset.x) + std::abs(offset.y) + std::abs(offset.z);
            case CellDistanceMetric::Chebyshev: return std::max({std::abs(offset.x), std::abs(offset.y), std::abs(offset.z)});
            default: return 0;
        }
    }

    const CellularNoiseSource& source_;
    float first_, second_, third_;
};

/// Turns a number from 0 to 1 into a count with a Poisson distribution around 4.
int PoissonCount(double chance) {
    constexpr double Bounds[] = {0.0915781944272058, 0.238103305510735, 0.433470120288774, 0.628836935299644,
                                 0.785130387122075,  0.889326021747972, 0.948866384324819, 0.978636565613243};
    // Counts the bounds that are not above the chance: 0.5 passes three and gives 4. The added 1
    // leaves no cell empty, and a chance of 1 gives 9.
    return 1 + int(std::ranges::upper_bound(Bounds, chance) - Bounds);
}

/// Where a hash puts its point in the cell, in sevenths from the centre: its last digit to base 7, and the one before.
struct Stray {
    float low, high;
};
constexpr auto Strays = [] {
    constexpr float Seventh = 0.14285715f, Centre = 0.42857143f;
    std::array<Stray, 256> strays{};
    for (std::size_t hash = 0; hash < strays.size(); ++hash) {
        // As a float, `Seventh` is a little above 1/7, so a multiple of 7 never falls short of its
        // whole number. Hash 10 gives 1.43: `low` is 3/7 - 3/7 = 0 and `high` is 1/7 - 3/7 = -2/7.
        auto sevenths = float(hash) * Seventh;
        auto whole = int(sevenths);
        strays[hash] = {sevenths - float(whole) - Centre, float(whole % 7) * Seventh - Centre};
    }
    return strays;
}();
// Needs a hash from 0 to 255, as the table has 256 entries.
const Stray& StrayOf(std::int32_t hash) { return Strays[std::size_t(hash)]; }

constexpr int Neighbours[] = {-1, 0, 1};

}

float WorleyNoiseSource::Evaluate(float x) const { return EvaluateAt({ScaledX(x), 0, 0}, 1); }
float WorleyNoiseSource::Evaluate(float x, float y) const { return EvaluateAt({ScaledX(x), ScaledY(y), 0}, 2); }
float WorleyNoiseSource::Evaluate(float x, float y, float z) const { return EvaluateAt({ScaledX(x), ScaledY(y), ScaledZ(z)}, 3); }

float WorleyNoiseSource::EvaluateAt(const Vector3& scaled, int axes) const {
    auto sample = scaled * 0.75f;
    NearestThree nearest(*this);
    auto addCell = [&](std::int32_t i, std::int32_t j, std::int32_t k) {
        auto hash = axes == 1 ? table_.Hash(i) : axes == 2 ? table_.Hash(i, j) : table_.Hash(i, j, k);
        // Each draw hashes the hash before it, so the order of the draws decides where the points
        // lie.
        auto nextInside = [&] {
            hash = table_.Hash(hash);
            return float(hash) * table_.Inverse();
        };
        for (auto count = PoissonCount(float(hash) * table_.Inverse()); count > 0; --count) {
            Vector3 point;
            point.x = float(i) + nextInside();
            // Without this draw, every later point of a cell would get another x in one dimension.
            auto y = float(j) + nextInside();   // drawn for one axis too
            if (axes >= 2) point.y = y;
            if (axes == 3) point.z = float(k) + nextInside();
            nearest.Add(sample - point);
        }
    };
    // An unused axis gets only the middle neighbour, 0, so one, two and three axes visit 3, 9 and
    // 27 cells.
    auto along = [&](int axis) { return std::span<const int>(Neighbours).subspan(axis < axes ? 0 : 1, axis < axes ? 3 : 1); };
    for (auto a : along(0))
        for (auto b : along(1))
            for (auto c : along(2)) addCell(Floor(sample.x) + a, Floor(sample.y) + b, Floor(sample.z) + c);
    return nearest.Value();
}

float NoiseField::Evaluate(float x) const {
    Place u(ScaledX(x));
    NearestThree nearest(*this);
    for (auto a : Neighbours) nearest.Add({FromPoint(u, a, StrayOf(table_.Hash(table_.Hash(u.cell + a))).low), 0, 0});
    return nearest.Value();
}

float NoiseField::Evaluate(float x, float y) const {
    Place u(ScaledX(x)), v(ScaledY(y));
    NearestThree nearest(*this);
    for (auto a : Neighbours) {
        for (auto b : Neighbours) {
            auto& stray = StrayOf(table_.Hash(table_.Hash(u.cell + a), v.cell + b));
            nearest.Add({FromPoint(u, a, stray.low), FromPoint(v, b, stray.high), 0});
        }
    }
    return nearest.Value();
}

float NoiseField::Evaluate(float x, float y, float z) const {
    Place u(ScaledX(x)), v(ScaledY(y)), w(ScaledZ(z));
    NearestThree nearest(*this, 1e6f);
    for (auto a : Neighbours) {
        for (auto b : Neighbours) {
            for (auto c : Neighbours) {
                auto hash = table_.Hash(table_.Hash(u.cell + a), table_.Hash(v.cell + b), w.cell + c);
                auto& stray = StrayOf(hash);
                // A stray holds just two numbers, so z takes the `low` of a further hash.
                nearest.Add({FromPoint(u, a, stray.low), FromPoint(v, b, stray.high), FromPoint(w, c, StrayOf(table_.Hash(hash)).low)});
            }
        }
    }
    return nearest.Value();
}

}
