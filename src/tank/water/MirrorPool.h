#pragma once
#include "water/WaterBody.h"

namespace game {

/// The records of one collection as the water sees them. A mirror holds a record and what was last read from it.
/// The sums are recomputed from the mirrors, so they don't depend on what was added and removed before.
template <class Mirror> class MirrorPool : public IWaterBodySource {
public:
    /// The record counts from the next Refresh on.
    template <class Record, class... A> void Add(Record& record, const A&... arguments) {
        mirrors_.push_back(std::make_unique<Mirror>(record, arguments...));
    }
    template <class Record> void Remove(const Record& record) {
        std::erase_if(mirrors_, [&](auto& mirror) { return &mirror->GetRecord() == &record; });
    }
    void Clear() { mirrors_.clear(); }

    /// Reads all records again, and writes their sums to the water's inputs.
    void Refresh(WaterBody& water) final {
        for (auto& mirror : mirrors_) mirror->Sync(water);
        Apply(water);
    }
    /// Only living things change while time passes.
    void Step(WaterBody&, std::uint32_t) override {}

protected:
    ~MirrorPool() = default;
    virtual void Apply(WaterBody& water) const = 0;

    std::vector<std::unique_ptr<Mirror>> mirrors_;   ///< in the order they were added
};

}
