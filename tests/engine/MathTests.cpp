/*
 * Compares the math types with values worked out by hand: scalar helpers, vectors, rotations,
 * matrices, colours, shapes and curves. Most tests call a function on plain values and compare the
 * result, and Near does this for vectors with a tolerance. Many inputs sit on an edge, such as a
 * zero length, opposite directions or a scale of 0. Axes are left-handed, angles are in degrees
 * unless a call takes radians, and rotations are mostly judged by where they send a known axis,
 * since two quaternions of opposite sign mean the same turn.
 */
#include "engine/math/AnimationCurve.h"
#include "engine/math/Color.h"
#include "engine/math/Gradient.h"
#include "engine/math/Matrix4x4.h"
#include "engine/math/Shapes.h"
#include <gtest/gtest.h>

using namespace engine;

// Measures the distance between the two points and not each axis apart. A NaN in either makes the
// comparison false, so it fails as it should, and the message shows both vectors.
static testing::AssertionResult Near(const Vector3& got, const Vector3& expected, float tolerance = 1e-4f) {
    if (Vector3::Distance(got, expected) <= tolerance) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "(" << got.x << ", " << got.y << ", " << got.z << ") is not (" << expected.x << ", " << expected.y
                                       << ", " << expected.z << ")";
}

TEST(Mathf, ComparesApproximately) {
    EXPECT_TRUE(Mathf::Approximately(0.1f + 0.2f, 0.3f));
    // The tolerance grows with the numbers: 0.5 in a million is a difference of 5e-7, while 1 and
    // 1.00001 are 1e-5 apart. Near 0 it is tiny, so 1e-7 still differs from 0.
    EXPECT_TRUE(Mathf::Approximately(1e6f, 1e6f + 0.5f));
    EXPECT_FALSE(Mathf::Approximately(0, 1e-7f));
    EXPECT_FALSE(Mathf::Approximately(1, 1.00001f));
}

TEST(Mathf, RoundsToWholeNumbersWithinTheirRange) {
    // Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4.
    EXPECT_EQ(Mathf::RoundToInt(2.5f), 2);
    EXPECT_EQ(Mathf::RoundToInt(3.5f), 4);
    EXPECT_EQ(Mathf::RoundToInt(-1.5f), -2);
    EXPECT_EQ(Mathf::FloorToInt(-0.1f), -1);
    // Numbers too large for an int stop at its limit and NaN becomes 0. A bare cast would be
    // undefined for both.
    EXPECT_EQ(Mathf::CeilToInt(1e20f), std::numeric_limits<std::int32_t>::max());
    EXPECT_EQ(Mathf::RoundToInt(std::nanf("")), 0);
}

TEST(Mathf, WrapsAngles) {
    EXPECT_FLOAT_EQ(Mathf::DeltaAngle(350, 10), 20);
    EXPECT_FLOAT_EQ(Mathf::DeltaAngle(10, 350), -20);
    // The way from 350 to 10 is 20 degrees, so half of it ends at 360, which isn't wrapped back to
    // 0.
    EXPECT_FLOAT_EQ(Mathf::LerpAngle(350, 10, 0.5f), 360);
    EXPECT_FLOAT_EQ(Mathf::Repeat(-1, 3), 2);
    // PingPong turns round at 3, so 4 lies 1 back from there. Repeat with a length of 0 must give
    // 0 and not NaN.
    EXPECT_FLOAT_EQ(Mathf::PingPong(4, 3), 2);
    EXPECT_EQ(Mathf::Repeat(1, 0), 0);
}

TEST(Mathf, SmoothDampArrivesWithoutPassingTheTarget) {
    // With no velocity, the remaining 6 shrink by (1 + x) / p(x), where the polynomial p stands in
    // for e^x and x = 2 * 0.02 / 0.3. One step thus goes from 10 to about 9.952.
    float velocity = 0, x = 2 * 0.02f / 0.3f;
    EXPECT_FLOAT_EQ(Mathf::SmoothDamp(10, 4, velocity, 0.3f, 0.02f), 4 + 6 * (1 + x) / (1 + x + 0.48f * x * x + 0.235f * x * x * x));

    float value = 0, previous = 0;
    velocity = 0;
    // 300 frames are 6 seconds, 20 times the smoothing time. `previous` is updated after the
    // checks, so each frame is compared with the one before it.
    for (int frame = 0; frame < 300; ++frame, previous = value) {
        value = Mathf::SmoothDamp(value, 1, velocity, 0.3f, 0.02f);
        ASSERT_GE(value, previous);
        ASSERT_LE(value, 1);
    }
    EXPECT_NEAR(value, 1, 1e-4);
    EXPECT_EQ(Mathf::SmoothDamp(3, 1, velocity, 0.3f, 0), 3) << "no time, no change";
}

