/*
 * Declares one dialog for two kinds of record, with a short name for each. Its handlers lead from
 * the widgets to the Show methods, which redraw the part concerned. The candidate carries the
 * choice of variant and size, while the chosen number is kept in the dropdown. As the base class
 * depends on the template parameter, its members are reached through this->.
 */
#pragma once
#include "modules/decorations/Decoration.h"
#include "modules/fish/Fish.h"
#include "ui/fields/ValueEditor.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/SetupRequest.h"
#include "ui/views/RecordPicture.h"
#include "ui/views/TabBar.h"
#include "ui/views/ThresholdIconView.h"
#include "ui/views/ValueKindGauge.h"

namespace game {

/// Shows one fish or decoration, and how it would like the tank's water. The player chooses its variant, its size, and how many.
/// `SetupFacts` holds what differs between both.
template <class Record> class SetupScreen final : public ScreenPanel<SetupRequest<Record>> {
public:
    static void Build(engine::GameObject& object);

    void Refresh() override;
    void Update() override;
    void OnDestroy() override;

private:
    void BuildPicture(const Box& column);
    void BuildChoices(const Box& column);
    void BuildGauges(const Box& page);

    Record& Candidate() const { return *this->Request().candidate; }
    // Any purpose other than Buy means that the record already exists, which changes the title,
    // the size editor, the verdict and the price.
    bool IsNew() const { return this->Request().purpose == SetupPurpose::Buy; }
    // The dropdown counts from 0, so index 2 stands for three.
    int Count() const { return count_->Value() + 1; }

    void ShowTabs(const ITank& tank);
    void ShowPage(int page);
    void ShowCounts();
    void ShowVariant();
    void ShowWater();
    void ShowPrice();

    void OnPrevious() { Step(ListDirection::Backward); }
    void OnNext() { Step(ListDirection::Forward); }
    void Step(ListDirection direction);
    // Ignores the kind of time span and leaves the redrawing to Update, so many calls within a
    // frame stay cheap.
    void OnWaterChanged(std::optional<TimeSpanKind>) { isWaterStale_ = true; }
    void OnCountChosen(int) { ShowPrice(); }
    void OnClose() { this->RequestClose(); }
    void OnConfirmed();

    Ref<TextLabel> title_;
    Ref<engine::Button> closeButton_;
    Ref<RecordPicture> picture_;
    Ref<engine::GameObject> verdictCard_;
    Ref<ThresholdIconView> verdictSign_;
    Ref<TextLabel> verdict_;
    Ref<TabBar> tabs_;
    std::array<Ref<engine::GameObject>, 2> pages_;   ///< its details and its needs
    Ref<TextLabel> summary_;
    Ref<ValueEditor> size_;
    Ref<engine::GameObject> countRow_;
    Ref<TextLabel> countCaption_;
    Ref<engine::Dropdown> count_;
    // Made once by BuildGauges; ShowWater hides those that the record has no use for.
    std::vector<Ref<ValueKindGauge>> gauges_;
    Ref<TextLabel> price_;
    Ref<TextButton> confirmButton_;
    bool isWaterStale_ = false;
};

using FishSetupScreen = SetupScreen<Fish>;
using DecorationSetupScreen = SetupScreen<Decoration>;

}
