#pragma once
#include "tank/ITank.h"
#include "ui/lists/RecordList.h"
#include "ui/service/UiService.h"
#include "ui/views/ModePanel.h"

namespace game {

/// What a list beside the tank offers. Each list is a constant in `SideLists.cpp`.
template <class Entry> struct SideFacts {
    ListFacts<Entry> rows;
    /// Returns what can be put into the tank now.
    std::vector<Ref<Entry>> (*load)(const Ref<ITank>& tank);
    /// Called when the player clicks an entry.
    void (*choose)(const UiService& ui, const Ref<ITank>& tank, const Ref<Entry>& entry);
    /// Names what changes the list.
    void (*observe)(const UiService& ui, ITank& tank, const RowObserver& observe);
    // What is counted when the player filters and sorts the list
    void (ITally::*filtered)();
    void (ITally::*sorted)();
};

/// A list beside the tank, from which the player stocks it: a click leads to an entry's setup, and it can be dragged into the tank.
/// Opened again for the same tank, it is where the player left it.
template <class Entry> class SideList final : public ModePanel {
public:
    Ref<RecordList<Entry>> list;

    /// The facts must outlive the panel.
    static Ref<ModePanel> Build(const Box& at, const SideFacts<Entry>& facts) {
        auto panel = at.Add<SideList>(facts);
        panel->list = RecordList<Entry>::AddTo(at, facts.rows);
        panel->list->Rows().chosen = [panel = panel.Get()](const Ref<Entry>& entry) { panel->OnChosen(entry); };
        panel->list->sorted->filtered = [panel = panel.Get()] { panel->Count(panel->facts_.filtered); };
        panel->list->sorted->sorted = [panel = panel.Get()] { panel->Count(panel->facts_.sorted); };
        return panel;
    }
    explicit SideList(const SideFacts<Entry>& facts) : facts_(facts) {}

protected:
    void Follow() override {
        auto tank = GetTank();
        const bool isOther = tank != tank_.Lock();
        if (isOther) {
            tank_ = tank;
            list->Follow(tank);
        }
        Observe(!tank ? Sources() : [this, tank = WeakRef(tank)](const RowObserver& observe) {
            if (auto living = tank.Lock()) facts_.observe(Ui(), *living, observe);
        });
        Refresh();
        if (isOpen_) return;
        isOpen_ = true;
        if (!isOther) list->Rows().RestorePlace(place_);
    }
    void Refresh() override {
        auto tank = tank_.Lock();
        list->SetItems(tank ? facts_.load(tank) : std::vector<Ref<Entry>>(), true);
    }
    void Release() override {
        place_ = list->Rows().CapturePlace();
        list->SetItems({});
        isOpen_ = false;
    }

private:
    void OnChosen(const Ref<Entry>& entry) {
        list->Choose(nullptr);   // it is a button: nothing stays marked
        if (auto tank = tank_.Lock()) facts_.choose(Ui(), tank, entry);
    }
    void Count(void (ITally::*event)()) const {
        auto tank = tank_.Lock();
        if (auto game = tank ? tank->Owner() : nullptr) (game->GetTally().*event)();
    }

    const SideFacts<Entry>& facts_;
    WeakRef<ITank> tank_;
    ListPlace place_;   ///< where the closed list was scrolled to
    bool isOpen_ = false;
};

}
