/*
 * Creates, restores and copies groups of decorations, and decides what a group may hold. A group
 * is built with a source function, which asks the content for its data later; until then only the
 * identity, the name and the members exist. The constructor enters the group in its game's index
 * and the destructor takes it out. Additions and replacements both go through CanHold, which keeps
 * groups from containing themselves.
 */
#include "modules/decorations/DecorationGroup.h"
#include "api/IReadSettings.h"
#include "modules/decorations/DecorationGroupLinks.h"
#include "modules/decorations/IDecorationGroupContent.h"

namespace game {

static IDecorationGroupContent& ContentOf(const DecorationGroup& group) { return group.Context().Resolve<IDecorationGroupContent>(); }

static Ref<DecorationGroup> NewGroup(const Ref<IGameState>& owner, DecorationGroup::DataSource source) {
    return New<DecorationGroup>(owner, owner->NewIdentity(IdentityKind::DecorationGroup), std::move(source));
}

Ref<DecorationGroup> DecorationGroup::Create(const Ref<IGameState>& owner) {
    return NewGroup(owner, [](DecorationGroup& group) { return ContentOf(group).CreateData(group); });
}

Ref<DecorationGroup> DecorationGroup::Restore(const Ref<IGameState>& owner, const DecorationGroupSnapshot& saved) {
    if (saved.identity.GetKind() != IdentityKind::DecorationGroup) return {};
    // A second restore of the same snapshot makes another object with the same identity, and the
    // index then holds both.
    auto restored = New<DecorationGroup>(owner, saved.identity, [](DecorationGroup& group) { return ContentOf(group).RestoreData(group); });
    restored->name_.SetText(TextFactory::FromPlainString(saved.name));
    restored->records_.LoadSnapshots(owner, saved.records);
    return restored;
}

DecorationGroup::DecorationGroup(const Ref<IGameState>& owner, const TypedValue& identity, DataSource source)
    : DecorationLink(owner->Context(), identity, [this, source = std::move(source)] { return source(*this); }),
      owner_(owner),
      name_(Context(), *this),
      records_(Context(), *this, *this) {
    // Comes last, so the index gets a group whose name and records already exist.
    owner->GetDecorationGroups().Add(*this);
}

DecorationGroup::~DecorationGroup() {
    // The group holds its game weakly, so the game may be gone first, and its index with it.
    if (auto owner = Owner()) owner->GetDecorationGroups().ForgetDestroyed(GetIdentity());
}

Amount DecorationGroup::TotalCost() const {
    AmountSlots prices(Amount::Zero);
    for (auto& member : records_.Items()) prices.Add(member->Price());
    // Rounding up is applied to the sum, not to the single prices.
    return prices.Total(AmountKind::Ten, RoundingMode::Up);
}

Ref<DecorationGroup> DecorationGroup::MakeCopy() const {
    Ref<DecorationGroupData> original = &GetData();
    // The function holds a reference to the original's data, because it may run after the original
    // group has been destroyed.
    auto copy = NewGroup(Owner(), [original](DecorationGroup& group) { return original->DataForCopy(group); });
    copy->name_.SetText(name_.GetText());
    copy->records_.CopyFrom(records_);
    return copy;
}

DecorationGroupSnapshot DecorationGroup::ToSnapshot() const { return {GetDisplayName(), GetIdentity(), records_.ToSnapshots()}; }

void DecorationGroup::CollectIdentified(IdentifiedSet& found) {
    // Members are visited only if Add accepts the group.
    if (found.Add(this)) records_.ForEach(&Decoration::CollectIdentified, found);
}

int DecorationGroup::MaxCount(const Item&) { return Context().Resolve<IReadSettings>().MaxDecorations(); }

DecorationModule::AddCode DecorationGroup::CanAdd(const Item& member) {
    return CanHold(*member) ? DecorationModule::AddCode::Ok : DecorationModule::AddCode::Unsuitable;
}

DecorationModule::ReplaceCode DecorationGroup::CanReplace(const Item&, const Item& member) {
    return CanHold(*member) ? DecorationModule::ReplaceCode::Ok : DecorationModule::ReplaceCode::Refused;
}

bool DecorationGroup::CanHold(const Decoration& member) const {
    auto inner = member.Group();
    // A plain model always fits. An inner group of depth 15 is accepted and makes this one 16
    // deep, while one of depth 16 is refused.
    return !inner || (inner->Depth() < MaxGroupDepth && !IsPartOf(member));
}

bool DecorationGroup::IsPartOf(const Decoration& decoration) const {
    auto group = decoration.Group();
    if (!group) return false;
    auto& members = group->records_.Items();
    // Searches the nested groups recursively. If A holds B, adding A to B asks whether B is part
    // of A; the search finds B among A's members, so the addition is refused.
    return group.Get() == this || std::any_of(members.begin(), members.end(), [&](auto& member) { return IsPartOf(*member); });
}

Ref<DecorationLink> FindDecorationLink(IGameState& game, const TypedValue& identity) {
    if (identity.GetKind() == DecorationModule::Source) return game.Context().Resolve<ModuleLinks>().Find<DecorationData>(identity);
    return game.GetDecorationGroups().Find(identity);
}

}
