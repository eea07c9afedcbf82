#pragma once
#include "modules/ground/Ground.h"
#include "modules/ground/GroundView.h"
#include "ui/controllers/ToolController.h"

namespace game {

/// The pair of tools that the player has taken for the ground. The numbers are fixed.
enum class GroundViewMode : std::uint8_t { None, Paint, Height, Smooth, Coating };

class GroundController final : public ToolController<Ground> {
public:
    using ToolController::ToolController;

    ObservableValue<GroundViewMode> viewMode{GroundViewMode::Height};
    BrushControls GetBrush() const { return GetControls(viewMode.Value() != GroundViewMode::None); }

    /// Returns whether the player can change the coating: only while the tank's water is not simulated. The tank may be null.
    GroundCheck CheckCoating(const ITank* tank) const;
    /// Returns whether the tool can be used. The tank may be null.
    GroundCheck Check(const ITank* tank, GroundTool tool) const;
    GroundCheck CheckPaintMaterial(const ITank* tank, const GroundMaterialData& material) const;

    /// Uses a brush under the pointer. A refusal by the ground is only returned. For GroundTool::Reshape see below.
    GroundStatus Use(const DialogOptions& options, const Ref<ITank>& tank, GroundTool brush);
    GroundStatus PaintMaterial(const DialogOptions& options, const Ref<ITank>& tank, const GroundMaterialData& material);
    /// Gives the whole ground a new shape. Asks the first time after the editor was opened.
    void Reshape(const DialogOptions& options, const Ref<ITank>& tank);

    /// Opens the choice of a coating.
    void ChooseCoating(const DialogOptions& options, const Ref<ITank>& tank);
    /// Opens the choice of another material for this place. Throws IndexError if the ground has no such place.
    void ChooseMaterial(const DialogOptions& options, const Ref<ITank>& tank, std::size_t index);

private:
    void OnModeChanged(const UiMode& mode) override;
    GroundStatus UseAndCount(const ITank& tank, Ground& ground, GroundTool tool);

    bool hasAsked_ = false;
};

}
