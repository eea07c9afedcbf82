#pragma once
#include "base/ReorderableList.h"

namespace game {

/// The result of putting an item into a record, or of servicing one that should be in it. The numbers are fixed.
enum class AttachCode : std::uint8_t { Done, Full, NotFound, NotAllowed };
/// The result of removing, replacing or moving an item of a record.
enum class DetachCode : std::uint8_t { Done, NotFound };

/// The items inside a record, such as the media of a filter. Each item points to the record while it is in the list.
/// Item provides `void Attach(Record* record)`, which receives null when the item is removed.
template <class Record, class Item> class AttachedItems {
public:
    explicit AttachedItems(Record& record) : record_(record) {}
    AttachedItems(const AttachedItems&) = delete;
    AttachedItems& operator=(const AttachedItems&) = delete;
    ~AttachedItems() { AttachAll(nullptr); }

    const ReorderableList<Ref<Item>>& Items() const { return items_; }

    /// Replaces all items.
    void SetAll(const std::vector<Ref<Item>>& items) {
        AttachAll(nullptr);
        items_.Clear(Notify::No);
        items_.AddAll(items, Notify::No);
        AttachAll(&record_);
        items_.RaiseChanged();
    }
    void Add(Ref<Item> item) {
        item->Attach(&record_);
        items_.Add(std::move(item));
    }
    /// Returns false if the item is absent.
    bool Remove(Ref<Item> item) {
        if (!items_.Contains(item)) return false;
        item->Attach(nullptr);
        return items_.Remove(item);
    }
    /// Puts the new item at the old one's index. Returns false if the old one is absent.
    bool Replace(Ref<Item> old, Ref<Item> item) {
        if (!items_.Contains(old)) return false;
        old->Attach(nullptr);
        item->Attach(&record_);
        return items_.Replace(old, std::move(item));
    }
    /// Returns false if either item is absent.
    bool Swap(const Ref<Item>& a, const Ref<Item>& b) { return items_.Swap(a, b); }

private:
    void AttachAll(Record* record) {
        for (auto& item : items_) item->Attach(record);
    }
    Record& record_;
    ReorderableList<Ref<Item>> items_;
};

}
