#pragma once
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "ui/lists/RecordList.h"
#include "ui/panels/WaterParameterRequest.h"
#include "ui/screens/inhabitants/NeedGauges.h"
#include "ui/views/PageTabs.h"

namespace game {

/// A page about the fish, the plants or the corals of a tank. Each page is a constant in `InhabitantPages.cpp`.
template <class Record> struct InhabitantFacts {
    ListFacts<Record> rows;
    /// Called when the player clicks a row.
    void (*choose)(const Ref<Record>& record, const ListScope& scope);
    std::vector<Ref<Record>> (*load)(const ITank& tank);
    /// Names the collection that they are in.
    void (*observe)(ITank& tank, const RowObserver& observe);
    std::string_view noteKey;   ///< the heading of the effects
    /// Returns what they do to the water each day, a line each.
    std::vector<Text> (*effects)(const WaterBody& water, ServiceContainer& context);
    SourceKind source;   ///< what the water guide explains
    // What the gauges in a row show, and where they read it
    NeedGauges::Kinds gauges;
    Ref<IQuantitySource> (*readings)(const Ref<Record>& record, const Ref<ITank>& tank);
};

/// What the page shows beside its list: all inhabitants' effects on the water.
class InhabitantPageBase : public TankPage {
public:
    // Parts of the prefab
    Ref<TextLabel> note;
    Ref<TextLabel> effects;
    Ref<TextButton> guideButton;

    void Bind(const Ref<ITank>& tank) override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

protected:
    void AddEffects(const Box& at);
    Ref<ITank> Tank() const { return tank_.Lock(); }

    /// Follows another tank, or none.
    virtual void FollowTank(const Ref<ITank>& tank) = 0;
    virtual void ObserveRecords(ITank& tank, const RowObserver& observe) const = 0;
    virtual void ShowRecords(const Ref<ITank>& tank) = 0;
    virtual std::vector<Text> ListEffects(const WaterBody& water) const = 0;
    virtual std::string_view NoteKey() const = 0;
    virtual SourceKind Source() const = 0;

private:
    void Observe(bool subscribes);
    void MarkStale() { isStale_ = true; }
    void OnWaterChanged(std::optional<TimeSpanKind>) { isStale_ = true; }
    void OnGuide();
    void Show();

    WeakRef<ITank> tank_;
    bool isStale_ = false;
};

/// The inhabitants of a tank with their stress. A click shows what one needs, and a button sells it.
template <class Record> class InhabitantPage final : public InhabitantPageBase {
public:
    Ref<RecordList<Record>> list;

    /// The facts must outlive the page.
    static Ref<TankPage> Build(const Box& at, const InhabitantFacts<Record>& facts) {
        auto row = at.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
        row.Object().template GetComponent<engine::Stack>()->stretchesBreadth = true;
        auto page = row.template Add<InhabitantPage>(facts);
        page->list = RecordList<Record>::AddTo(row, facts.rows);
        page->list->Rows().chosen = [page = page.Get()](const Ref<Record>& record) {
            page->list->Choose(nullptr);   // it is a button: nothing stays marked
            if (auto tank = page->Tank()) page->facts_.choose(record, {page->Context(), tank});
        };
        page->list->filled = [page = page.Get()](PickerRowView& cell, const Ref<Record>& record) {
            auto& facts = page->facts_;
            auto needs = cell.GetGameObject().GetComponent<NeedGauges>();
            if (auto tank = page->Tank()) needs->Show(record->Requirements(), facts.gauges, facts.readings(record, tank));
        };
        page->AddEffects(row);
        return page;
    }
    explicit InhabitantPage(const InhabitantFacts<Record>& facts) : facts_(facts) {}

protected:
    void FollowTank(const Ref<ITank>& tank) override { list->Follow(tank, ScreenId::TankDetails); }
    void ObserveRecords(ITank& tank, const RowObserver& observe) const override { facts_.observe(tank, observe); }
    void ShowRecords(const Ref<ITank>& tank) override { list->SetItems(tank ? facts_.load(*tank) : std::vector<Ref<Record>>(), true); }
    std::vector<Text> ListEffects(const WaterBody& water) const override { return facts_.effects(water, Context()); }
    std::string_view NoteKey() const override { return facts_.noteKey; }
    SourceKind Source() const override { return facts_.source; }

private:
    const InhabitantFacts<Record>& facts_;
};

}