TEST(Mathf, NoiseIsSmoothAndFillsItsRange) {
    // Both start at the far end of the range, so samples replace them at once. A step of 0.13
    // spreads the samples over many places between whole coordinates.
    float least = 1, most = 0;
    for (float x = -20; x < 20; x += 0.13f)
        for (float y = -20; y < 20; y += 0.13f) {
            auto here = Mathf::PerlinNoise(x, y);
            ASSERT_NEAR(here, Mathf::PerlinNoise(x + 0.001f, y - 0.001f), 0.01);
            least = std::min(least, here);
            most = std::max(most, here);
        }
    EXPECT_GE(least, 0);
    EXPECT_LT(least, 0.15f);
    EXPECT_GT(most, 0.85f);
    EXPECT_LE(most, 1);
    // Gradient noise has its middle value at whole coordinates.
    EXPECT_EQ(Mathf::PerlinNoise(-7, 12), 0.5f);
}

TEST(Vector, TurnsAndMovesTowardsATarget) {
    // A vector this short counts as having no direction, so it becomes zero and isn't blown up to
    // length 1.
    EXPECT_EQ(Vector3(0, 0, 1e-6f).Normalized(), Vector3::zero);
    EXPECT_EQ(Vector3::Cross(Vector3::up, Vector3::forward), Vector3::right);
    EXPECT_FLOAT_EQ(Vector3::SignedAngle(Vector3::forward, Vector3::right, Vector3::up), 90);
    // The normal has length 5, so the projection must not rely on a unit normal.
    EXPECT_TRUE(Near(Vector3::ProjectOnPlane({1, 2, 3}, {0, 5, 0}), {1, 0, 3}));
    // Slerp blends the lengths too: halfway between 2 and 4 is 3.
    EXPECT_TRUE(Near(Vector3::Slerp({2, 0, 0}, {0, 0, 4}, 0.5f), Vector3(1, 0, 1).Normalized() * 3));
    EXPECT_NEAR(Vector3::Slerp(Vector3::up, Vector3::down, 0.5f).Magnitude(), 1, 1e-4)
        << "opposite directions still have a way between them";
    EXPECT_TRUE(Near(Vector3::RotateTowards(Vector3::right, Vector3::up, Mathf::PI / 4, 0), Vector3(1, 1, 0).Normalized()));
    // Start and target coincide and the step is 0, so dividing by the distance would give NaN.
    EXPECT_EQ(Vector3::MoveTowards({1, 0, 0}, {1, 0, 0}, 0), Vector3(1, 0, 0));
    EXPECT_TRUE(Vector2::Approximately({1, 1}, {1, 1.000005f}));
    EXPECT_FALSE(Vector2::Approximately({1, 1}, {1, 1.0001f}));
}

TEST(Quaternion, EulerAnglesTurnAboutZThenXThenY) {
    EXPECT_TRUE(Near(Quaternion::Euler(0, 90, 0) * Vector3::forward, Vector3::right));
    EXPECT_TRUE(Near(Quaternion::Euler(90, 0, 0) * Vector3::forward, Vector3::down));
    EXPECT_TRUE(Near(Quaternion::Euler(0, 0, 90) * Vector3::right, Vector3::up));
    // The turn about z takes right to up, and the turn about y leaves up alone. In the other
    // order, right would end as back.
    EXPECT_TRUE(Near(Quaternion::Euler(0, 90, 90) * Vector3::right, Vector3::up)) << "z comes before y";
    EXPECT_TRUE(Near(Quaternion::Euler(90, 0, 90) * Vector3::right, Vector3::forward)) << "z comes before x";
    // Angles come back within 0 to 360. At x = 90 and 270 the y and z turns share an axis, so many
    // pairs fit and the one with z = 0 is expected.
    for (auto angles : {Vector3(10, 20, 30), Vector3(350, 200, 100), Vector3(0, 0, 0), Vector3(90, 40, 0), Vector3(270, 40, 0)})
        EXPECT_TRUE(Near(Quaternion::Euler(angles).EulerAngles(), angles, 0.1f));
}

