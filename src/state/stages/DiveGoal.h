#pragma once
#include "base/Event.h"
#include "core/values/TypedValue.h"
#include <algorithm>
#include <vector>

namespace game {

class DataReader;
class DataWriter;

/// A fish as the diver has seen it.
struct ObservedFish {
    TypedValue species;
    float size = 0;
    int variant = 0;

    bool operator==(const ObservedFish&) const = default;

    void Write(DataWriter& writer) const;
    static ObservedFish Read(DataReader& reader, std::uint16_t);
};

/// Which of a dive site's things have been scanned.
struct ScanRecord {
    std::vector<int> scanned = {};   ///< their numbers, from 0, in the order in which the site places its things
    int total = 0;                   ///< 0 until the site has been built

    int Count() const { return int(scanned.size()); }
    bool operator==(const ScanRecord&) const = default;
};

/// What the diver has achieved in a stage. The scene reports it, and the stage and its panel follow it:
///
///     if (auto stage = DiveStage::At(site)) stage->Goal().ReportObserved(fish);
///     stage->Goal().Changes().Add(Bind<&Panel::Refresh>(this));
class DiveGoal {
public:
    /// Each species once, in the order in which they were found.
    const std::vector<ObservedFish>& Observed() const { return observed_; }
    bool HasObserved(const TypedValue& species) const {
        return std::ranges::find(observed_, species, &ObservedFish::species) != observed_.end();
    }
    const ScanRecord& Scans() const { return scans_; }
    /// Raised after each change.
    Event<>& Changes() { return changes_; }

    /// Returns false, and changes nothing, if the species has been observed before.
    bool ReportObserved(const ObservedFish& fish) {
        if (HasObserved(fish.species)) return false;
        observed_.push_back(fish);
        changes_.Raise();
        return true;
    }
    void ReportScans(ScanRecord scans) {
        if (scans == scans_) return;
        scans_ = std::move(scans);
        changes_.Raise();
    }
    /// Sets what was achieved in an earlier session, or nothing.
    void Restore(std::vector<ObservedFish> observed = {}, ScanRecord scans = {}) {
        observed_ = std::move(observed);
        scans_ = std::move(scans);
        changes_.Raise();
    }

private:
    std::vector<ObservedFish> observed_;
    ScanRecord scans_;
    Event<> changes_;
};

}
