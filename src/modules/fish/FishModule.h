/*
 * Supplies the types, codes, texts and stored fields by which the generic record templates handle
 * fish. It has only static members and types, so it is used as a template argument, as in
 * RecordSnapshot, and needs no instance.
 */
#pragma once
#include "api/kinds/FailureCode.h"
#include "api/kinds/RecordKind.h"
#include "modules/fish/FishData.h"
#include "modules/fish/IFishService.h"
#include "records/RecordSnapshot.h"
#include "records/containers/SetCodes.h"
#include "text/keys/FishKeys.h"

namespace game {

/// The fish of a tank, and its other swimming and walking creatures.
struct FishModule : SetCodes {
    using Record = class Fish;
    using Data = FishData;
    using Values = FishValues;
    using Service = IFishService;

    static constexpr RecordKind Kind = RecordKind::Fish;
    static constexpr IdentityKind Identity = IdentityKind::Fish, Source = IdentityKind::Species;
    static constexpr FailureCode Failure = FailureCode::Fish;

    // Pairs results of adding with wording for fish; Discouraged uses the key called Refused.
    static constexpr std::array AddTexts{ResultText<AddResult>{AddResult::NoRoom, FishKeys::NoRoom},
                                         ResultText<AddResult>{AddResult::Unsuitable, FishKeys::Unsuitable},
                                         ResultText<AddResult>{AddResult::Discouraged, FishKeys::Refused}};

    using SetCodes::ToResult;
    // Handles the one code that needs its own result and leaves the rest to SetCodes. Without the
    // using-declaration above, this overload would hide those of the base.
    static constexpr AddResult ToResult(AddCode code) {
        return code == AddCode::Discouraged ? AddResult::Discouraged : SetCodes::ToResult(code);
    }

    static void Fields(auto& stream, auto& fish) {
        // The order of the arguments is the order in which the stream gets the fields, so moving
        // one changes the layout.
        stream.Fields(fish.name, fish.identity, fish.source, fish.State(stream), Finite(fish.size), fish.state, fish.stage);
        stream.Fields(OnlyIn<BigInteger>{{0, 0}}, MissingIn{{0, 9}, Finite(fish.stress)}, MissingIn{{0, 11}, fish.tag});
    }
};

using FishSnapshot = RecordSnapshot<FishModule>;

}