TEST(Quaternion, LooksAlongAnyDirection) {
    for (auto direction : {Vector3(1, 2, 3), Vector3(-1, -0.2f, -3), Vector3::back, Vector3::up, Vector3::down, Vector3::left}) {
        auto look = Quaternion::LookRotation(direction);
        EXPECT_TRUE(Near(look * Vector3::forward, direction.Normalized()));
        // Looking straight up or down puts the head's y at 0, so only a rounding error below it is
        // allowed.
        EXPECT_GE((look * Vector3::up).y, -1e-5f) << "the head stays up";
        // For left, the opposite of right, there are endless turns that fit, so only the direction
        // reached is checked.
        EXPECT_TRUE(Near(Quaternion::FromToRotation(Vector3::right, direction) * Vector3::right, direction.Normalized()));
    }
    EXPECT_EQ(Quaternion::LookRotation(Vector3::zero), Quaternion::identity);
}

TEST(Quaternion, InterpolatesAlongTheShortestArc) {
    auto a = Quaternion::AngleAxis(10, Vector3::up), b = Quaternion::AngleAxis(70, Vector3::up);
    Quaternion other{-b.x, -b.y, -b.z, -b.w};   // the same rotation with the opposite sign
    EXPECT_NEAR(Quaternion::Angle(a, other), 60, 1e-3);
    // The two rotations are 60 degrees apart, so a quarter of the way from 10 is 25. Blending the
    // raw components without minding the sign would go the long way round.
    EXPECT_NEAR(Quaternion::Slerp(a, other, 0.25f).EulerAngles().y, 25, 1e-3);
    EXPECT_NEAR(Quaternion::Lerp(a, other, 0.5f).EulerAngles().y, 40, 1e-3);
    EXPECT_NEAR(Quaternion::RotateTowards(a, other, 20).EulerAngles().y, 30, 1e-3);
    // The step of 90 is longer than the 60 that remain, so the result is exactly the target.
    EXPECT_EQ(Quaternion::RotateTowards(a, b, 90), b);
}

TEST(Matrix4x4, InvertsEveryNonSingularMatrix) {
    // The scales multiply to -0.006, small and negative, yet the matrix can be inverted. Undoing
    // the scale of 0.001 magnifies rounding, hence the wider tolerance of 0.01 for the way back.
    auto matrix = Matrix4x4::TRS({1, 2, 3}, Quaternion::Euler(10, 20, 30), {0.001f, 2, -3});
    EXPECT_TRUE(Near(matrix.MultiplyPoint({1000, 1, 1}), matrix.MultiplyPoint3x4({1000, 1, 1})));
    EXPECT_TRUE(Near(matrix.Inverse().MultiplyPoint3x4(matrix.MultiplyPoint3x4({5, 6, 7})), {5, 6, 7}, 0.01f));
    EXPECT_TRUE(Near(Matrix4x4::TRS({}, Quaternion::Euler(0, 90, 0), {2, 3, 4}).LossyScale(), {2, 3, 4}));

    // Here w depends on z, so the points come back only if both directions divide by w.
    Matrix4x4 projection{{{1, 0, 0, 0}, {0, 2, 0, 0}, {0, 0, -1, -2}, {0, 0, -1, 0}}};
    EXPECT_TRUE(Near(projection.Inverse().MultiplyPoint(projection.MultiplyPoint({1, 2, -5})), {1, 2, -5}));
    // A scale of 0 has no inverse; the outcome must be zero and not NaN.
    EXPECT_EQ(Matrix4x4::TRS({1, 2, 3}, {}, {1, 0, 1}).Inverse().MultiplyPoint({1, 1, 1}), Vector3::zero);
}

TEST(Matrix4x4, ProjectionsMapTheirCornersToTheUnitCube) {
    // At 90 degrees the half height equals the distance, and an aspect of 2 doubles it sideways:
    // (2, 1) at distance 1 and (20, 10) at distance 10. The view looks along -z.
    auto perspective = Matrix4x4::Perspective(90, 2, 1, 10);
    EXPECT_TRUE(Near(perspective.MultiplyPoint({-2, -1, -1}), {-1, -1, -1}));
    EXPECT_TRUE(Near(perspective.MultiplyPoint({20, 10, -10}), {1, 1, 1}));
    auto ortho = Matrix4x4::Ortho(1, 3, 2, 8, -1, 100);
    // A near distance of -1 lies behind the viewer, at z = 1.
    EXPECT_TRUE(Near(ortho.MultiplyPoint({1, 2, 1}), {-1, -1, -1}));
    EXPECT_TRUE(Near(ortho.MultiplyPoint({3, 8, -100}), {1, 1, 1}));
}

