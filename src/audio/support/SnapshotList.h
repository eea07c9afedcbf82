#pragma once
#include <memory>
#include <vector>

namespace game {

/// A list whose copies share their items until one of them changes. Copying allocates nothing, so a loop whose body may
/// change the list runs over a copy.
template <class T> class SnapshotList {
public:
    SnapshotList() = default;
    explicit SnapshotList(std::vector<T> items) : items_(std::make_shared<std::vector<T>>(std::move(items))) {}

    const T* begin() const { return items_ ? items_->data() : nullptr; }
    const T* end() const { return begin() + size(); }
    std::size_t size() const { return items_ ? items_->size() : 0; }
    bool empty() const { return size() == 0; }

    void Add(T item) { OwnItems().push_back(std::move(item)); }
    void Remove(const T& item) { std::erase(OwnItems(), T(item)); }

private:
    std::vector<T>& OwnItems() {
        if (items_.use_count() != 1) items_ = std::make_shared<std::vector<T>>(begin(), end());
        return *items_;
    }

    std::shared_ptr<std::vector<T>> items_;
};

}
