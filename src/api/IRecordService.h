#pragma once
#include "api/IKeyedTable.h"
#include "base/Bytes.h"
#include "core/IIdentified.h"

namespace game {

/// Speaks for one record in the running game: it gives the record its identity, answers questions about it and keeps a state of its own.
class IRecordService : public IIdentified, public IKeyedTable {
public:
    /// Which variant of its thing the record is, counted from 0.
    virtual int Choice() const { return 0; }
    virtual Bytes ExportState() const = 0;
    /// `version` is that of the file it was saved in, 0 for a state from the running game.
    virtual void RestoreState(const Bytes& state, std::uint16_t version) = 0;
};

}
