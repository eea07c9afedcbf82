#include "text/measures/PumpFlow.h"
#include "text/measures/Unit.h"

namespace game {

float FlowFromStrength(bool showsFlow, float strength, float litres, float fillsPerHour, VolumeUnit unit) {
    return showsFlow ? float(Unit::Flow(unit).ToDisplay(strength * litres * fillsPerHour)) : strength;
}

float StrengthFromFlow(bool showsFlow, float flow, float litres, float fillsPerHour, VolumeUnit unit) {
    return showsFlow ? float(Unit::Flow(unit).FromDisplay(flow) / (litres * fillsPerHour)) : flow;
}

}
