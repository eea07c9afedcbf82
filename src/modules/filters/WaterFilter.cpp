/*
 * Keeps one filter's slots of media, its settings and its wear, and derives the flow, the skimming
 * effect and a status from them. The constructor sets up the media before there is a tank;
 * AttachToTank then supplies the tank and the times that are still unset. Free slots hold a medium
 * of kind Empty, not null. Wear is worked out on demand from servicedAt_, and asking for it can
 * move that time, so AgeFactor, Condition and Status aren't plain reads.
 */
#include "modules/filters/WaterFilter.h"
#include "base/EnumName.h"
#include "base/Numbers.h"
#include "modules/RangedValues.h"
#include <sstream>

namespace game {

namespace {
// Media that can't be restored are left out, so those after them move up: if the second of three
// is lost, the third lands in slot two, and SetEntries fills the last slot.
std::vector<WaterFilter::Medium> RestoreMedia(ServiceContainer& context, const std::vector<FilterMediumSnapshot>& snapshots) {
    std::vector<WaterFilter::Medium> media;
    for (auto& saved : snapshots)
        if (auto medium = FilterMedium::Restore(context, saved)) media.push_back(std::move(medium));
    return media;
}

DetachCode DoneOrNotFound(bool isDone) { return isDone ? DetachCode::Done : DetachCode::NotFound; }
}

WaterFilter::WaterFilter(const Ref<IGameState>& owner, const Seed& seed)
    : DatedRecord(owner, seed),
      facts_(FactsOf(GetData().kind)),
      sizeClass_(seed.values.sizeClass),
      placedAt_(seed.values.placedAt),
      servicedAt_(seed.values.servicedAt),
      enabled(*this, seed.values.enabled),
      level(*this, Clamp01(seed.values.level)),
      subLevels(*this, FitToRanges(facts_.SubLevelRanges(), seed.values.subLevels, facts_.DefaultSubLevels(sizeClass_))) {
    const bool isSaved = seed.identity.IsValid();
    if (!isSaved) Touch();   // unlike other devices, a copy doesn't keep the original's time of creation
    // Needed for a saved filter too: GetValues doesn't store the extras, so they are made anew
    // here.
    RefreshEntries();
    // A saved filter takes its stored entries even if it has none, so a sponge filter saved
    // without media doesn't come back with its initial CoarseSponge.
    if (isSaved || !seed.values.entries.empty()) SetEntries(RestoreMedia(Context(), seed.values.entries));
}

WaterFilterValues WaterFilter::GetValues() const {
    WaterFilterValues values{.sizeClass = sizeClass_,
                             .level = level.Get(),
                             .subLevels = subLevels.Values().ToArray(),
                             .enabled = enabled.Get(),
                             .created = StoredCreation(),
                             .placedAt = placedAt_,
                             .servicedAt = servicedAt_};
    for (auto& entry : Entries()) values.entries.push_back(entry->ToSnapshot());
    return values;
}

void WaterFilter::CollectIdentified(IdentifiedSet& found) {
    LinkedRecord::CollectIdentified(found);
    for (auto& entry : Entries()) entry->GetLink()->CollectIdentified(found);
}

StatusValue<float> WaterFilter::CheckSubLevel(float value, int index) const { return CheckRangeAt(facts_.SubLevelRanges(), index, value); }

void WaterFilter::AttachToTank(IHostTank& tank) {
    tank_ = &tank;
    if (servicedAt_ == UnsetTime) servicedAt_ = tank.Now();
    if (placedAt_ == UnsetTime) placedAt_ = tank.Now();
    for (auto& entry : Entries()) entry->Attach(this);
    for (auto& extra : Extras()) extra->Attach(this);
}

float WaterFilter::SkimmerEfficiency() const {
    // Other filters have no sub-level, so this must come before the read of index 0. The two
    // factors multiply: 0.5 for air and 0.8 for water give 0.4, and either at 0 stops the
    // skimming.
    if (!facts_.drawsAir) return 0;
    return facts_.AirPump(sizeClass_).Efficiency(subLevels.Values()[0]) * facts_.WaterPump(sizeClass_).Efficiency(level.Get());
}

std::string WaterFilter::Describe(const IHostTank& tank) {
    std::ostringstream text;
    text << "Filter " << GetIdentity().GetKey() << ": " << EnumName(sizeClass_) << ", level " << level.Get() << ", " << facts_.slotCount
         << " slots, output " << Output(tank.Shape()) << ", " << Entries().Count() << " entries";
    for (auto& entry : Entries()) text << "\n  " << entry->Describe(tank.Shape(), tank.Now());
    return text.str();
}

int WaterFilter::CountUsedEntries() const {
    return int(std::count_if(Entries().begin(), Entries().end(), [](auto& entry) { return !entry->IsEmpty(); }));
}

std::vector<Ref<FilterMediumLink>> WaterFilter::FittingMedia() const { return Context().Resolve<ModuleLinks>().GetAll(GetData().media); }

WaterFilter::Medium WaterFilter::CreateMedium(FilterMediumKind kind, float amount) const {
    for (auto& data : GetData().media)
        if (data->kind == kind) return New<FilterMedium>(Context().Resolve<ModuleLinks>().Get(data), amount);
    return {};
}

WaterFilter::Medium WaterFilter::FirstEmptySlot() const {
    for (auto& entry : Entries())
        if (entry->IsEmpty()) return entry;
    return {};
}

void WaterFilter::SetEntries(std::vector<Medium> entries) {
    // One medium for a filter of three slots gets two empty ones behind it. If the model lists no
    // Empty medium, the list stays short.
    for (auto slot = int(entries.size()); slot < facts_.slotCount; ++slot)
        if (auto empty = CreateEmptySlot()) entries.push_back(std::move(empty));
    entries_.SetAll(entries);
}

void WaterFilter::RefreshEntries() {
    auto initial = [&](FilterMediumKind kind, float amount) {
        auto medium = kind == FilterMediumKind::Empty ? Medium() : CreateMedium(kind, amount);
        return medium ? std::vector{medium} : std::vector<Medium>();
    };
    // The extras come first, so that listeners of the entries find both.
    SetExtras(initial(facts_.initialExtra, facts_.capacity[sizeClass_]));
    // An entry gets its slot's share, while the extra gets the whole capacity. An initial kind of
    // Empty gives an empty list, which SetEntries fills up.
    SetEntries(initial(facts_.initialEntry, facts_.CapacityPerSlot(sizeClass_)));
}

AttachCode WaterFilter::CanAddEntry(const Medium& entry) const {
    if (!entry) return AttachCode::Done;
    if (!FirstEmptySlot()) return AttachCode::Full;
    return ListsEntry(GetData().media, entry->GetLink()->GetIdentity()) ? AttachCode::Done : AttachCode::NotAllowed;
}

AttachCode WaterFilter::AddEntry(const Medium& entry) {
    // CanAddEntry answers Done for null, so null must be stopped here before it reaches a slot.
    if (!entry) throw NullReferenceError("There is no medium to add.");
    const auto result = CanAddEntry(entry);
    if (result == AttachCode::Done) entries_.Replace(FirstEmptySlot(), entry);
    return result;
}

DetachCode WaterFilter::ReplaceEntry(const Medium& entry, const Ref<FilterMediumLink>& link) {
    // The amount is read before the entry is looked up, so the entry must not be null.
    return DoneOrNotFound(entries_.Replace(entry, New<FilterMedium>(link, entry->Amount())));
}

DetachCode WaterFilter::ResetEntry(const Medium& entry) {
    auto empty = CreateEmptySlot();
    // Without an Empty medium to put in, the slot itself goes, and the filter has one entry less.
    return DoneOrNotFound(empty ? entries_.Replace(entry, empty) : entries_.Remove(entry));
}

DetachCode WaterFilter::SwapEntries(const Medium& a, const Medium& b) { return DoneOrNotFound(entries_.Swap(a, b)); }

AttachCode WaterFilter::CareFor(const Medium& entry, void (FilterMedium::*care)()) {
    if (!Entries().Contains(entry)) return AttachCode::NotFound;
    ((*entry).*care)();
    // Care alters a medium and not the list that holds it, so the change has to be announced by
    // hand.
    Entries().RaiseChanged();
    return AttachCode::Done;
}

void WaterFilter::MarkServiced() {
    if (auto tank = Tank()) servicedAt_ = tank->Now();
}

void WaterFilter::AddServiceTime(std::int32_t seconds) {
    // Moving the service forward by the time spent switched off leaves the age as it was: with a
    // service at 1000 and 600 seconds off, ageing counts from 1600. An unset time must stay unset,
    // or AttachToTank would take it for a real one.
    if (servicedAt_ != UnsetTime) servicedAt_ += seconds;
    auto first = std::find_if(Entries().begin(), Entries().end(), [](auto& entry) { return !entry->IsEmpty(); });
    if (first != Entries().end()) (*first)->ShiftTime(seconds);
}

void WaterFilter::ResetTimes() { servicedAt_ = placedAt_ = UnsetTime; }

void WaterFilter::ResetEntryTimes() {
    for (auto& entry : Entries()) entry->ResetTimes();
}

std::int64_t WaterFilter::DaysSinceService(const BigInteger& now) {
    auto tank = Tank();
    // While the tank holds its devices fresh, each query moves the service time up to the present,
    // so that ageing later starts from there.
    if (!tank || !tank->HoldsFresh()) return ElapsedDays(now, servicedAt_);
    MarkServiced();
    return 0;
}

double WaterFilter::AgeFactor(const BigInteger& now) { return facts_.ageing.Quadratic(DaysSinceService(now)); }

ServiceCondition WaterFilter::Condition(const BigInteger& now) {
    return ServiceCondition(Tank() ? facts_.ageing.Linear(DaysSinceService(now)) : 1);
}

WaterFilterStatus WaterFilter::Status(const BigInteger& now) {
    if (!Tank()) servicedAt_ = now;
    WaterFilterStatus status{.service = Condition(now)};
    for (auto& entry : Entries()) {
        // Empty slots are left out, so positions in status.entries aren't slot numbers.
        if (entry->IsEmpty()) continue;
        const auto condition = entry->Condition(now);
        status.entries.push_back(condition);
        if (IsGood(condition.grade)) ++status.goodCount;
        if (IsBad(condition.grade)) ++status.badCount;
    }
    status.needsAttention = IsBad(status.service.grade) || status.badCount > 0;
    return status;
}

}
