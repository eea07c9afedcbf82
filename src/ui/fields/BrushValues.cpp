#include "text/measures/MeasureMessages.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/GroundController.h"
#include "ui/fields/ValueRows.h"

// What belongs to no record: the brushes of the editors, and what a diver sees.

namespace game {

namespace {

/// The slider pays for a change and counts it.
template <class Controller, BrushPart Part> constexpr ValueRow<Controller> BrushRow(std::string_view hintKey, std::string_view captionKey) {
    return {
        .hintKey = hintKey,
        .captionKey = captionKey,
        .measure = Part == BrushPart::Radius ? Measure::Length : Measure::Share,
        .precision = [](Controller&) { return 0; },
        .value = [](Controller& brush) { return brush.Brush(Part).Get(); },
        .range = [](Controller& brush) { return brush.Brush(Part).Range().Value(); },
        .observe =
            [](Controller& brush, const RowObserver& observe) {
                observe(brush.Brush(Part).Observable());
                observe(brush.Brush(Part).Range());
            },
        .set = [](Controller& brush, float value) { return ToTriState(brush.Brush(Part).Set(value)); },
    };
}

constexpr EditedValueRow<GroundController> GroundRows[]{
    {EditedValue::GroundBrushRadius, BrushRow<GroundController, BrushPart::Radius>("Ground.BrushSizeHint", "Ground.BrushSize")},
    {EditedValue::GroundBrushStrength, BrushRow<GroundController, BrushPart::Strength>("Ground.BrushStrengthHint", "Ground.BrushStrength")},
};

constexpr EditedValueRow<DressingController> DressingRows[]{
    {EditedValue::DressingBrushRadius, BrushRow<DressingController, BrushPart::Radius>("Dressing.BrushSizeHint", "Dressing.BrushSize")},
    {EditedValue::DressingBrushStrength,
     BrushRow<DressingController, BrushPart::Strength>("Dressing.BrushStrengthHint", "Dressing.BrushStrength")},
    {EditedValue::DressingBrushFalloff,
     BrushRow<DressingController, BrushPart::Falloff>("Dressing.BrushFalloffHint", "Dressing.BrushFalloff")},
};

constexpr EditedValueRow<DiveSiteController> DiveRows[]{
    {EditedValue::SightingSize,
     {
         .caption = [](DiveSiteController&, float, ServiceContainer& context) { return FishLengthCaption(context); },
         .measure = Measure::Length,
         .value = [](DiveSiteController& dive) { return dive.panel.size.Value(); },
         .observe = [](DiveSiteController& dive, const RowObserver& observe) { observe(dive.panel.size); },
     }},
    {EditedValue::SightingProgress,
     {
         .captionKey = "Dive.SightingProgress",
         .measure = Measure::Share,
         .value = [](DiveSiteController& dive) { return dive.panel.progress.Value(); },
         .range = [](DiveSiteController&) { return ranges::Unit; },
         .observe = [](DiveSiteController& dive, const RowObserver& observe) { observe(dive.panel.progress); },
     }},
};

}

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<GroundController>& brush) {
    return HostFrom(GroundRows, value, context, brush);
}

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<DressingController>& brush) {
    return HostFrom(DressingRows, value, context, brush);
}

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<DiveSiteController>& dive) {
    return HostFrom(DiveRows, value, context, dive);
}

}
