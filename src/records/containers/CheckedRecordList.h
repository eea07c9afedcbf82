#pragma once
#include "base/ReorderableList.h"
#include "core/IErrorReporter.h"
#include "records/containers/RecordRules.h"
#include "records/money/Payment.h"
#include <functional>

namespace game {

/// Records of module M in order. Every change is first put to the owner's rule and answered in the module's codes;
/// an error on the way is reported, answered as failed, and leaves the list as it was.
template <class M> class CheckedRecordList {
public:
    using Item = Ref<typename M::Record>;
    using AddCode = typename M::AddCode;
    using RemoveCode = typename M::RemoveCode;
    using ReplaceCode = typename M::ReplaceCode;

    /// Nothing can be removed while the list holds the minimum count or less.
    CheckedRecordList(ServiceContainer& context, IRecordListRule<M>& rule, int minimumCount = 0)
        : context_(context), rule_(rule), minimumCount_(minimumCount) {}

    ServiceContainer& Context() const { return context_; }
    const ReorderableList<Item>& Items() const { return items_; }
    int GetCapacity() const { return rule_.MaxCount({}); }
    bool HasSpace() const { return items_.Count() < GetCapacity(); }

    AddCode CanAdd(const Item& item) const {
        return Guarded(*this, M::Add.failed, [&] { return items_.Count() < rule_.MaxCount(item) ? rule_.CanAdd(item) : M::Add.full; });
    }
    /// Appends. The rule is told the context as it is.
    AddCode Add(Item item, const Ref<Shared>& context = {}) {
        return Guarded(*this, M::Add.failed, [&] {
            if (auto answer = CanAdd(item); answer != M::Add.ok) return answer;
            return Provisionally(
                M::Add, [&] { AddUnchecked(item); }, [&] { RemoveUnchecked(item); }, [&] { rule_.OnAdded(item, context); });
        });
    }

    RemoveCode CanRemove(const Item& item) const { return FindRemovable(item).answer; }
    RemoveCode Remove(Item item) {
        return Guarded(*this, M::Remove.failed, [&] {
            auto [answer, at] = FindRemovable(item);
            if (answer != M::Remove.ok) return answer;
            return Provisionally(
                M::Remove, [&, at = at] { items_.RemoveAt(at, true); }, [&, at = at] { PutBack(item, at); },
                [&, at = at] { rule_.OnRemoved(item, at); });
        });
    }

    ReplaceCode CanReplace(const Item& old, const Item& item) const {
        return Guarded(*this, M::Replace.failed, [&] {
            if (items_.Contains(item)) return M::Replace.duplicate;
            return items_.Contains(old) ? rule_.CanReplace(old, item) : M::Replace.notFound;
        });
    }
    /// The new record stands where the old one stood.
    ReplaceCode Replace(Item old, Item item) {
        return Guarded(*this, M::Replace.failed, [&] {
            if (auto answer = CanReplace(old, item); answer != M::Replace.ok) return answer;
            return Provisionally(
                M::Replace, [&] { ReplaceUnchecked(old, item); }, [&] { ReplaceUnchecked(item, old); },
                [&] { rule_.OnReplaced(old, item); });
        });
    }

    /// Whether two records may change places, or one may move next to the other.
    MoveOutcome CanMove(const Item& item, const Item& other) const {
        return Guarded(*this, MoveOutcome::Failed, [&] {
            if (item == other) return MoveOutcome::NotApplicable;
            return items_.Contains(item) && items_.Contains(other) ? rule_.CanMove(item, other) : MoveOutcome::NotFound;
        });
    }
    MoveOutcome Swap(Item item, Item other) {
        return Move(item, other, [&] { items_.Swap(item, other); });
    }
    MoveOutcome MoveRelative(Item item, Item target, Placement placement, ListLayout layout = ListLayout::Column, int columns = 1) {
        return Move(item, target, [&] { items_.MoveRelative(item, target, placement, layout, columns); });
    }
    MoveOutcome CanMoveUp(const Item& item) const { return CanMove(item, Neighbour(item, -1)); }
    MoveOutcome CanMoveDown(const Item& item) const { return CanMove(item, Neighbour(item, 1)); }
    MoveOutcome MoveUp(const Item& item) { return Swap(item, Neighbour(item, -1)); }
    MoveOutcome MoveDown(const Item& item) { return Swap(item, Neighbour(item, 1)); }

    /// These ask and tell no rule; their errors reach the caller.
    void AddUnchecked(Item item) {
        wasUsed_ = true;
        items_.Add(std::move(item));
    }
    /// The place where the record was; -1 when it wasn't there.
    int RemoveUnchecked(const Item& item) {
        auto at = items_.IndexOf(item);
        if (at >= 0) items_.RemoveAt(at, true);
        return at;
    }
    bool ReplaceUnchecked(const Item& old, const Item& item) { return items_.Replace(old, item); }
    void Clear() { items_.Clear(); }
    /// Quietly: neither the rule nor those who watch are told.
    void ReplaceAll(std::vector<Item> items) {
        wasUsed_ = true;
        items_.Clear(false);
        items_.AddAll(items, false);
    }

    /// Calls an operation of every record that is held now, whatever the calls do to the list.
    template <class Call, class... A> void ForEach(Call&& call, A&&... arguments) const {
        for (auto& item : items_.ToArray()) std::invoke(call, *item, arguments...);
    }

private:
    struct Removable {
        RemoveCode answer;
        int at = -1;
    };
    Removable FindRemovable(const Item& item) const {
        return Guarded(*this, Removable{M::Remove.failed}, [&]() -> Removable {
            if (!wasUsed_) return {M::Remove.notFound};
            if (items_.Count() <= minimumCount_) return {M::Remove.atMinimum};
            if (auto answer = rule_.CanRemove(item); answer != M::Remove.ok) return {answer};
            auto at = items_.IndexOf(item);
            return {at < 0 ? M::Remove.notFound : M::Remove.ok, at};
        });
    }
    template <class Change> MoveOutcome Move(const Item& item, const Item& other, Change&& change) {
        return Guarded(*this, MoveOutcome::Failed, [&] {
            auto answer = CanMove(item, other);
            if (answer == MoveOutcome::Done) change();
            return answer;
        });
    }
    void PutBack(const Item& item, int at) {
        items_.Insert(std::min(at, items_.Count()), item);
        items_.RaiseChanged();
    }
    /// The record before or after this one; at the edge the record itself, without a place none.
    Item Neighbour(const Item& item, int step) const {
        auto at = items_.IndexOf(item);
        return at < 0 ? Item() : items_[std::clamp(at + step, 0, items_.Count() - 1)];
    }

    ServiceContainer& context_;
    IRecordListRule<M>& rule_;
    int minimumCount_;
    bool wasUsed_ = false;   ///< an empty list that never held anything has nothing to be found in it
    ReorderableList<Item> items_;
};

}
