#pragma once
#include "api/IRecordService.h"
#include "api/kinds/FailureCode.h"
#include "api/kinds/RecordKind.h"
#include "modules/dives/DiveSiteCodes.h"
#include "modules/dives/DiveSiteOrigin.h"
#include "records/RecordCodes.h"
#include "records/RecordTexts.h"
#include "records/catalogue/CatalogueData.h"

namespace game {

template <class Data> class ModuleLink;

/// The saved values of a dive site.
struct DiveSiteValues {
    DiveSiteOrigin origin = DiveSiteOrigin::Created;
    bool operator==(const DiveSiteValues&) const = default;
};

struct DiveSiteData : CatalogueData {
    DiveSiteCode code = DiveSiteCode::River;
    DiveSiteValues InitialValues() const { return {}; }
};

using DiveSiteLink = ModuleLink<DiveSiteData>;

/// The service of a dive site. Its state holds whatever the content remembers of the site.
using IDiveSiteService = IRecordService;

/// The open waters that the player dives through. They belong to the game, not to a tank. Players see the names of all results.
struct DiveSiteModule {
    using Record = class DiveSite;
    using Data = DiveSiteData;
    using Values = DiveSiteValues;
    using Service = IDiveSiteService;

    static constexpr RecordKind Kind = RecordKind::DiveSite;
    static constexpr IdentityKind Identity = IdentityKind::DiveSite, Source = IdentityKind::DiveSiteModel;
    static constexpr FailureCode Failure = FailureCode::DiveSite;

    static void Fields(auto& stream, auto& site) { stream.Fields(site.name, site.identity, site.source, site.State(stream), site.origin); }

    // Returned by the set and its rule
    enum class AddCode : std::uint8_t { Ok, Full, Unsuitable, Error, Forbidden, Discouraged };
    enum class RemoveCode : std::uint8_t { Ok, NotFound, Error, Refused, Forbidden, AtMinimum };
    enum class ReplaceCode : std::uint8_t { Ok, NotFound, AlreadyPresent, Refused, Error };
    // Returned by buying and selling
    enum class AddResult : std::uint8_t { Done, NotAllowed, NoRoom, Unsuitable, Failed, Forbidden, Discouraged };
    enum class RemoveResult : std::uint8_t { Done, NotFound, Failed, Refused, Forbidden, AtMinimum };

    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Full};
    static constexpr RemoveCodes<RemoveCode> Remove{RemoveCode::Ok, RemoveCode::Error, RemoveCode::NotFound, RemoveCode::AtMinimum};
    static constexpr ReplaceCodes<ReplaceCode> Replace{ReplaceCode::Ok, ReplaceCode::Error, ReplaceCode::NotFound,
                                                       ReplaceCode::AlreadyPresent};
    static constexpr PaidCodes<AddResult> AddResults{AddResult::Done, AddResult::NotAllowed, AddResult::Failed};
    static constexpr SellCodes<RemoveResult> RemoveResults{RemoveResult::Done, RemoveResult::Failed, RemoveResult::NotFound};

    static constexpr AddResult ToResult(AddCode code) {
        using enum AddResult;
        return Translate({Done, NoRoom, Unsuitable, Failed, Forbidden, Discouraged, Failed}, code);
    }
    static constexpr RemoveResult ToResult(RemoveCode code) {
        using enum RemoveResult;
        return Translate({Done, NotFound, Failed, Refused, Forbidden, AtMinimum, Failed}, code);
    }
};

}
