/*
 * Keeps the species in two maps, by key and by design name, and bred designs in a cache filled on
 * demand. `Awake` moves the constructor's entries into the species maps, so lookups find nothing
 * before it has run. `FindByName` chooses its path by the separator: a name without one is a
 * species key, and a name with one is taken from the cache or parsed into its parents and handed
 * to the breeder.
 */
#include "genome/FishDesignRegistry.h"
#include "core/SceneInstance.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"
#include "genome/DesignCheck.h"

namespace game {

namespace {

Ref<FishDesign> Lookup(const Map<std::string, Ref<FishDesign>>& designs, std::string_view name) {
    auto found = designs.TryGetValue(name);
    return found ? *found : nullptr;
}

// The design's name has to serve as a parent's part of a bred name. A key with the separator could
// never be found, since `FindByName` would take it for a bred name.
std::optional<std::string> FindEntryFault(const FishDesignRegistry::Entry& entry) {
    if (!IsParentName(entry.design->name) || NameHasSeparator(entry.key)) return "Its name is too short or contains the separator.";
    return FindDesignFault(*entry.design);
}

/// Logs the histogram of the designs' first filter masks under the heading.
void LogBitCounts(std::string text, const std::vector<Ref<FishDesign>>& designs) {
    Map<std::int32_t, int> counts;
    // A design counts once for each of its bits, so the counts can add up to more than the number
    // of designs.
    for (const auto& design : designs)
        for (auto bit : FishDesignRegistry::BitsOf(design->firstFilterMask)) ++counts.GetOrAdd(bit);
    for (auto [bit, count] : counts) text += "Flag " + std::to_string(bit) + ": " + std::to_string(count) + "\n";
    engine::Debug::Log(text);
}

}

FishDesignRegistry::FishDesignRegistry(std::vector<Entry> entries, Breeder breeder)
    : entries_(std::move(entries)), breeder_(std::move(breeder)) {}

Ref<FishDesignRegistry> FishDesignRegistry::Instance() { return SceneInstance<FishDesignRegistry>::Find(); }
void FishDesignRegistry::ClearInstance() { SceneInstance<FishDesignRegistry>::Forget(); }

void FishDesignRegistry::Awake() {
    if (!SceneInstance<FishDesignRegistry>::Claim(*this)) return;
    GetGameObject().staysForNextScene = true;
    // The list is emptied before the loop, so when an entry throws, those after it are dropped.
    for (const auto& entry : std::exchange(entries_, {})) Register(entry);
}

void FishDesignRegistry::Register(const Entry& entry) {
    if (!entry.design) throw NullReferenceError("The species \"" + entry.key + "\" has no design.");
    // Repeats are checked before faults, so a faulty design with a repeated name throws instead of
    // being logged.
    if (byKey_.ContainsKey(entry.key) || byObjectName_.ContainsKey(entry.design->name))
        throw DuplicateKeyError("The species \"" + entry.key + "\" repeats a key or a name.");
    if (auto fault = FindEntryFault(entry)) {
        engine::Debug::LogError("The species \"" + entry.key + "\" is refused. " + *fault);
        return;
    }
    // Both maps are filled only after every check, so they hold the same designs. A refused entry
    // leaves its key and name free.
    byKey_.Add(entry.key, entry.design);
    byObjectName_.Add(entry.design->name, entry.design);
}

Ref<FishDesign> FishDesignRegistry::FindByName(std::string_view name) {
    if (!NameHasSeparator(name)) return Lookup(byKey_, name);
    if (auto cached = Lookup(bredCache_, name)) return cached;
    auto cross = ParseBredName(name);
    if (!cross || !breeder_) return {};
    auto child = breeder_(*cross);
    // A species crossed with itself is that species, which `RemoveBred` must never destroy.
    if (child && child != cross->first && child != cross->second) bredCache_.Add(std::string(name), child);
    return child;
}

Ref<FishDesign> FishDesignRegistry::FindByObjectName(std::string_view name) const { return Lookup(byObjectName_, name); }

std::optional<FishCross> FishDesignRegistry::ParseBredName(std::string_view name) const {
    auto pieces = SplitBredName(name);
    if (!pieces) return {};
    // Parents are looked up by design name, not by key, and only among the species; a bred design
    // can't be a parent here.
    FishCross cross{FindByObjectName(pieces->first), FindByObjectName(pieces->second), pieces->number};
    if (!cross.first || !cross.second) return {};
    return cross;
}

std::vector<Ref<FishDesign>> FishDesignRegistry::GetMatching(const DesignFilter& filter) const {
    std::vector<Ref<FishDesign>> matching;
    // A filter mask of 0 shares no bit with anything, so it matches no design; it doesn't mean
    // that the criterion is ignored. A mask of 5 matches a design that has 4.
    for (auto [key, design] : byKey_)
        if ((design->firstFilterMask & filter.firstMask) > 0 && (design->secondFilterMask & filter.secondMask) > 0 &&
            (design->suitedWaters & filter.suitedWaters) > 0)
            matching.push_back(design);
    return matching;
}

void FishDesignRegistry::RemoveBred(std::string_view name) {
    // Looks in the cache alone, so a species' key never destroys the species.
    Destroy(Lookup(bredCache_, name));
    bredCache_.Remove(name);
}

void FishDesignRegistry::Report() const {
    // A design suited to both waters appears in both lists and is counted twice in the totals.
    auto suitedTo = [this](std::int32_t water) {
        auto designs = byKey_.ValuesToArray();
        std::erase_if(designs, [water](const Ref<FishDesign>& design) { return (design->suitedWaters & water) == 0; });
        return designs;
    };
    auto salt = suitedTo(SuitedWaters::Salt);
    auto fresh = suitedTo(SuitedWaters::Fresh);
    LogBitCounts("Salt-water species\n", salt);
    LogBitCounts("Fresh-water species\n", fresh);
    engine::Debug::Log("Fresh-water / salt-water species: " + std::to_string(fresh.size()) + " / " + std::to_string(salt.size()));
}

std::vector<std::int32_t> FishDesignRegistry::BitsOf(std::int32_t mask) {
    constexpr int FlagCount = 22;
    std::vector<std::int32_t> bits;
    // A mask of 10 gives 2 and 8; bits from 1 << 22 upwards are left out.
    for (int i = 0; i < FlagCount; ++i)
        if (mask & (1 << i)) bits.push_back(1 << i);
    return bits;
}

}
