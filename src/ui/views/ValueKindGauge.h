#pragma once
#include "ui/views/GaugeRanges.h"
#include "ui/views/ToggleView.h"

namespace game {

/// Where a value lies between the ends of its scale, over a bar that is green where it is good and red where it is bad.
class BandGauge final : public engine::Graphic {
public:
    /// The colour is the marker's. A transparent one hides it.
    void Show(const GaugeRanges& ranges, float value);

    Ref<engine::Texture> GetTexture() const override { return bar_; }
    void OnPopulateMesh(engine::UiMesh& mesh) override;

private:
    GaugeBands bands_;
    GaugeBackground background_{};
    Ref<engine::Texture2D> bar_;
    float marker_ = 0;
};

/// A measurement of the water or of an inhabitant: its name, its value and its gauge. What is well stays quiet.
///
///     auto gauge = ValueKindGauge::AddTo(column);
///     gauge->SetValue(QuantityKind::Nitrate);
///     gauge->Bind(New<TankQuantitySource>(tank));   // again after each change
class ValueKindGauge final : public ToggleView {
public:
    /// With its ends, the scale has a line of numbers below it. Narrow ones have only their name and their bands.
    static Ref<ValueKindGauge> AddTo(const Box& at, bool showsEnds = false, bool isNarrow = false);

    Ref<TextLabel> value, unit;       ///< may be missing
    Ref<TextLabel> lowest, highest;   ///< the ends of the scale; may be missing
    Ref<BandGauge> gauge;
    Ref<engine::GameObject> marker;   ///< active while the value is in neither band; may be missing
    Ref<engine::Image> tint;          ///< behind a value that isn't good
    Ref<engine::Button> button;       ///< the whole row
    /// Called when the player clicks the row. May be empty.
    std::function<void(QuantityKind kind)> clicked;

    /// Names the measurement. The gauge follows with the next `Bind`.
    void SetValue(QuantityKind kind);
    QuantityKind GetKind() const { return kind_; }
    /// Shows the source's present value. Null shows none.
    void Bind(const Ref<IQuantitySource>& source);

    Text GetHoverText() const override { return source_ ? source_->GetTooltip(kind_) : nullptr; }

private:
    void OnClick();

    QuantityKind kind_{};
    Ref<IQuantitySource> source_;
};

}
