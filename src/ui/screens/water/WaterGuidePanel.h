#pragma once
#include "ui/fields/ChoiceView.h"
#include "ui/screens/water/InfluenceList.h"
#include "ui/screens/water/WaterPage.h"
#include "ui/views/ValueKindGauge.h"

namespace game {

/// The water guide: one value of the water or one thing that changes it, and what it is connected with. A click on that leads on.
///
///     guide = WaterGuidePanel::AddTo(page);
///     guide->Select(ParameterKind::Ammonia);   // or what the player saw last; without it, the first value by name
///     guide->Follow(tank);
class WaterGuidePanel final : public WaterPage {
public:
    /// Fills the free height of a column.
    static Ref<WaterGuidePanel> AddTo(const Box& at);

    /// Shows another entry. A value that is listed under the process behind it, as bacteria and algae are, shows that process.
    void Select(const QuantityKey& key);
    /// Empty before the first tank.
    const QuantityKey& Selected() const { return selected_; }

private:
    void Refresh(const Ref<ITank>& tank) override;
    void ShowSelector();
    void ShowParameter(ParameterKind kind, const Ref<ITank>& tank);
    void ShowSource(const SourceKey& source, const Ref<ITank>& tank);

    Ref<ChoiceView> selector_;
    Ref<TextLabel> name_;
    Ref<TextLabel> total_;
    Ref<ValueKindGauge> gauge_;
    Ref<TextLabel> description_;   ///< of a value
    Ref<InfluenceList> changes_;   ///< with amounts
    Ref<InfluenceList> links_;
    Ref<TextLabel> hint_;

    QuantityKey selected_;
    QuantityKey shown_;   ///< by the lists, which keep their place while it stays
};

}
