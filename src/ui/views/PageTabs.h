#pragma once
#include "core/ContextBehaviour.h"
#include "ui/views/TabBar.h"

namespace game {

class ITank;

/// A page about a tank: one of several on a screen.
class TankPage : public ContextBehaviour {
public:
    /// Shows the tank, in place of another one. Null shows nothing.
    virtual void Bind(const Ref<ITank>& tank) = 0;
};

/// Pages about a tank below their tabs. A page is built when it is first shown:
///
///     constexpr PageTabs::Row Pages[] = {{"Tank.FishTab", "Tank.FishTabHint", BuildFishPage}, …};
///     tabs = PageTabs::AddTo(column, Pages);
///     tabs->Bind(tank);
class PageTabs final : public TankPage {
public:
    struct Row {
        std::string_view captionKey;
        std::string_view hintKey;
        Ref<TankPage> (*build)(const Box& at);   ///< into a column that has all the room
    };

    /// The rows must outlive the pages.
    static Ref<PageTabs> AddTo(const Box& at, std::span<const Row> rows);

    Ref<TabBar> tabs;

    void Bind(const Ref<ITank>& tank) override;
    /// Shows a page. An index without a page shows the first one.
    void Select(int page);
    int Selected() const { return selected_; }
    /// Null until the page is first shown.
    const Ref<TankPage>& Page(int page) const { return pages_.at(std::size_t(page)).page; }

private:
    struct Place {
        Ref<engine::GameObject> object;
        Ref<TankPage> page;
        WeakRef<ITank> tank;   ///< what the page shows
    };

    std::span<const Row> rows_;
    std::vector<Place> pages_;
    WeakRef<ITank> tank_;
    int selected_ = 0;
};

}
