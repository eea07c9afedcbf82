#pragma once
#include "api/kinds/UnitChoices.h"
#include "ui/fields/IValueHost.h"
#include "ui/views/ToggleView.h"

namespace game {

/// Shows one number of an object on a slider, and lets the player change it:
///
///     panel->length = ValueEditor::AddTo(card, {.hasField = true});
///     panel->length->SetHost(HostOf(EditedValue::FishLength, context, fish, tank));
///
/// What the player has chosen belongs to the editor until it is written: see `ValueTiming`.
class ValueEditor final : public ToggleView {
public:
    struct Parts {
        bool hasField = false;    ///< the number can be typed; otherwise it is only shown
        bool hasApply = false;    ///< a button for values that are written `OnApply`. It is visible while there is something to write.
        bool hasLimits = false;   ///< the ends of the range stand below the slider
    };

    // Further parts of the prefab. All may be missing.
    Ref<TextLabel> numberLabel;
    Ref<engine::InputField> field;
    Ref<engine::Button> applyButton;
    Ref<TextLabel> minimumLabel;
    Ref<TextLabel> maximumLabel;

    static Ref<ValueEditor> AddTo(const Box& box, const Parts& parts);
    static Ref<ValueEditor> AddTo(const Box& box) { return AddTo(box, {}); }

    /// Edits another value, or none. What was chosen for the former one and not yet applied is dropped.
    void SetHost(const Ref<IValueHost>& host);
    const Ref<IValueHost>& GetHost() const { return host_; }
    /// The chosen value, or else the present one.
    float GetValue() const;
    /// Whether the player has chosen a value that isn't written yet.
    bool IsPending() const { return chosen_.has_value(); }
    /// Writes the chosen value, if there is one. A refused one stays chosen if it was to be applied with the button.
    void Commit();

    Text GetHoverText() const override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override { Release(); }

private:
    void OnHostChanged() { isStale_ = true; }
    void OnSliderChanged(float value);
    void OnReleased();
    void OnEndEdit(const std::string& text);
    void Release();
    void Refresh();
    /// Makes the field wide enough for the numbers at the ends of the range.
    void FitField(const std::string& minimum, const std::string& maximum);
    void ShowTypedNumber();

    Ref<IValueHost> host_;
    std::optional<float> chosen_;
    /// How the player reads numbers. There is no event for other units.
    struct NumberChoices {
        UnitChoices units;
        Language language = 0;
        bool operator==(const NumberChoices&) const = default;
    };
    NumberChoices PlayersNumbers() const;

    NumberChoices shownNumbers_;
    bool isStale_ = false;
};

}
