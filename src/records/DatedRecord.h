#pragma once
#include "core/values/TimestampProvider.h"
#include "records/LinkedRecord.h"

namespace game {

/// A linked record that keeps the real time of its creation. M::Values has it as `std::int64_t created`, in its stored form.
template <class M> class DatedRecord : public LinkedRecord<M> {
public:
    /// A new record whose seed has no time takes the current one.
    DatedRecord(const Ref<IGameState>& owner, const RecordSeed<M>& seed) : LinkedRecord<M>(owner, seed), created_(seed.values.created) {
        if (created_ == 0 && !seed.identity.IsValid()) Touch();
    }

    Timestamp Created() const { return FromLocalDateTime(created_); }
    void SetCreated(Timestamp time) { created_ = ToLocalTime(time); }
    /// Sets the time of creation to the current time.
    void Touch() { created_ = ToLocalTime(this->Context().template Resolve<TimestampProvider>().Now()); }

protected:
    std::int64_t StoredCreation() const { return created_; }

private:
    std::int64_t created_;
};

}
