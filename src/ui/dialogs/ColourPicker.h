#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

/// What is fixed while the player chooses a colour. The numbers are fixed.
enum class ColourLock : std::uint8_t { None, Hue, Saturation, Brightness, All };

/// Which colours may be chosen.
struct ColourRules {
    /// Returns the allowed colour nearest to one that isn't allowed.
    std::function<engine::Color32(engine::Color32)> normalize;
    std::function<bool(engine::Color32)> isAllowed;   ///< empty: all are
    ColourLock lock = ColourLock::None;
};

/// A colour picker that keeps to the rules: a colour that they refuse moves to the nearest allowed one a moment later.
class ColourPickerView : public ContextBehaviour {
public:
    // Parts of the prefab: a row for each of hue, saturation and brightness
    Ref<engine::ColorPicker> picker;
    std::array<Ref<engine::GameObject>, 3> rows;
    std::array<Ref<TextLabel>, 3> captions;
    std::array<Ref<engine::Texture2D>, 3> tracks;   ///< the colours that each slider leads to

    static Ref<ColourPickerView> AddTo(const Box& box);
    void Bind(engine::Color32 startColour, ColourRules rules);
    /// An allowed colour, also when a correction is still under way.
    engine::Color32 GetColour() const;

private:
    void OnHueMoved(float hue);
    void OnColourChanged(const engine::Color& colour);
    engine::Color32 Allowed(engine::Color32 colour) const;
    void PaintTracks();

    ColourRules rules_;
    bool isBound_ = false;
    bool isCorrecting_ = false;
};

struct ColourPickerRequest : ScreenRequest {
    engine::Color32 startColour;
    ColourRules rules;
    std::function<void(engine::Color32)> chosen;

    explicit ColourPickerRequest(ServiceContainer& context, ShowOptions options = {})
        : ScreenRequest(context, ScreenId::ColourPicker, std::move(options)) {}
};

class ColourPickerScreen final : public ScreenPanel<ColourPickerRequest> {
public:
    Ref<TextLabel> titleLabel;
    Ref<engine::Button> closeButton;
    Ref<ColourPickerView> pickerView;
    Ref<TextButton> confirmButton;

    static void Build(engine::GameObject& object);
    void Refresh() override;

private:
    void OnConfirmed();
    void OnClose() { RequestClose(); }
};

}
