/*
 * Lets a caller that holds only a fish's service check or remove the matching record. Both
 * operations first find the record by identity, then leave the decision to the tank's fish set.
 */
#include "tank/collections/FishByModel.h"
#include "api/IUiService.h"
#include "modules/fish/FishSet.h"
#include "tank/ITank.h"

namespace game {

using RemoveCode = FishModule::RemoveCode;

Ref<Fish> FindFishByModel(const ITank& tank, const IFishService& model) {
    for (auto& fish : tank.GetFish().Items())
        if (fish->GetIdentity() == model.GetIdentity()) return fish;
    return {};
}

RemoveCode CheckFishRemovalByModel(const ITank& tank, const IFishService& model) {
    auto fish = FindFishByModel(tank, model);
    return fish ? tank.GetFish().CanRemove(fish) : RemoveCode::NotFound;
}

RemoveCode RemoveFishByModel(ITank& tank, const IFishService& model) {
    auto fish = FindFishByModel(tank, model);
    if (!fish) return RemoveCode::NotFound;
    // The local Ref still holds the fish after its removal, so the listener can be given it.
    auto result = tank.GetFish().Remove(fish);
    if (result == RemoveCode::Ok)
        NotifyListener(tank.Context(), typeid(tank), [&] { tank.Context().Resolve<IUiService>().OnFishRemoved(tank, *fish); });
    return result;
}

}
