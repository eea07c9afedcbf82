#include "ui/views/PageTabs.h"
#include "core/texts/LocalizedText.h"
#include "tank/ITank.h"

namespace game {

using namespace engine;

Ref<PageTabs> PageTabs::AddTo(const Box& at, std::span<const Row> rows) {
    constexpr Extent AllTheRoom{.height = 1, .grow = 1};
    auto column = at.Column({.spacing = Style::Medium, .extent = AllTheRoom});
    auto pages = column.Add<PageTabs>();
    pages->rows_ = rows;
    pages->tabs = TabBar::AddTo(column, TabLook::Segments);
    pages->tabs->clicked = [self = pages.Get()](int page) { self->Select(page); };
    for (std::size_t i = 0; i < rows.size(); ++i) {
        auto place = column.Column({.extent = AllTheRoom});
        place.Object().SetActive(false);
        pages->pages_.push_back({.object = &place.Object(), .page = {}, .tank = {}});
    }
    return pages;
}

void PageTabs::Bind(const Ref<ITank>& tank) {
    tank_ = tank;
    std::vector<TabBar::Tab> captions;
    for (auto& row : rows_)
        captions.push_back(
            {.caption = LocalizedText::Create(row.captionKey, Context()), .hint = LocalizedText::Create(row.hintKey, Context())});
    tabs->SetTabs(captions);
    for (int i = 0; i < int(pages_.size()); ++i) {
        auto& place = pages_[std::size_t(i)];
        if (!place.page || i == selected_ || place.tank.Lock() == tank) continue;
        place.tank = nullptr;   // a hidden page keeps nothing of the former tank
        place.page->Bind({});
    }
    Select(selected_);
}

void PageTabs::Select(int page) {
    selected_ = page >= 0 && page < int(rows_.size()) ? page : 0;
    auto& shown = pages_[std::size_t(selected_)];
    for (auto& place : pages_) place.object->SetActive(&place == &shown);
    if (!shown.page) shown.page = rows_[std::size_t(selected_)].build(Box(*shown.object));
    auto tank = tank_.Lock();
    if (!tank || shown.tank.Lock() != tank) {
        shown.tank = tank;
        shown.page->Bind(tank);
    }
    tabs->Select(selected_);
}

}
