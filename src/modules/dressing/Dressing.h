#pragma once
#include "modules/dressing/DressingData.h"
#include "modules/dressing/IDressingState.h"
#include "records/LinkedRecord.h"
#include "records/containers/KeyedRecordSlot.h"
#include "records/containers/SlotCodes.h"

namespace game {

/// What is strewn over the ground of a tank, one kind in each.
struct DressingModule : SlotCodes {
    using Record = class Dressing;
    using Data = DressingData;
    using Values = DressingValues;
    using Service = IDressingState;
    static constexpr RecordKind Kind = RecordKind::Dressing;
    static constexpr IdentityKind Identity = IdentityKind::Dressing, Source = IdentityKind::DressingShape;
    static constexpr FailureCode Failure = FailureCode::Dressing;

    static void Fields(auto& stream, auto& dressing) {
        stream.Fields(dressing.name, dressing.identity, dressing.source, dressing.State(stream));
    }
};

class Dressing final : public LinkedRecord<DressingModule> {
public:
    using LinkedRecord::LinkedRecord;
    DressingValues GetValues() const { return {}; }
    /// Buys another catalogue entry for this record, which keeps its identity, its name and its service. Money moves only on success.
    RecordChangeCode ChangeLink(const Ref<Link>& link);
};

using DressingSnapshot = RecordSnapshot<DressingModule>;

class DressingSlot final : public KeyedRecordSlot<DressingModule> {
public:
    using KeyedRecordSlot::KeyedRecordSlot;
    /// Unlike ReplaceWith, keeps the record and does not ask the rule.
    RecordChangeCode ChangeLink(const Ref<Dressing::Link>& link);
};

}
