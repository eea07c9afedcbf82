#pragma once
#include "records/LinkedRecord.h"
#include "records/containers/KeyedRecordSlot.h"
#include "records/containers/SlotCodes.h"

namespace game {

/// A ground coating has no values of its own: where it lies is part of the ground's state.
struct GroundCoatingValues {
    bool operator==(const GroundCoatingValues&) const = default;
};

struct GroundCoatingData : CatalogueData {
    GroundCoatingValues InitialValues() const { return {}; }
};

/// Textures that the player paints over a ground, one on each.
struct GroundCoatingModule : SlotCodes {
    using Record = class GroundCoating;
    using Data = GroundCoatingData;
    using Values = GroundCoatingValues;
    using Service = IRecordService;
    static constexpr RecordKind Kind = RecordKind::GroundCoating;
    static constexpr IdentityKind Identity = IdentityKind::GroundCoating, Source = IdentityKind::GroundCoatingTexture;
    static constexpr FailureCode Failure = FailureCode::GroundCoating;

    static void Fields(auto& stream, auto& coating) {
        stream.Fields(coating.name, coating.identity, coating.source, coating.State(stream));
    }
};

class GroundCoating final : public LinkedRecord<GroundCoatingModule> {
public:
    using LinkedRecord::LinkedRecord;
    GroundCoatingValues GetValues() const { return {}; }
};

using GroundCoatingSnapshot = RecordSnapshot<GroundCoatingModule>;
using GroundCoatingSlot = KeyedRecordSlot<GroundCoatingModule>;

}
