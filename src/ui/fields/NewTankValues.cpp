/*
 * Supplies the rows through which value editors read and change a tank that is being set up: the
 * sides of its box and its salinity. A new side goes through ResizeBox, and the resulting box is
 * written to the record as a shape. The rows read the box and its limits from the record on each
 * call, so they hold no copy that could become outdated. HostOf picks the row for the edited value
 * and makes a host from it.
 */
#include "ui/fields/NewTankValues.h"
#include "api/IUnitChoices.h"
#include "engine/view/Screen.h"
#include "modules/changers/WaterRecipeData.h"
#include "tank/definition/TankData.h"
#include "ui/fields/ValueRows.h"

namespace game {

std::optional<BoxDimensions> ResizeBox(BoxDimensions box, const BoxLimits& limits, float BoxDimensions::*measure, float value,
                                       std::optional<float> proportion) {
    // NaN compares false with every number, so clamping can't be relied on to bring it into a
    // range.
    if (std::isnan(value)) return {};
    // The width isn't a part of the front, so it changes alone even when a proportion is given.
    if (measure == &BoxDimensions::width) {
        box.width = limits.width.Clamp(value);
        return box;
    }
    const bool isHeight = measure == &BoxDimensions::height;
    auto& changed = isHeight ? box.height : box.length;
    const auto& range = isHeight ? limits.height : limits.length;
    changed = range.Clamp(value);
    if (!proportion) return box;

    auto& other = isHeight ? box.length : box.height;
    const auto& otherRange = isHeight ? limits.length : limits.height;
    // The proportion is height / length. With 0.5, a length of 80 gives a height of 80 * 0.5 = 40,
    // and a height of 40 gives a length of 40 * (1 / 0.5) = 80.
    const float factor = isHeight ? 1 / *proportion : *proportion;
    other = changed * factor;
    if (otherRange.Contains(other)) return box;
    // The other measure has hit its limit, so now it leads and the changed one is computed back
    // from it. With 0.5, a length of 80 wants a height of 40; if heights end at 30, the height
    // becomes 30 and the length 30 / 0.5 = 60. If 60 is outside the range of lengths, there is no
    // result.
    other = otherRange.Clamp(other);
    changed = other / factor;
    return range.Contains(changed) ? std::optional(box) : std::nullopt;
}

namespace {

TankShapeDefinition& DefinitionOf(const TankConfig& config) { return *config.link->GetOrCreate()->shape; }

// A shape that isn't a box is read as a default BoxDimensions.
BoxDimensions BoxOf(NewTank& tank) { return tank.record.ShapeValue().Value().AsBox().value_or(BoxDimensions{}); }

BoxLimits LimitsOf(NewTank& tank) {
    auto config = tank.record.ToConfig();
    auto& room = config.seeds.room;
    return DefinitionOf(config).LimitsOfBox(room ? room->link->GetOrCreate().Get() : nullptr);
}

int PrecisionOf(NewTank& tank) {
    auto config = tank.record.ToConfig();
    return DefinitionOf(config).LengthPrecision(config.shape.GetEquipmentShape());
}

/// Returns the measure's name with the player's unit.
Text CaptionOf(std::string_view key, ServiceContainer& context) {
    const Unit unit = context.Resolve<IUnitChoices>().Units().length;
    return LocalizedText::Create(key, context, TextParam::FromText(unit.Name(1, UnitForm::Symbol, context)));
}

template <float BoxDimensions::*Side> TriState SetSide(NewTank& tank, float value) {
    std::optional<float> proportion;
    // Read at each change, so it follows a resized window. A window of 1920 by 1080 gives 1080 /
    // 1920 = 0.5625.
    if (tank.keepsProportions) proportion = float(engine::Screen::Height()) / float(engine::Screen::Width());
    auto box = ResizeBox(BoxOf(tank), LimitsOf(tank), Side, value, proportion);
    if (!box) return TriState::Refused;
    tank.record.SetShape(TankShape::AdjustedBox(DefinitionOf(tank.record.ToConfig()), *box));
    // Compares with what the record now holds, so an adjustment by AdjustedBox counts as well as
    // the clamping in ResizeBox.
    return BoxOf(tank).*Side == value ? TriState::Passed : TriState::Adjusted;
}

// The members are template arguments, so the lambdas can use them without a capture. Each side
// observes the whole shape, because an edit of one side may move another.
template <float BoxDimensions::*Side, FloatRange BoxLimits::*Limits>
constexpr ValueRow<NewTank> SideRow(std::string_view hintKey, Text (*caption)(NewTank&, float, ServiceContainer&)) {
    return {
        .hintKey = hintKey,
        .caption = caption,
        .measure = Measure::Length,
        .precision = &PrecisionOf,
        .value = [](NewTank& tank) { return BoxOf(tank).*Side; },
        .range = [](NewTank& tank) { return LimitsOf(tank).*Limits; },
        .observe = [](NewTank& tank, const RowObserver& observe) { observe(tank.record.ShapeValue()); },
        .isWhole = [](NewTank& tank) { return PrecisionOf(tank) == 0; },
        .set = &SetSide<Side>,
        .timing = ValueTiming::WhileDragging,
    };
}

// This is the range of the recipe's first parameter, so it depends on the order of the parameters
// there.
FloatRange SalinityRange(NewTank&) { return WaterRecipeFacts::Of(WaterRecipeKind::SaltMix).parameters.front().range; }

}

// The captions and the box use different words: depth is BoxDimensions::width, and the width below
// is BoxDimensions::length, which forms the front together with the height.
constexpr ValueRow<NewTank> TankDepth = SideRow<&BoxDimensions::width, &BoxLimits::width>(
    "Tank.DepthHint", [](NewTank&, float, ServiceContainer& context) { return CaptionOf("Tank.Depth", context); });
constexpr ValueRow<NewTank> TankWidth = SideRow<&BoxDimensions::length, &BoxLimits::length>(
    "Tank.WidthHint", [](NewTank&, float, ServiceContainer& context) { return CaptionOf("Tank.Width", context); });
constexpr ValueRow<NewTank> TankHeight = SideRow<&BoxDimensions::height, &BoxLimits::height>(
    "Tank.HeightHint", [](NewTank&, float, ServiceContainer& context) { return CaptionOf("Tank.Height", context); });
constexpr ValueRow<NewTank> TankSalinity{
    .hintKey = "Tank.SalinityHint",
    .caption = [](NewTank&, float value, ServiceContainer& context) { return SalinityCaption(WaterRecipeKind::SaltMix, value, context); },
    .measure = Measure::Salinity,
    .value = [](NewTank& tank) { return float(tank.salinity.Value()); },
    .range = &SalinityRange,
    .observe = [](NewTank& tank, const RowObserver& observe) { observe(tank.salinity); },
    .set =
        [](NewTank& tank, float value) {
            // Unlike a side, a value outside the range is refused and not clamped.
            if (!SalinityRange(tank).Contains(value)) return TriState::Refused;
            tank.salinity.Set(value);
            return TriState::Passed;
        },
    .timing = ValueTiming::WhileDragging,
};

static constexpr EditedValueRow<NewTank> Rows[]{
    {EditedValue::TankDepth, TankDepth},
    {EditedValue::TankWidth, TankWidth},
    {EditedValue::TankHeight, TankHeight},
    {EditedValue::TankSalinity, TankSalinity},
};

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<NewTank>& tank) {
    return HostFrom(Rows, value, context, tank);
}

}
