#pragma once
#include "modules/fish/SpeciesLink.h"
#include "records/RecordTexts.h"
#include "records/containers/CheckedRecordList.h"
#include "records/containers/SetCodes.h"
#include "text/keys/BreedingKeys.h"

namespace game {

/// The codes of a collection of species.
struct SpeciesCodes {
    using Record = SpeciesLink;
    enum class AddCode : std::uint8_t { Ok, Full, Error, AlreadyPresent };
    using RemoveCode = SetCodes::RemoveCode;
    using ReplaceCode = SetCodes::ReplaceCode;

    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Full};
    static constexpr auto Remove = SetCodes::Remove;
    static constexpr auto Replace = SetCodes::Replace;
    static constexpr std::array AddTexts{ResultText<AddCode>{AddCode::Full, BreedingKeys::NoRoom}};

    /// Returns whether the species is in the collection afterwards.
    static constexpr bool IsSuccess(AddCode code) { return code == AddCode::Ok || code == AddCode::AlreadyPresent; }
};

/// How the screens mark a species that is not yet in the collection. The numbers are fixed.
enum class SpeciesMark : std::uint8_t { Collectable = 3, NotCollectable };
inline SpeciesMark SpeciesMarkOf(const FishData& species) {
    return species.IsBred() ? SpeciesMark::Collectable : SpeciesMark::NotCollectable;
}

/// The species that a player collects, each once. It is saved as the texts of their identities.
class SpeciesSet : public CheckedRecordList<SpeciesCodes> {
public:
    using CheckedRecordList::CheckedRecordList;

    /// Returns false for null.
    bool ContainsIdentity(const Item& species) const;
    /// `CanAdd` and `Add` refuse a species that is already collected before they ask the rule.
    AddCode CanAdd(const Item& species) const;
    AddCode Add(const Item& species, const Ref<Shared>& context = {});

    std::vector<std::string> ToTexts() const;
    /// Replaces all species by the saved ones, bypassing the rule. Unknown species are reported and skipped.
    /// An exception leaves the set unchanged.
    void LoadTexts(IGameState& game, std::span<const std::string> texts);
};

}
