#pragma once
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/PairWorkshopRequest.h"
#include "ui/screens/breeding/PairComposerPanel.h"
#include "ui/screens/breeding/PairListPanel.h"
#include "ui/views/TabBar.h"

namespace game {

enum class WorkshopTab : std::uint8_t { Composer, KeptBreeds };

/// The player breeds new species on one page, and finds those that were kept on the other.
class PairWorkshopScreen final : public ScreenPanel<PairWorkshopRequest> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<TabBar> tabs;
    Ref<PairComposerPanel> composer;
    Ref<PairListPanel> keptBreeds;

    static void Build(engine::GameObject& object);

    void Refresh() override;
    void ShowTab(WorkshopTab tab);

    void Update() override;
    void OnDestroy() override;

private:
    void ShowTabs();
    void OnKeptChanged() { isStale_ = true; }

    WorkshopTab tab_ = WorkshopTab::Composer;
    bool isListOpen_ = false;   ///< whether the kept breeds were shown before
    bool isStale_ = false;
};

}
