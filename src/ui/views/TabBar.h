#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

enum class TabLook : std::uint8_t {
    Words,      ///< the shown one is underlined: the pages of a screen
    Segments,   ///< in a common frame: a choice among few
    Column,     ///< one below the other, with icons: the topics of a large page
};

/// A row or column of tabs, of which one is shown:
///
///     tabs = TabBar::AddTo(head, TabLook::Words);
///     tabs->clicked = [this](int tab) { ShowPage(tab); };
///     tabs->SetTabs({{.caption = …}, {.caption = …}});
class TabBar final : public ContextBehaviour {
public:
    struct Tab {
        Text caption;
        Text hint = {};           ///< the hover text
        Icon icon = Icon::None;   ///< only in a column
    };

    static Ref<TabBar> AddTo(const Box& at, TabLook look);

    /// Called when the player clicks a tab. The tab is marked afterwards.
    std::function<void(int tab)> clicked;

    /// Replaces all tabs. The first one is marked.
    void SetTabs(const std::vector<Tab>& tabs);
    /// Marks the tab without calling `clicked`. An index without a tab marks none.
    void Select(int tab);
    int Selected() const { return selected_; }
    void SetInteractable(int tab, bool isInteractable);

private:
    struct TabView;
    Ref<TabView> AddTab(const Tab& tab);

    TabLook look_{};
    std::vector<Ref<TabView>> tabs_;
    int selected_ = 0;
};

}
