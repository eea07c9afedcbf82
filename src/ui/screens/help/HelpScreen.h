#pragma once
#include "ui/panels/HelpRequest.h"
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/views/TabBar.h"

namespace game {

class Journal;

/// Videos, tips, and the milestones of games that have any. Opens at the tab that was shown last.
class HelpScreen final : public ScreenPanel<HelpRequest> {
public:
    enum Tab { Guide, Milestones };

    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<TabBar> tabs;                                ///< hidden in games without milestones
    std::array<Ref<engine::GameObject>, 2> places;   ///< of the pages, each built when it is first shown

    static void Build(engine::GameObject& object);
    void Refresh() override;
    void ShowTab(int tab);

private:
    void BuildPage(int tab, Journal& journal);

    std::array<bool, 2> isBuilt_{};
};

}
