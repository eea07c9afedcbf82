#pragma once
#include "modules/decorations/DecorationGroupData.h"
#include "modules/decorations/DecorationSet.h"

namespace game {

/// Decorations that are handled as one. A group belongs to its game, and stands wherever a model from the catalogue can.
class DecorationGroup final :
    public DecorationLink,
    public IBoundField,
    private IRecordListRule<DecorationModule>,
    private IRecordSetRule<DecorationModule> {
    using Item = Ref<Decoration>;

public:
    using DataSource = std::function<Ref<DecorationGroupData>(DecorationGroup&)>;

    /// Returns a new, empty group.
    static Ref<DecorationGroup> Create(const Ref<IGameState>& owner);
    /// Returns null if the saved identity is not that of a group. Members of unknown models are reported and skipped.
    /// The result is always a new object, so loading never changes a group that is in use.
    static Ref<DecorationGroup> Restore(const Ref<IGameState>& owner, const DecorationGroupSnapshot& saved);

    /// Calls `source` when the data is first needed. The game can find the group by its identity until it is destroyed.
    DecorationGroup(const Ref<IGameState>& owner, const TypedValue& identity, DataSource source);
    ~DecorationGroup() override;

    Ref<IGameState> Owner() const { return owner_.Lock(); }
    DecorationGroupData& GetData() const { return static_cast<DecorationGroupData&>(*GetOrCreate()); }
    DecorationSet& Records() { return records_; }
    const DecorationSet& Records() const { return records_; }
    /// Returns 1 for a group without groups inside.
    int Depth() const { return records_.GroupDepth() + 1; }
    /// Returns the sum of the members' prices.
    Amount TotalCost() const;

    RecordKind Kind() const override { return RecordKind::Decoration; }
    FieldBinding& Name() { return name_; }
    std::string GetDisplayName() const override { return name_.GetText()->GetString(); }

    /// Returns a group of the same name with duplicates of all members. It shares no identity with this one.
    Ref<DecorationGroup> MakeCopy() const;
    DecorationGroupSnapshot ToSnapshot() const;
    /// Adds the group and its members.
    void CollectIdentified(IdentifiedSet& found) override;

private:
    // The rule of the members refuses what could not be saved.
    int MaxCount(const Item&) override;
    DecorationModule::AddCode CanAdd(const Item& member) override;
    DecorationModule::ReplaceCode CanReplace(const Item& old, const Item& member) override;
    void OnAdded(const Item& member, const Ref<Shared>&) override { GetData().OnRecordAdded(member->GetService()); }
    void OnRemoved(const Item& member, int) override { GetData().OnRecordRemoved(member->GetService()); }
    void OnReplaced(const Item& old, const Item& member) override { GetData().OnRecordReplaced(old->GetService(), member->GetService()); }

    bool CanHold(const Decoration& member) const;
    /// Returns true if this group is that of the decoration, or lies inside it.
    bool IsPartOf(const Decoration& decoration) const;

    WeakRef<IGameState> owner_;
    FieldBinding name_;
    DecorationSet records_;
};

/// Returns the link to a model of the catalogue or to a group of this game, or null if the identity is unknown.
Ref<DecorationLink> FindDecorationLink(IGameState& game, const TypedValue& identity);

}
