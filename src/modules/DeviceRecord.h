#pragma once
#include "core/values/TimestampProvider.h"
#include "records/LinkedRecord.h"

namespace game {

/// A device, which knows the real time at which it was created. M::Values has that time in `created`, in its stored form;
/// with 0 a new record takes the current time.
template <class M> class DeviceRecord : public LinkedRecord<M> {
public:
    DeviceRecord(const Ref<IGameState>& owner, const RecordSeed<M>& seed) : LinkedRecord<M>(owner, seed), created_(seed.values.created) {
        if (created_ == 0 && !seed.identity.IsValid()) TouchCreated();
    }

    Timestamp Created() const { return FromLocalDateTime(created_); }
    void SetCreated(Timestamp time) { created_ = ToLocalTime(time); }
    /// Sets the time of creation to the current time.
    void TouchCreated() { SetCreated(this->Context().template Resolve<TimestampProvider>().Now()); }

protected:
    std::int64_t StoredCreated() const { return created_; }

private:
    std::int64_t created_;
};

}
