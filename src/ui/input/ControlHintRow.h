#pragma once
#include "core/ContextBehaviour.h"
#include "ui/input/GameKeys.h"
#include "ui/kit/Box.h"
#include <optional>
#include <variant>

namespace game {

enum class MouseSign : std::uint8_t { LeftButton, RightButton, Wheel };

/// One line of the key hints: what to press, and what that does.
struct ControlHint {
    std::variant<MouseSign, KeyHintAction, KeyGroup> control;
    std::string_view textKey;

    bool operator==(const ControlHint&) const = default;
};

/// Shows a control as a mouse or as keys, and its text beside it.
class ControlHintRow final : public ContextBehaviour {
public:
    // Parts of the prefab
    Ref<engine::GameObject> mouse;
    Ref<engine::Image> leftButton, wheel, rightButton;
    Ref<engine::GameObject> key;
    Ref<TextLabel> keyLabel;
    Ref<engine::TextGraphic> keyIcon;   ///< for keys without a text
    Ref<TextLabel> textLabel;

    static Ref<ControlHintRow> AddTo(const Box& box);
    /// Hides the row without a hint.
    void SetHint(const std::optional<ControlHint>& hint);

private:
    void ShowMouse(MouseSign sign);
    void ShowKey(engine::KeyCode key, const Text& label);
};

}
