/*
 * Builds, applies and inverts 4x4 matrices that act on column vectors, so in a product the right
 * factor works first. `TRS`, `Perspective` and `Ortho` fill the cells directly, and the Multiply
 * methods differ in whether they use the translation and divide by w. `Rotation` and `LossyScale`
 * take a matrix apart again and must agree on how a mirrored one is split.
 */
#include "engine/math/Matrix4x4.h"

namespace engine {

Matrix4x4 operator*(const Matrix4x4& a, const Matrix4x4& b) {
    Matrix4x4 product;
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            product.m[row][column] =
                a.m[row][0] * b.m[0][column] + a.m[row][1] * b.m[1][column] + a.m[row][2] * b.m[2][column] + a.m[row][3] * b.m[3][column];
    return product;
}

Vector4 operator*(const Matrix4x4& a, const Vector4& v) {
    return {Vector4::Dot(a.GetRow(0), v), Vector4::Dot(a.GetRow(1), v), Vector4::Dot(a.GetRow(2), v), Vector4::Dot(a.GetRow(3), v)};
}

Matrix4x4 Matrix4x4::TRS(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    auto x = rotation * Vector3(scale.x, 0, 0);
    auto y = rotation * Vector3(0, scale.y, 0);
    auto z = rotation * Vector3(0, 0, scale.z);
    return {{{x.x, y.x, z.x, position.x}, {x.y, y.y, z.y, position.y}, {x.z, y.z, z.z, position.z}, {0, 0, 0, 1}}};
}

// The -1 in the last row puts -z into w, and `MultiplyPoint` divides by it, which makes far things
// smaller. With near 1 and far 3 the depth row holds -2 and -3: z = -1 gives -1 / 1 = -1, and z =
// -3 gives 3 / 3 = 1.
Matrix4x4 Matrix4x4::Perspective(float fieldOfView, float aspect, float near, float far) {
    auto focal = 1 / std::tan(fieldOfView * Mathf::Deg2Rad / 2);
    // clang-format off
    return {{{focal / aspect, 0,     0,                           0},
             {0,              focal, 0,                           0},
             {0,              0,     (far + near) / (near - far), 2 * far * near / (near - far)},
             {0,              0,     -1,                          0}}};
    // clang-format on
}

// w stays 1, so size doesn't depend on depth. Each range is scaled to length 2 and centred: with x
// from 0 to 10, 5 gives 0.2 * 5 - 1 = 0.
Matrix4x4 Matrix4x4::Ortho(float left, float right, float bottom, float top, float near, float far) {
    // clang-format off
    return {{{2 / (right - left), 0,                  0,                (right + left) / (left - right)},
             {0,                  2 / (top - bottom), 0,                (top + bottom) / (bottom - top)},
             {0,                  0,                  2 / (near - far), (far + near) / (near - far)},
             {0,                  0,                  0,                1}}};
    // clang-format on
}

Matrix4x4 Matrix4x4::Inverse() const {
    // by the 2x2 determinants of the upper and the lower half, in double precision so that small scales survive
    auto pair = [this](int row, int i, int j) { return double(m[row][i]) * m[row + 1][j] - double(m[row][j]) * m[row + 1][i]; };
    // `s` has the determinants of rows 0 and 1, `c` those of rows 2 and 3, for the column pairs
    // 01, 02, 03, 12, 13 and 23. In the determinant each pair meets the one with the other two
    // columns.
    double s[6] = {pair(0, 0, 1), pair(0, 0, 2), pair(0, 0, 3), pair(0, 1, 2), pair(0, 1, 3), pair(0, 2, 3)};
    double c[6] = {pair(2, 0, 1), pair(2, 0, 2), pair(2, 0, 3), pair(2, 1, 2), pair(2, 1, 3), pair(2, 2, 3)};
    auto determinant = s[0] * c[5] - s[1] * c[4] + s[2] * c[3] + s[3] * c[2] - s[4] * c[1] + s[5] * c[0];
    auto inverse = 1 / determinant;
    // Also catches NaN and a determinant so small that its reciprocal overflows. The zeros are
    // written out because a default matrix is the identity.
    if (!std::isfinite(inverse)) return {{{0, 0, 0, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}}};
    auto cell = [&](double a, double b, double d) { return float((a + b + d) * inverse); };
    return {{{cell(m[1][1] * c[5], -m[1][2] * c[4], m[1][3] * c[3]), cell(-m[0][1] * c[5], m[0][2] * c[4], -m[0][3] * c[3]),
              cell(m[3][1] * s[5], -m[3][2] * s[4], m[3][3] * s[3]), cell(-m[2][1] * s[5], m[2][2] * s[4], -m[2][3] * s[3])},
             {cell(-m[1][0] * c[5], m[1][2] * c[2], -m[1][3] * c[1]), cell(m[0][0] * c[5], -m[0][2] * c[2], m[0][3] * c[1]),
              cell(-m[3][0] * s[5], m[3][2] * s[2], -m[3][3] * s[1]), cell(m[2][0] * s[5], -m[2][2] * s[2], m[2][3] * s[1])},
             {cell(m[1][0] * c[4], -m[1][1] * c[2], m[1][3] * c[0]), cell(-m[0][0] * c[4], m[0][1] * c[2], -m[0][3] * c[0]),
              cell(m[3][0] * s[4], -m[3][1] * s[2], m[3][3] * s[0]), cell(-m[2][0] * s[4], m[2][1] * s[2], -m[2][3] * s[0])},
             {cell(-m[1][0] * c[3], m[1][1] * c[1], -m[1][2] * c[0]), cell(m[0][0] * c[3], -m[0][1] * c[1], m[0][2] * c[0]),
              cell(-m[3][0] * s[3], m[3][1] * s[1], -m[3][2] * s[0]), cell(m[2][0] * s[3], -m[2][1] * s[1], m[2][2] * s[0])}}};
}

Vector3 Matrix4x4::MultiplyPoint(const Vector3& point) const {
    auto moved = *this * Vector4(point, 1);
    // A point with w = 0 lies at infinity; it gets the origin instead of a division by 0.
    return moved.w == 0 ? Vector3::zero : Vector3(moved) / moved.w;
}

Vector3 Matrix4x4::MultiplyVector(const Vector3& v) const {
    return {m[0][0] * v.x + m[0][1] * v.y + m[0][2] * v.z, m[1][0] * v.x + m[1][1] * v.y + m[1][2] * v.z,
            m[2][0] * v.x + m[2][1] * v.y + m[2][2] * v.z};
}

// Skips w, so it is right only when the last row is 0, 0, 0, 1.
Vector3 Matrix4x4::MultiplyPoint3x4(const Vector3& point) const { return MultiplyVector(point) + Position(); }

void Matrix4x4::SetRow(int row, const Vector4& values) {
    m[row][0] = values.x;
    m[row][1] = values.y;
    m[row][2] = values.z;
    m[row][3] = values.w;
}

// Reads only the z and y axes; `LookRotation` drops their lengths and rebuilds x, so a mirrored x
// axis shows only in `LossyScale`.
Quaternion Matrix4x4::Rotation() const { return Quaternion::LookRotation(Vector3(GetColumn(2)), Vector3(GetColumn(1))); }

Vector3 Matrix4x4::LossyScale() const {
    Vector3 x(GetColumn(0)), y(GetColumn(1)), z(GetColumn(2));
    // The sign goes to x whichever axis was flipped: scale (1, -1, 1) comes back as (-1, 1, 1),
    // and `Rotation` makes up for it with a half turn about z.
    auto mirrored = Vector3::Dot(Vector3::Cross(x, y), z) < 0;
    return {mirrored ? -x.Magnitude() : x.Magnitude(), y.Magnitude(), z.Magnitude()};
}

}
