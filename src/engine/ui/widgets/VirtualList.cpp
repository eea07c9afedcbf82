/*
 * Shows a long list with a small pool of row objects. SetCount gives the content its full length,
 * and each ShowContent works out which items are in view, provides enough rows and places them. A
 * row's index says which item it holds; -1 forces a new binding.
 */
#include "engine/ui/widgets/VirtualList.h"
#include "engine/system/Debug.h"

namespace engine {

void VirtualList::SetRowHeight(float height) {
    if (rowHeight_ == height) return;
    rowHeight_ = height;
    SetCount(count_);
}

void VirtualList::SetCount(int count) {
    count_ = std::max(count, 0);
    content->SetSizeDelta({content->SizeDelta().x, rowHeight_ > 0 ? rowHeight_ * float(count_) : 0});
    for (auto& row : rows_) row.index = -1;
    if (Offset() > MaxOffset()) SetOffset(MaxOffset());
    else ShowContent();
}

void VirtualList::RefreshRows() {
    for (auto& row : rows_) row.index = -1;
    ShowRows();
}

GameObject* VirtualList::FindRow(int index) const {
    for (auto& row : rows_)
        if (row.index == index && Alive(row.object) && row.object->IsActiveSelf()) return row.object.Get();
    return nullptr;
}

void VirtualList::ScrollTo(int index, bool glides) {
    auto top = rowHeight_ * float(index);
    auto bottom = top + rowHeight_;
    // Offsets change only if the row is cut off. With rows of 64 and a view of 200, row 5 spans
    // 320 to 384, so an offset of 0 becomes 184.
    SetOffset(std::min(std::max(Offset(), bottom - ViewHeight()), top), glides);   // in a list without a height, the row comes to the top
}

void VirtualList::ShowContent() {
    ScrollRect::ShowContent();
    ShowRows();
}

int VirtualList::VisibleRowCount() const {
    if (!(rowHeight_ > 0) || !(ViewHeight() > 0)) return 0;
    // A view of 200 with rows of 64 needs 4, and 5 with the extra one. The limit is applied in
    // double, before the conversion to int could overflow.
    return int(std::min(std::ceil(double(ViewHeight()) / rowHeight_) + 1, double(count_)));   // one more: the first is usually cut off
}

void VirtualList::ShowRows() {
    auto visible = VisibleRowCount();
    ProvideRows(visible);
    if (visible == 0) return;
    auto first = int(std::min(double(Offset()) / rowHeight_, double(count_ - visible)));
    // The remainder keeps items on their rows while scrolling: with 5 rows, moving from items 0-4
    // to 1-5 binds only item 5, to the row that item 0 left.
    for (int index = first; index < first + visible; ++index) ShowRow(rows_[std::size_t(index % visible)], index);
}

void VirtualList::ProvideRows(int count) {
    while (int(rows_.size()) < count) {
        auto object = createRow(content->GetTransform());
        auto rect = object->GetComponent<RectTransform>();
        // Pivot and anchors at the content's upper edge make a row's position its distance from
        // the top, and a width delta of 0 the full width.
        rect->SetPivot({0.5f, 1});
        rect->SetAnchors({0, 1}, {1, 1});
        rows_.push_back({object});
    }
    for (int i = 0; i < int(rows_.size()); ++i) rows_[std::size_t(i)].object->SetActive(i < count);
}

void VirtualList::ShowRow(Row& row, int index) {
    if (row.index == index) return;
    row.index = index;
    auto rect = row.object->GetComponent<RectTransform>();
    if (rect->SizeDelta() != Vector2(0, rowHeight_)) rect->SetSizeDelta({0, rowHeight_});
    rect->SetAnchoredPosition({0, -rowHeight_ * float(index)});
    if (bindRow) Debug::Contain(typeid(*this), [&] { bindRow(*row.object, index); });
}

}
