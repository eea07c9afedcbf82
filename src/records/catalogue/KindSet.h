#pragma once
#include "api/kinds/KindGroup.h"
#include "base/ObservableList.h"
#include "records/catalogue/StatusRule.h"

namespace game {

/// One group of a list's filter: the kinds that it offers, and those that the player chose.
class KindSet final : public virtual Shared {
public:
    /// `allowed` is in display order. Chosen kinds that are not allowed are ignored.
    KindSet(KindGroup group, std::vector<ItemKind> allowed, const std::vector<ItemKind>& chosen = {});

    KindGroup Group() const { return group_; }
    /// Returns the text key of the group's title, or that of the empty text for an unknown group.
    static std::string_view TitleFor(KindGroup group);
    std::string_view Title() const { return TitleFor(group_); }
    static bool IsPrimary(KindGroup group);

    const std::vector<ItemKind>& Allowed() const { return allowed_; }
    bool IsAllowed(ItemKind kind) const;
    /// The chosen kinds, in the order in which they were added.
    const ObservableList<ItemKind>& Kinds() const { return kinds_; }
    bool Contains(ItemKind kind) const { return kinds_.Contains(kind); }

    /// Returns false if the kind is not allowed or already chosen.
    bool Add(ItemKind kind, Notify notify = Notify::Yes);
    bool Remove(ItemKind kind) { return kinds_.Remove(kind); }
    /// `SelectAll` and `ClearAll` notify at most once, and only after a change.
    void SelectAll(Notify notify = Notify::Yes);
    void ClearAll(Notify notify = Notify::Yes);

    /// Returns a rule that accepts the items of any chosen kind. With no kind chosen it accepts none.
    Ref<StatusRule> Describe() const;

private:
    KindGroup group_;
    std::vector<ItemKind> allowed_;
    ObservableList<ItemKind> kinds_;
};

}
