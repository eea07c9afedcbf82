#pragma once
#include "modules/decorations/DecorationGroup.h"

namespace game {

/// The codes of a list of groups. Groups are neither bought nor sold; only decorations that are made from them are.
struct DecorationGroupModule {
    using Record = DecorationGroup;
    enum class AddCode : std::uint8_t { Ok, Full, Error };
    using RemoveCode = SetCodes::RemoveCode;
    using ReplaceCode = SetCodes::ReplaceCode;
    static constexpr AddCodes<AddCode> Add{AddCode::Ok, AddCode::Error, AddCode::Full};
    static constexpr auto Remove = SetCodes::Remove;
    static constexpr auto Replace = SetCodes::Replace;
};

/// The groups that the player has saved for later use.
class DecorationGroupSet final : public CheckedRecordList<DecorationGroupModule> {
public:
    using CheckedRecordList::CheckedRecordList;

    std::vector<DecorationGroupSnapshot> ToSnapshots() const;
    /// Replaces all groups by the saved ones, bypassing the rule. A group without a group's identity is reported and skipped.
    /// An exception leaves the set unchanged.
    void LoadSnapshots(const Ref<IGameState>& owner, std::span<const DecorationGroupSnapshot> snapshots);
};

}
