#pragma once
#include "base/ReorderableList.h"
#include "core/IErrorReporter.h"
#include "records/Undo.h"
#include "records/containers/RecordRules.h"
#include <functional>

namespace game {

/// An ordered list of records of module M. The owner's rule checks every change, and results are the module's codes.
/// An exception is reported, returns the failed code and leaves the list unchanged.
template <class M> class CheckedRecordList {
public:
    using Item = Ref<typename M::Record>;
    using AddCode = typename M::AddCode;
    using RemoveCode = typename M::RemoveCode;
    using ReplaceCode = typename M::ReplaceCode;

    /// Removal is refused while the list holds `minimumCount` records or fewer.
    CheckedRecordList(ServiceContainer& context, IRecordListRule<M>& rule, int minimumCount = 0)
        : context_(context), rule_(rule), minimumCount_(minimumCount) {}

    ServiceContainer& Context() const { return context_; }
    const ReorderableList<Item>& Items() const {
        inUse_ = true;
        return items_;
    }
    int GetCapacity() const { return rule_.MaxCount({}); }
    bool HasSpace() const { return Items().Count() < GetCapacity(); }

    AddCode CanAdd(const Item& item) const {
        return Guarded(*this, M::Add.failed, [&] { return Items().Count() < rule_.MaxCount(item) ? rule_.CanAdd(item) : M::Add.full; });
    }
    /// Appends the record. `context` is passed to the rule's OnAdded.
    AddCode Add(Item item, const Ref<Shared>& context = {}) {
        return Guarded(*this, M::Add.failed, [&] {
            if (auto result = CanAdd(item); result != M::Add.ok) return result;
            auto add = [&] {
                AddUnchecked(item);
                rule_.OnAdded(item, context);
            };
            UndoOnError(add, [&] { RemoveUnchecked(item); });
            return M::Add.ok;
        });
    }

    RemoveCode CanRemove(const Item& item) const { return FindRemovable(item).result; }
    RemoveCode Remove(Item item) {
        return Guarded(*this, M::Remove.failed, [&] {
            const auto found = FindRemovable(item);
            if (found.result != M::Remove.ok) return found.result;
            auto remove = [&] {
                items_.RemoveAt(found.index, Notify::Yes);
                rule_.OnRemoved(item, found.index);
            };
            UndoOnError(remove, [&] { PutBack(item, found.index); });
            return M::Remove.ok;
        });
    }

    ReplaceCode CanReplace(const Item& old, const Item& item) const {
        return Guarded(*this, M::Replace.failed, [&] {
            if (items_.Contains(item)) return M::Replace.duplicate;
            return items_.Contains(old) ? rule_.CanReplace(old, item) : M::Replace.notFound;
        });
    }
    /// Puts the new record at the old one's index.
    ReplaceCode Replace(Item old, Item item) {
        return Guarded(*this, M::Replace.failed, [&] {
            if (auto result = CanReplace(old, item); result != M::Replace.ok) return result;
            auto replace = [&] {
                ReplaceUnchecked(old, item);
                rule_.OnReplaced(old, item);
            };
            UndoOnError(replace, [&] { ReplaceUnchecked(item, old); });
            return M::Replace.ok;
        });
    }

    /// Checks whether two records may be swapped, or one moved next to the other.
    MoveOutcome CanMove(const Item& item, const Item& other) const {
        return Guarded(*this, MoveOutcome::Failed, [&] {
            if (!inUse_) return MoveOutcome::NotFound;
            if (item == other) return MoveOutcome::NotApplicable;
            return items_.Contains(item) && items_.Contains(other) ? rule_.CanMove(item, other) : MoveOutcome::NotFound;
        });
    }
    MoveOutcome Swap(Item item, Item other) {
        return Move(item, other, [&] { SwapUnchecked(item, other); });
    }
    MoveOutcome MoveRelative(Item item, Item target, Placement placement, ListLayout layout = ListLayout::Column, int columns = 1) {
        return Move(item, target, [&] { MoveRelativeUnchecked(item, target, placement, layout, columns); });
    }
    MoveOutcome CanMoveUp(const Item& item) const { return CanMove(item, Neighbour(item, -1)); }
    MoveOutcome CanMoveDown(const Item& item) const { return CanMove(item, Neighbour(item, 1)); }
    MoveOutcome MoveUp(const Item& item) { return Swap(item, Neighbour(item, -1)); }
    MoveOutcome MoveDown(const Item& item) { return Swap(item, Neighbour(item, 1)); }

    /// The unchecked operations bypass the rule, and their exceptions reach the caller.
    void AddUnchecked(Item item) {
        inUse_ = true;
        items_.Add(std::move(item));
    }
    /// Returns the record's former index, or -1 if it was absent.
    int RemoveUnchecked(const Item& item) {
        auto at = items_.IndexOf(item);
        if (at >= 0) items_.RemoveAt(at, Notify::Yes);
        return at;
    }
    bool ReplaceUnchecked(const Item& old, const Item& item) { return items_.Replace(old, item); }
    /// Returns false if either record is absent.
    bool SwapUnchecked(const Item& item, const Item& other) { return items_.Swap(item, other); }
    /// Returns false if either record is absent or both are the same.
    bool MoveRelativeUnchecked(const Item& item, const Item& target, Placement placement, ListLayout layout = ListLayout::Column,
                               int columns = 1) {
        return items_.MoveRelative(item, target, placement, layout, columns);
    }
    void Clear() { items_.Clear(); }
    /// Notifies neither the rule nor the listeners.
    void ReplaceAll(std::vector<Item> items) {
        inUse_ = true;
        items_.Clear(Notify::No);
        items_.Reserve(int(items.size()));
        for (auto& item : items) items_.Add(std::move(item), Notify::No);
    }

    /// Calls a function on every record. Iterates over a copy, so the calls may change the list.
    template <class Call, class... A> void ForEach(Call&& call, A&&... arguments) const {
        for (auto& item : items_.ToArray()) std::invoke(call, *item, arguments...);
    }

private:
    struct Removable {
        RemoveCode result;
        int index = -1;
    };
    Removable FindRemovable(const Item& item) const {
        return Guarded(*this, Removable{M::Remove.failed}, [&]() -> Removable {
            if (!inUse_) return {M::Remove.notFound};
            if (items_.Count() <= minimumCount_) return {M::Remove.atMinimum};
            if (auto result = rule_.CanRemove(item); result != M::Remove.ok) return {result};
            auto at = items_.IndexOf(item);
            return {at < 0 ? M::Remove.notFound : M::Remove.ok, at};
        });
    }
    MoveOutcome Move(const Item& item, const Item& other, FunctionRef<void()> change) {
        return Guarded(*this, MoveOutcome::Failed, [&] {
            auto result = CanMove(item, other);
            if (result != MoveOutcome::Done) return result;
            change();
            ReportErrors(context_, typeid(*this), [&] { rule_.OnMoved(); });
            return result;
        });
    }
    void PutBack(const Item& item, int at) {
        items_.Insert(std::min(at, items_.Count()), item);
        items_.RaiseChanged();
    }
    /// Returns the record before or after this one: the record itself at the edge, null if it is absent.
    Item Neighbour(const Item& item, int step) const {
        auto at = items_.IndexOf(item);
        return at < 0 ? Item() : items_[std::clamp(at + step, 0, items_.Count() - 1)];
    }

    ServiceContainer& context_;
    IRecordListRule<M>& rule_;
    int minimumCount_;
    mutable bool inUse_ = false;   ///< set by the first access to the items; until then removals and moves return "not found"
    ReorderableList<Item> items_;
};

}
