#include "ui/picking/FishRefusal.h"
#include "modules/fish/Fish.h"
#include "tank/ITank.h"
#include "tank/definition/TankData.h"
#include "text/messages/Message.h"

namespace game {

Text FishRefusalText(FishModule::AddResult result, const Fish& fish, const ITank& tank) {
    auto& context = tank.Context();
    if (result == FishModule::AddResult::Discouraged && !fish.GetData().Fits(fish.Size(), tank.Shape())) {
        constexpr Message<Text> tooLong{"Fish.TooLong"};
        if (auto vessel = fish.GetData().SmallestVesselFor(fish.Size()))
            return tooLong(vessel->SizeText(*tank.GetData().shape, context), context);
    }
    return TextOf(result, FishModule::AddTexts, context);
}

}
