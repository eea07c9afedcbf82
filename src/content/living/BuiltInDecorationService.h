#pragma once
#include "content/BuiltInService.h"
#include "modules/decorations/Decoration.h"

namespace game {

/// Returns true for the built-in models and groups that have one variant and can't be adjusted: those whose names start with "2".
bool HasFixedModel(const TypedValue& entry);

/// The service of a built-in decoration. It has no model in a scene, so it only checks the changes.
class BuiltInDecorationService final : public BuiltInService<DecorationModule, DecorationStateLength> {
public:
    using BuiltInService::BuiltInService;

    void SetSize(float) override {}
    void OnCoatingChanged(IDecorationCoatingService*, IDecorationCoatingService*) override {}
    /// The copy starts at the first variant.
    Ref<IDecorationService> CopyFor(Decoration& duplicate) const override;
    engine::Vector2 GetExtent() const override { return {100, 100}; }

    bool IsAdjustable() const override { return !HasFixedModel(GetRecord().GetData().identity); }
    AdjustStatus CheckAdjust(std::optional<float> step) const override;
    AdjustStatus Adjust(std::optional<float> step) override { return CheckAdjust(step); }

    PricedCode CheckAction() const override { return PricedCode::Done; }
    /// Yields nine tenths of the decoration's size.
    Result<float> RunAction() override { return 0.9f * GetRecord().Size(); }

private:
    WaterEffect ComputeWaterEffect() const override;
};

}
