#pragma once
#include "api/IKeyedTable.h"
#include "base/Bytes.h"
#include "core/values/IIdentified.h"

namespace game {

/// The content's counterpart of one record: it provides the record's identity, tests it against filters and keeps its own state.
class IRecordService : public IIdentified, public IKeyedTable {
public:
    /// The variant of the record's catalogue entry, counted from 0.
    virtual int Choice() const { return 0; }
    /// Does nothing if the service has no variants.
    virtual void SetChoice(int /*choice*/) {}
    virtual Bytes ExportState() const = 0;
    /// `version` is that of the file it was saved in, 0 for a state from the running game.
    virtual void RestoreState(const Bytes& state, std::uint16_t version) = 0;
};

}
