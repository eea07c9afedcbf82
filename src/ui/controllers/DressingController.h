#pragma once
#include "modules/dressing/Dressing.h"
#include "ui/controllers/ToolController.h"

namespace game {

/// Whether the player has taken the brush for the dressing. The numbers are fixed.
enum class DressingViewMode : std::uint8_t { None, Brush };

/// The brushes that strew pieces under the pointer, and remove them.
enum class DressingTool : std::uint8_t { Plant, Clear };

class DressingController final : public ToolController<Dressing> {
public:
    using ToolController::ToolController;

    ObservableValue<DressingViewMode> viewMode{DressingViewMode::Brush};
    BrushControls GetBrush() const { return GetControls(viewMode.Value() != DressingViewMode::None); }

    /// Returns whether the tool can be used. The tank may be null.
    DressingStatus Check(const ITank* tank, DressingTool tool) const;
    DressingStatus Use(const DialogOptions& options, const Ref<ITank>& tank, DressingTool tool);
    /// Removes all pieces. Does nothing if there are none.
    void ClearAll(const DialogOptions& options, const Ref<ITank>& tank);

    /// Opens the choice of another dressing.
    void Choose(const DialogOptions& options, const Ref<ITank>& tank);
};

}