TEST(Color, ConvertsToPackedAndHsv) {
    // Channels are clamped and then rounded: 0.5 * 255 = 127.5 becomes 128.
    EXPECT_EQ(Color32(Color(1.5f, 0.5f, -1, 1)), (Color32{255, 128, 0, 255}));
    EXPECT_EQ((Color32{1, 2, 3, 4}).Packed(), 0x04030201u);
    EXPECT_EQ(Color32::FromPacked(0x04030201u), (Color32{1, 2, 3, 4}));
    // Greys and black have no hue, and black has no saturation either, so these would divide by
    // zero in a plain conversion.
    for (auto color : {Color(0.2f, 0.4f, 0.6f), Color(1, 0, 0.5f), Color(0.3f, 0.3f, 0.3f), Color::black, Color(0.9f, 0.8f, 0)}) {
        auto hsv = Color::RGBToHSV(color);
        EXPECT_TRUE(Color::Approximately(Color::HSVToRGB(hsv.x, hsv.y, hsv.z), color));
    }
    // A value of 2 is cut to 1 unless the last argument allows brighter colours.
    EXPECT_EQ(Color::HSVToRGB(0, 0, 2), Color::white);
    EXPECT_EQ(Color::HSVToRGB(0, 0, 2, true), Color(2, 2, 2));
}

TEST(Shapes, RaysHitOnlyPlanesAhead) {
    // The plane lies at y = 1, so a ray down from y = 5 meets it after 4. The ray to the right
    // runs parallel and never meets it.
    Plane floor(Vector3::up, {0, 1, 0});
    EXPECT_FLOAT_EQ(floor.Raycast({{0, 5, 0}, Vector3::down}).value(), 4);
    EXPECT_FALSE(floor.Raycast({{0, 5, 0}, Vector3::up}));
    EXPECT_FALSE(floor.Raycast({{0, 5, 0}, Vector3::right}));
    EXPECT_EQ(floor.ClosestPointOnPlane({3, 9, 4}), Vector3(3, 1, 4));
}

TEST(Shapes, BoundsEncapsulateAndIntersect) {
    Bounds box{{0, 0, 0}, {1, 1, 1}};
    EXPECT_TRUE(box.Contains({1, -1, 0}));
    EXPECT_FALSE(box.Contains({1.01f, 0, 0}));
    EXPECT_EQ(box.ClosestPoint({5, 0.5f, -9}), Vector3(1, 0.5f, -1));
    // Touching counts as intersecting: this box begins at x = 1, where the first one ends. At 2.1
    // a gap of 0.1 is left.
    EXPECT_TRUE(box.Intersects({{2, 0, 0}, {1, 1, 1}}));
    EXPECT_FALSE(box.Intersects({{2.1f, 0, 0}, {1, 1, 1}}));
    box.Encapsulate(Vector3(3, 0, 0));
    EXPECT_EQ(box, Bounds::FromMinMax({-1, -1, -1}, {3, 1, 1}));
}

TEST(Curves, AnimationCurveIsSmoothBetweenItsKeysAndConstantOutside) {
    // Keys are joined by cubic Hermite curves. At 1.5, a quarter of the way, 3t² - 2t³ = 0.15625
    // gives 11.5625. At 3.5 the slope of -20 into the last key adds 2.5 to the middle value of 10.
    const AnimationCurve curve{{{.time = 1, .value = 10}, {.time = 3, .value = 20}, {.time = 4, .value = 0, .inTangent = -20}}};
    const struct {
        float time;
        float value;
    } cases[] = {{0, 10}, {1, 10}, {1.5f, 11.5625f}, {2, 15}, {3, 20}, {3.5f, 12.5f}, {4, 0}, {9, 0}};
    for (auto& [time, value] : cases) EXPECT_NEAR(curve.Evaluate(time), value, 1e-4f) << time;
    EXPECT_EQ(AnimationCurve().Evaluate(1), 0);
}

TEST(Curves, GradientMixesColoursAndAlphaApart) {
    // The two lists have their own times: 0.4 is halfway between the colour keys at 0.2 and 0.6,
    // but 0.4 of the way for alpha. Outside its keys a colour stays constant.
    const Gradient gradient{.colorKeys = {{{1, 0, 0}, 0.2f}, {{0, 0, 1}, 0.6f}}, .alphaKeys = {{0, 0}, {1, 1}}};
    EXPECT_EQ(gradient.Evaluate(0), Color(1, 0, 0, 0));
    auto middle = gradient.Evaluate(0.4f);
    EXPECT_NEAR(middle.r, 0.5f, 1e-5f);
    EXPECT_NEAR(middle.b, 0.5f, 1e-5f);
    EXPECT_NEAR(middle.a, 0.4f, 1e-5f);
    EXPECT_EQ(gradient.Evaluate(1), Color(0, 0, 1));
    EXPECT_EQ(Gradient().Evaluate(0.5f), Color::white);
}
