#include "ui/lists/ListView.h"
#include "core/texts/LocalizedText.h"
#include "engine/ui/canvas/Image.h"
#include "ui/panels/UiManager.h"

namespace game {

using namespace engine;

/// A row of the scrolling list, with as many cells as fit.
struct ListView::CellRow final : Component, IBeginDragHandler, IDragHandler {
    explicit CellRow(const ListView& list) : list(list) {}
    void OnBeginDrag(const PointerEvent& event) override { list.BeginDrag(event); }
    void OnDrag(const PointerEvent& event) override { list.Drag(event); }

    const ListView& list;
    std::vector<Ref<ListCell>> cells;
};

void ListView::Drag(const PointerEvent& event) const {
    if (!Context().Resolve<UiManager>().IsBlocking()) rows->OnDrag(event);
}

void ListView::Build(const Ref<VirtualList>& list) {
    rows = list;
    rows->createRow = [this](Transform& content) { return MakeRow(content); };
    rows->bindRow = [this](GameObject& row, int index) { FillRow(row, index); };
    emptyText = Box(GetGameObject()).Paragraph(TextLook::Body);
    emptyText->SetColor(Style::SoftInk);
    emptyText->GetRectTransform().Stretch(Style::Small, Style::Small, Style::Small, Style::Small);
    emptyText->GetGameObject().SetActive(false);
}

/// Lies behind the parts of a cell while its item is chosen.
static Ref<GameObject> AddHighlight(const Box& cell) {
    auto part = cell.Part("Highlight");
    part.Object().GetComponent<LayoutElement>()->ignored = true;
    part.Rect().Stretch();
    auto image = part.Surface(Style::Chosen, Style::ControlRadius);
    image->look.border = Style::ChosenEdge;
    image->look.borderWidth = 1.5f;
    image->raycastTarget = false;
    part.Object().SetActive(false);
    return &part.Object();
}

Ref<GameObject> ListView::MakeRow(Transform& content) {
    constexpr float Gap = 4;
    auto row = New<GameObject>("Row", &content);
    row->AddComponent<RectTransform>();
    auto& cells = row->AddComponent<CellRow>(*this)->cells;
    for (int i = 0; i < cellsPerRow_; ++i) {
        auto box = ListRow(row->GetTransform(), rows->RowHeight());
        box.Rect().SetAnchors({float(i) / float(cellsPerRow_), 0}, {float(i + 1) / float(cellsPerRow_), 1});
        box.Rect().SetSizeDelta({cellsPerRow_ > 1 ? -Gap : 0, -Gap});
        auto highlight = AddHighlight(box);
        auto cell = MakeCell(box);
        cell->highlight = highlight;
        cell->list_ = this;
        box.Object().GetComponent<Button>()->onClick.Add(Bind<&ListCell::OnClick>(cell.Get()));
        cells.push_back(cell);
    }
    return row;
}

void ListView::FillRow(const GameObject& row, int index) {
    auto& cells = row.GetComponent<CellRow>()->cells;
    for (int i = 0; i < cellsPerRow_; ++i) {
        auto& cell = *cells[std::size_t(i)];
        auto item = index * cellsPerRow_ + i;
        auto isFilled = item < ItemCount();
        cell.index_ = isFilled ? item : -1;
        cell.GetGameObject().SetActive(isFilled);
        cell.SetChosen(isFilled && item == ChosenIndex());
        if (isFilled) FillCell(cell, item);
    }
}

ListCell* ListView::FindCell(int index) const {
    auto row = index < 0 ? nullptr : rows->FindRow(index / cellsPerRow_);
    return row ? row->GetComponent<CellRow>()->cells[std::size_t(index % cellsPerRow_)].Get() : nullptr;
}

void ListView::MarkChosen(int former, int chosen) const {
    if (former == chosen) return;
    if (auto cell = FindCell(former)) cell->SetChosen(false);
    if (auto cell = FindCell(chosen)) cell->SetChosen(true);
}

void ListView::ShowItems(const std::optional<ListPlace>& place) {
    auto awaited = std::exchange(awaited_, {});
    rows->SetCount(RowCount());
    if (place) RestorePlace(*place);
    else if (awaited) RestorePlace(*awaited);
    else rows->SetOffset(0);
    emptyText->GetGameObject().SetActive(ItemCount() == 0);
    if (HidesItems()) emptyText->Show(LocalizedText::Create("Common.FilteredList", Context()));
    else emptyText->Show(emptyHint ? emptyHint : LocalizedText::Create("Common.EmptyList", Context()));
}

// The place

std::vector<std::size_t> ListView::Hashes() const {
    std::vector<std::size_t> hashes;
    hashes.reserve(std::size_t(ItemCount()));
    for (int i = 0; i < ItemCount(); ++i) hashes.push_back(HashAt(i));
    return hashes;
}

ListPlace ListView::CapturePlace() const {
    if (awaited_) return *awaited_;
    auto height = rows->RowHeight();
    const bool isAtTop = rows->Offset() <= 0;   // where it stays when another item becomes the first
    if (ItemCount() == 0 || !(height > 0) || isAtTop) return {};
    auto scrolled = rows->Offset() / height;
    auto row = std::floor(scrolled);
    return {.items = Hashes(), .cellsPerRow = cellsPerRow_, .row = int(row), .hidden = scrolled - row};
}

ListPlace ListView::CapturePlaceOf(int index) const {
    auto isShown = index >= 0 && index < ItemCount();
    return {.items = Hashes(), .cellsPerRow = cellsPerRow_, .row = isShown ? index / cellsPerRow_ : 0};
}

void ListView::RestorePlace(const ListPlace& place, bool glides) {
    if (ItemCount() == 0) {
        awaited_ = place;
        return;
    }
    auto target = place.FindIn(Hashes(), cellsPerRow_);
    rows->SetOffset((float(target.row) + target.hidden) * rows->RowHeight(), glides);
}

}
