/*
 * Restores a water changer from its saved values, saves it again, and guards what is added to its
 * list of plans. Plans refer to recipes by identity in the saved form and by link in memory, so
 * loading has to look each one up.
 */
#include "modules/changers/WaterChanger.h"
#include "records/catalogue/UnknownEntry.h"
#include <sstream>

namespace game {

WaterChanger::WaterChanger(const Ref<IGameState>& owner, const Seed& seed, const VesselSize& tank)
    : DatedRecord(owner, seed), enabled(*this, seed.values.enabled), litres_(GetData().LitresRange(tank).Clamp(seed.values.litres)) {
    for (auto& saved : seed.values.plans) {
        if (auto recipe = Links().Find<WaterRecipeData>(saved.recipe)) plans_.Add(New<WaterChangerPlan>(recipe, saved));
        else ReportUnknownEntry(Context(), typeid(*this), saved.recipe);
    }
}

WaterChangerValues WaterChanger::GetValues() const {
    WaterChangerValues values{.litres = GetLitres(), .plans = {}, .created = StoredCreation(), .enabled = IsEnabled()};
    for (auto& plan : Items()) values.plans.push_back(plan->ToSnapshot());
    return values;
}

AttachCode WaterChanger::CanAddItem(const Plan& plan) const {
    if (Items().Count() >= Capacity) return AttachCode::Full;
    // The test for null comes first, so that a null plan is never dereferenced.
    return !plan || ListsEntry(GetData().recipes, plan->GetRecipe()->GetIdentity()) ? AttachCode::Done : AttachCode::NotAllowed;
}

AttachCode WaterChanger::AddItem(const Plan& plan) {
    auto code = CanAddItem(plan);
    if (code == AttachCode::Done) plans_.Add(plan);
    return code;
}

DetachCode WaterChanger::ReplaceItem(const Plan& old, const Ref<WaterRecipeLink>& recipe) {
    // The new plan starts over with a tenth of the reference amount, a week's period and no
    // progress. `old` is read before the search, so it must not be null.
    return plans_.Replace(old, New<WaterChangerPlan>(recipe, old->ReferenceAmount())) ? DetachCode::Done : DetachCode::NotFound;
}

std::string WaterChanger::ToString() const {
    std::ostringstream text;
    text << "Water changer " << GetIdentity().GetKey() << ", " << GetLitres() << " litres, holds " << Items().Count() << " of " << Capacity;
    for (auto& plan : Items()) text << '\n' << plan->ToString();
    return text.str();
}

}
