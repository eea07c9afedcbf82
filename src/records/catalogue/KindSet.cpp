/*
 * Keeps the player's choice within one filter group and turns it into a rule for lists. Kinds
 * enter the choice through Add, which keeps it a subset of the allowed kinds without duplicates.
 * The bulk changes work silently on the list and notify at the end, and Describe builds its rule
 * from the kinds chosen at that moment.
 */
#include "records/catalogue/KindSet.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/KindKeys.h"

namespace game {

KindSet::KindSet(KindGroup group, std::vector<ItemKind> allowed, const std::vector<ItemKind>& chosen)
    : group_(group), allowed_(std::move(allowed)) {
    // Add drops kinds that are not allowed or repeated.
    for (auto kind : chosen) Add(kind, Notify::No);
}

std::string_view KindSet::TitleFor(KindGroup group) {
    switch (group) {
        case KindGroup::Hardscape: return KindKeys::HardscapeGroup;
        case KindGroup::Living: return KindKeys::LivingGroup;
        case KindGroup::OtherDecorations: return KindKeys::OtherDecorationsGroup;
        case KindGroup::Fish: return KindKeys::FishGroup;
        case KindGroup::OtherCreatures: return KindKeys::OtherCreaturesGroup;
        case KindGroup::WaterType:
        case KindGroup::PrimaryWaterType: return KindKeys::WaterTypeGroup;
        case KindGroup::Filtration: return KindKeys::FiltrationGroup;
        case KindGroup::Removes: return KindKeys::RemovesGroup;
        case KindGroup::FilterType: return KindKeys::FilterTypeGroup;
        case KindGroup::DeviceType: return KindKeys::DeviceTypeGroup;
        case KindGroup::Changes: return KindKeys::ChangesGroup;
        case KindGroup::WaterSource: return KindKeys::WaterSourceGroup;
        case KindGroup::Wellbeing: return KindKeys::WellbeingGroup;
        case KindGroup::Suitability: return KindKeys::SuitabilityGroup;
        case KindGroup::WallBackgroundType: return KindKeys::WallBackgroundTypeGroup;
    }
    return CommonKeys::Empty;
}

bool KindSet::IsPrimary(KindGroup group) {
    using enum KindGroup;
    return group == Removes || group == PrimaryWaterType || group == Wellbeing || group == Suitability;
}

bool KindSet::IsAllowed(ItemKind kind) const { return std::find(allowed_.begin(), allowed_.end(), kind) != allowed_.end(); }

bool KindSet::Add(ItemKind kind, Notify notify) {
    if (!IsAllowed(kind) || Contains(kind)) return false;
    kinds_.Add(kind, notify);
    return true;
}

void KindSet::SelectAll(Notify notify) {
    // The choice is a subset of the allowed kinds, so containing them all means that nothing would
    // change. This also covers a group that allows none.
    if (std::all_of(allowed_.begin(), allowed_.end(), [&](auto kind) { return Contains(kind); })) return;
    // Starting from empty puts the choice into display order: with A, B, C allowed and C chosen,
    // the result is A, B, C and not C, A, B. Both steps are silent, so listeners never see the
    // half-filled list.
    kinds_.Clear(Notify::No);
    for (auto kind : allowed_) Add(kind, Notify::No);
    if (notify == Notify::Yes) kinds_.RaiseChanged();
}

void KindSet::ClearAll(Notify notify) {
    if (!kinds_.IsEmpty()) kinds_.Clear(notify);
}

Ref<StatusRule> KindSet::Describe() const {
    // An empty choice gets its own rule, so the result doesn't depend on how Any treats an empty
    // list.
    if (kinds_.IsEmpty()) return KindLabel::Never();
    KindFilter::Rules labels;
    for (auto kind : kinds_) labels.push_back(New<KindLabel>(kind));
    return KindFilter::Any(std::move(labels));
}

}
