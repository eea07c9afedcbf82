#include "records/RecordTexts.h"
#include "text/keys/GroundKeys.h"
#include "text/messages/GameMessages.h"
#include "ui/controllers/DressingController.h"
#include "ui/input/GroundBrushes.h"
#include "ui/screens/tools/BrushBar.h"
#include "ui/screens/tools/Tools.h"

namespace game {

namespace {

// The ground

constexpr BrushSign<GroundViewMode> GroundSigns[] = {
    {GroundViewMode::Height, "Ground.HeightTool", "Ground.HeightToolHint", {Icon::Hills, Icon::ArrowUp, Icon::ArrowDown}},
    {GroundViewMode::Smooth, "Ground.SmoothTool", "Ground.SmoothToolHint", {Icon::Curve, Icon::Minus, Icon::Plus}},
    {GroundViewMode::Paint, "Ground.PaintTool", "Ground.PaintToolHint", {Icon::Brush, Icon::ChevronLeft, Icon::ChevronRight}},
    {GroundViewMode::Coating, "Ground.CoatingTool", "Ground.CoatingToolHint", {Icon::Layers, Icon::Plus, Icon::Minus}},
};
constexpr EditedValue GroundValues[] = {EditedValue::GroundBrushRadius, EditedValue::GroundBrushStrength};

Text GroundRefusal(const GroundController& ground, const ITank* tank, GroundViewMode mode, ServiceContainer& context) {
    static constexpr ResultText<GroundCheck> Texts[] = {{GroundCheck::WaterRunning, "Inspector.CoatingGrows"},
                                                        {GroundCheck::NoGround, GroundKeys::Missing},
                                                        {GroundCheck::NotApplicable, "Action.NotNow"}};
    const auto check = GroundBrushes::Check(ground, tank, mode);
    // the scene's ground refuses every brush until the player has taken one
    if (check == GroundCheck::NotApplicable && !ground.GetBrush().isInUse) return nullptr;
    return check == GroundCheck::Possible ? nullptr : TextOf(check, Texts, context);
}

constexpr BrushBarFacts<GroundController, GroundViewMode> GroundBar{
    .controller = &UiService::ground,
    .brushes = GroundSigns,
    .values = GroundValues,
    .refusal = GroundRefusal,
    .isOffered = GroundBrushes::IsOffered,
    .canPutDown = true,
};

// The dressing

constexpr BrushSign<DressingViewMode> DressingSigns[] = {
    {DressingViewMode::Brush, "Dressing.StrewTool", "Dressing.StrewToolHint", {Icon::Grains, Icon::Plus, Icon::Minus}},
};
constexpr EditedValue DressingValues[] = {EditedValue::DressingBrushRadius, EditedValue::DressingBrushStrength,
                                          EditedValue::DressingBrushFalloff};

Text DressingRefusal(const DressingController& dressing, const ITank* tank, DressingViewMode, ServiceContainer& context) {
    if (dressing.Check(tank, DressingTool::Plant) == DressingStatus::Done) return nullptr;
    const auto check = dressing.Check(tank, DressingTool::Clear);
    return check == DressingStatus::Done ? nullptr : TextOf(check, DressingStatusTexts, context);
}

constexpr BrushBarFacts<DressingController, DressingViewMode> DressingBar{
    .controller = &UiService::dressing,
    .brushes = DressingSigns,
    .values = DressingValues,
    .refusal = DressingRefusal,
    .isOffered = [](DressingViewMode, const ITank*) { return true; },
    .canPutDown = false,
};

}

Ref<ModePanel> Tools::BuildGroundBrushBar(const Box& at) { return BrushBar<GroundController, GroundViewMode>::Build(at, GroundBar); }
Ref<ModePanel> Tools::BuildDressingBrushBar(const Box& at) {
    return BrushBar<DressingController, DressingViewMode>::Build(at, DressingBar);
}

}
