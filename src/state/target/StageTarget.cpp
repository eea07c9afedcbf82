/*
 * Turns a stage into a target by testing its dynamic type, and checks the tank or record for null
 * first, because the TargetRef factories throw for null.
 */
#include "state/target/StageTarget.h"
#include "modules/dives/DiveSite.h"
#include "state/stages/DiveStage.h"
#include "state/stages/TankStage.h"
#include "tank/ITank.h"

namespace game {

std::optional<TargetRef> TargetOf(Stage& stage) {
    if (auto tankStage = dynamic_cast<TankStage*>(&stage); tankStage && tankStage->GetTank())
        return TargetRef::ForTank(tankStage->GetTank());
    if (auto dive = dynamic_cast<DiveStage*>(&stage); dive && dive->GetRecord()) return TargetRef::ForDiveSite(dive->GetRecord());
    return {};
}

}
