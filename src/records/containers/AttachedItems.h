#pragma once
#include "base/ReorderableList.h"

namespace game {

/// The things inside a record, like the media of a filter: each knows the record for as long as it is in the list.
/// Item brings `void Attach(Record* record)`, which gets null when the item leaves.
template <class Record, class Item> class AttachedItems {
public:
    explicit AttachedItems(Record& record) : record_(record) {}
    AttachedItems(const AttachedItems&) = delete;
    AttachedItems& operator=(const AttachedItems&) = delete;
    ~AttachedItems() { AttachAll(nullptr); }

    const ReorderableList<Ref<Item>>& Items() const { return items_; }

    /// In place of all that are held.
    void SetAll(const std::vector<Ref<Item>>& items) {
        AttachAll(nullptr);
        items_.Clear(false);
        items_.AddAll(items, false);
        AttachAll(&record_);
        items_.RaiseChanged();
    }
    void Add(Ref<Item> item) {
        item->Attach(&record_);
        items_.Add(std::move(item));
    }
    /// False when it isn't there.
    bool Remove(Ref<Item> item) {
        if (!items_.Contains(item)) return false;
        item->Attach(nullptr);
        return items_.Remove(item);
    }
    /// The new item stands where the old one stood; false when that isn't there.
    bool Replace(Ref<Item> old, Ref<Item> item) {
        if (!items_.Contains(old)) return false;
        old->Attach(nullptr);
        item->Attach(&record_);
        return items_.Replace(old, std::move(item));
    }
    /// False when either isn't there.
    bool Swap(const Ref<Item>& a, const Ref<Item>& b) { return items_.Swap(a, b); }

private:
    void AttachAll(Record* record) {
        for (auto& item : items_) item->Attach(record);
    }
    Record& record_;
    ReorderableList<Ref<Item>> items_;
};

}
