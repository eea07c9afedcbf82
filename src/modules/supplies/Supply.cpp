/*
 * Keeps a supply's value and its entries, and turns both into saved values and back. Loading and
 * adding follow different rules: the constructor takes over each saved entry whose item is known,
 * while AddEntry first asks CanAddEntry about room and allowed items.
 */
#include "modules/supplies/Supply.h"
#include "records/catalogue/UnknownEntry.h"
#include <sstream>

namespace game {

// The range comes from the catalogue entry, so a plain supply, with the range 0.1 to 0.1, turns a
// saved 0.5 into 0.1. Entries are added directly, without the checks for capacity and allowed
// items.
Supply::Supply(const Ref<IGameState>& owner, const Seed& seed)
    : DatedRecord(owner, seed), value_(GetData().Facts().valueRange.Clamp(seed.values.value)) {
    for (auto& stored : seed.values.entries) {
        if (auto entry = ReferenceAmount::FromStored(Context(), stored)) entries_.Add(entry);
        else ReportUnknownEntry(Context(), typeid(*this), stored.reference);
    }
}

SupplyValues Supply::GetValues() const {
    SupplyValues values{.value = GetValue(), .entries = {}, .created = StoredCreation()};
    for (auto& entry : Entries()) values.entries.push_back(entry->ToStored());
    return values;
}

// The entries are cleared only in the seed; the supply itself keeps its own.
Supply::Seed Supply::ToSeed() const {
    auto seed = LinkedRecord::ToSeed();
    seed.values.entries.clear();
    return seed;
}

std::vector<Ref<SupplyItemLink>> Supply::GetItemChoices() const { return Context().Resolve<ModuleLinks>().GetAll(GetData().allowedItems); }

// Room is checked first, so a full supply answers Full even for an item that isn't allowed. The
// comparison is >= because loading and SetEntries can exceed the capacity.
AttachCode Supply::CanAddEntry(const Entry& entry) const {
    if (Entries().Count() >= Capacity) return AttachCode::Full;
    return !entry || ListsEntry(GetData().allowedItems, entry->GetReference()->GetIdentity()) ? AttachCode::Done : AttachCode::NotAllowed;
}

AttachCode Supply::AddEntry(const Entry& entry) {
    auto code = CanAddEntry(entry);
    if (code == AttachCode::Done) entries_.Add(entry);
    return code;
}

std::string Supply::DebugText() const {
    std::ostringstream text;
    text << "Supply " << GetIdentity().GetKey() << ", value " << GetValue() << ", holds " << Entries().Count() << " of " << Capacity;
    for (auto& entry : Entries()) text << '\n' << entry->Describe();
    return text.str();
}

}
