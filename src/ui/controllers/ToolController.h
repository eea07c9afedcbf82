#pragma once
#include "api/kinds/UiMode.h"
#include "ui/controllers/BrushSlider.h"
#include "ui/controllers/Controller.h"

namespace game {

/// The values of a brush. A ground's has no falloff.
enum class BrushPart : std::uint8_t { Radius, Strength, Falloff };

/// The base of the controllers for what lies in a slot of the tank, a Ground or a Dressing: its brush, and what the tools work on.
template <class Record> class ToolController : public Controller {
public:
    explicit ToolController(const ControllerParts& parts);

    /// Throws IndexError for a value that the brush doesn't have.
    BrushSlider<Record>& Brush(BrushPart part) const { return *sliders_.at(std::size_t(part)); }

    /// Call it when the player turns to another tank, a dive site or nothing.
    void OnTargetChanged(const Ref<ITank>& tank);

protected:
    /// Returns null if there is no tank, or nothing in its slot.
    static Ref<Record> Current(const ITank* tank);
    /// Returns what is in the tank's slot, or tells the player what is missing and returns null.
    Ref<Record> Require(const DialogOptions& options, const ITank* tank) const;
    BrushControls GetControls(bool isInUse) const;
    virtual void OnModeChanged(const UiMode& mode);

private:
    void OnRecordChanged();
    void OnContentChanged();

    std::vector<Ref<BrushSlider<Record>>> sliders_;
    WeakRef<ITank> tank_;
    WeakRef<Record> record_;   ///< what the sliders follow
};

}
