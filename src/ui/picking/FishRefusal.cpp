/*
 * Words the reason why a tank refuses a fish, and works out the needed tank size where the fish is
 * too long.
 */
#include "ui/picking/FishRefusal.h"
#include "modules/fish/Fish.h"
#include "tank/ITank.h"
#include "tank/definition/TankData.h"
#include "text/messages/Message.h"

namespace game {

/// Returns the tank's shape, enlarged where the fish needs more room.
static VesselShape Enlarged(const VesselShape& shape, const VesselShape& needed) {
    constexpr float halfInch = 1.3f;   // the text shows whole inches, and none may be too few
    // A side that is long enough stays; a short one gets the needed length plus the margin. With
    // 100 needed, 120 stays 120 and 60 becomes 101.3.
    auto side = [](float present, float least) { return present >= least ? present : least + halfInch; };
    return VesselShape::Box(side(shape.Width(), needed.Width()), side(shape.Depth(), needed.Depth()),
                            side(shape.Height(), needed.Height()));
}

Text FishRefusalText(FishModule::AddResult result, const Fish& fish, const ITank& tank) {
    auto& context = tank.Context();
    // Discouraged alone doesn't prove that the fish is too long, so the fit is tested too. If no
    // vessel is found for its size, the general text below is used.
    if (result == FishModule::AddResult::Discouraged && !fish.GetData().Fits(fish.Size(), tank.Shape())) {
        constexpr Message<Text> tooLong{"Fish.TooLong"};
        if (auto vessel = fish.GetData().SmallestVesselFor(fish.Size()))
            return tooLong(Enlarged(tank.Shape(), *vessel).SizeText(*tank.GetData().shape, context), context);
    }
    return TextOf(result, FishModule::AddTexts, context);
}

}
