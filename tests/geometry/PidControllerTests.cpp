#include "CurveFixture.h"
#include "base/Errors.h"
#include "geometry/QuaternionPid.h"

namespace game {
namespace {
using engine::Quaternion;

TEST(PidController, SumsItsTermsWithinItsLimits) {
    PidController controller(2, 1, 0.5f);
    EXPECT_FLOAT_EQ(controller.Update(1, 0.5f, 0.1f), 4.6f);
    EXPECT_EQ(controller.Update(1, 0.5f, 0), 0);
    EXPECT_EQ(controller.Update(5000, 0, 1), 1000);
    EXPECT_EQ(controller.Update(-100, 0, 1), 700);
    controller.SetIntegralGain(10);
    EXPECT_EQ(controller.Update(-50, 0, 1), 400);
}

TEST(PidController, RefusesNegativeGains) {
    EXPECT_THROW(PidController(1, -1, 1), ArgumentRangeError);
    QuaternionPid controller(1, 2, 3);
    EXPECT_THROW(controller.SetDerivativeGain(-1), ArgumentRangeError);
    EXPECT_EQ(controller.GetDerivativeGain(), 3);
}

TEST(QuaternionPid, TurnsTheShortWayAndOpposesSpin) {
    auto quarter = Quaternion::AngleAxis(90, Vector3::up);
    QuaternionPid spring(1, 0, 0);
    for (const auto& target : {quarter, QuaternionPid::Scale(quarter, -1)})
        EXPECT_THAT(spring.ComputeTorque(Quaternion::identity, target, Vector3::zero, 1), CloseTo(Vector3(0, 1.41421f, 0)));
    QuaternionPid damper(0, 0, 1);
    EXPECT_THAT(damper.ComputeTorque(quarter, quarter, Vector3::up, 1), CloseTo(Vector3(0, -2, 0)));
    EXPECT_EQ(damper.ComputeTorque(Quaternion::identity, quarter, Vector3::up, 0), Vector3::zero);
}

}
}
