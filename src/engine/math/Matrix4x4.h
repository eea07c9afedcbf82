#pragma once
#include "engine/math/Quaternion.h"

namespace engine {

/// Moves points between spaces. `m[row][column]`; the last column is the translation.
struct Matrix4x4 {
    float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    bool operator==(const Matrix4x4&) const = default;
    /// The product applies `b` first, then `a`.
    friend Matrix4x4 operator*(const Matrix4x4& a, const Matrix4x4& b);
    friend Vector4 operator*(const Matrix4x4& a, const Vector4& v);

    /// Scales, then rotates, then translates.
    static Matrix4x4 TRS(const Vector3& position, const Quaternion& rotation, const Vector3& scale);
    /// Projections look along -z and map depth to -1 to 1. The field of view is vertical, in degrees.
    static Matrix4x4 Perspective(float fieldOfView, float aspect, float near, float far);
    static Matrix4x4 Ortho(float left, float right, float bottom, float top, float near, float far);
    /// Returns the zero matrix when this one is singular.
    Matrix4x4 Inverse() const;

    /// For any matrix, projections too.
    Vector3 MultiplyPoint(const Vector3& point) const;
    /// Faster, for affine matrices.
    Vector3 MultiplyPoint3x4(const Vector3& point) const;
    /// Ignores the translation.
    Vector3 MultiplyVector(const Vector3& vector) const;

    Vector4 GetColumn(int column) const { return {m[0][column], m[1][column], m[2][column], m[3][column]}; }
    Vector4 GetRow(int row) const { return {m[row][0], m[row][1], m[row][2], m[row][3]}; }
    void SetRow(int row, const Vector4& values);
    Vector3 Position() const { return {m[0][3], m[1][3], m[2][3]}; }
    Quaternion Rotation() const;
    /// The lengths of the axes; one of them negative when the matrix mirrors.
    Vector3 LossyScale() const;

    static const Matrix4x4 identity;
};
inline constexpr Matrix4x4 Matrix4x4::identity{};

}
