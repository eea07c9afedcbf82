#pragma once
#include "base/Errors.h"
#include "engine/math/Vector.h"
#include <cmath>
#include <string>

namespace game {

class SubtractiveRandom;

/// A point or a direction in double precision.
struct Vector3D {
    double x = 0;
    double y = 0;
    double z = 0;

    constexpr Vector3D() = default;
    constexpr Vector3D(double x, double y, double z) : x(x), y(y), z(z) {}
    constexpr explicit Vector3D(const engine::Vector3& v) : x(v.x), y(v.y), z(v.z) {}
    constexpr explicit operator engine::Vector3() const { return {float(x), float(y), float(z)}; }
    constexpr bool operator==(const Vector3D&) const = default;
    /// Draws x, y and z, in this order, from `lower` up to `upper`.
    static Vector3D Random(double lower, double upper, SubtractiveRandom& random);

    /// `Get` and `Set` throw IndexError unless the axis is 0, 1 or 2.
    double Get(int axis) const { return this->*Component(axis); }
    void Set(int axis, double value) { this->*Component(axis) = value; }

    constexpr Vector3D operator+(const Vector3D& o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3D operator-(const Vector3D& o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3D operator*(double factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vector3D operator/(double divisor) const { return {x / divisor, y / divisor, z / divisor}; }
    constexpr double Dot(const Vector3D& o) const { return x * o.x + y * o.y + z * o.z; }
    constexpr Vector3D Cross(const Vector3D& o) const { return {y * o.z - z * o.y, z * o.x - x * o.z, x * o.y - y * o.x}; }
    /// Slower than `Cross`, but also right for nearly parallel vectors, where the plain product is mostly rounding error.
    Vector3D AccurateCross(const Vector3D& o) const;

    constexpr double SquaredNorm() const { return Dot(*this); }
    double Norm() const { return std::sqrt(SquaredNorm()); }
    constexpr double SquaredDistance(const Vector3D& o) const { return (*this - o).SquaredNorm(); }
    double Distance(const Vector3D& o) const { return (*this - o).Norm(); }
    /// Leaves alone the zero vector, and one whose length is 1 but for rounding.
    Vector3D Normalized() const {
        auto squared = SquaredNorm();
        return squared == 0 || std::abs(squared - 1) <= 0x1p-51 ? *this : *this / std::sqrt(squared);
    }

    /// Returns x, y and z with spaces between them, in every culture the same.
    std::string ToText() const;

private:
    using Member = double Vector3D::*;
    static Member Component(int axis) {
        if (axis < 0 || axis > 2) throw IndexError("There is no axis " + std::to_string(axis) + ".");
        return axis == 0 ? &Vector3D::x : axis == 1 ? &Vector3D::y : &Vector3D::z;
    }
};

}
