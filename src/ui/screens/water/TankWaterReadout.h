#pragma once
#include "tank/readings/TankQuantitySource.h"
#include "ui/screens/water/WaterPage.h"
#include "ui/views/NeedleView.h"
#include "ui/views/ValueKindGauge.h"

namespace game {

/// All values of a tank's water, and what is wrong with them.
class TankWaterReadout final : public WaterPage {
public:
    static constexpr int GaugeCount = 38;
    static constexpr int NoticeCount = 14;   ///< what is less urgent isn't named

    static Ref<TankWaterReadout> AddTo(const Box& at);

    /// Called when the player clicks a value.
    std::function<void(ParameterKind kind)> chosen;

    Ref<NeedleView> needle;                            ///< as red as the worst notice is serious
    std::array<Ref<TextLabel>, NoticeCount> notices;   ///< the most urgent first
    std::array<Ref<ValueKindGauge>, GaugeCount> gauges;

private:
    void Refresh(const Ref<ITank>& tank) override;
    void ShowNotices(const WaterBody& water);

    WeakRef<ITank> readTank_;
    Ref<TankQuantitySource> source_;   ///< of that tank
};

}
