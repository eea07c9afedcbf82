#pragma once
#include "core/ObservableValue.h"
#include "state/target/TargetRef.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"
#include <optional>

namespace game {

/// What an action button shows and does. The functions are asked again whenever the player's target or the mode changes.
struct ActionButton {
    using Target = std::optional<TargetRef>;

    Icon icon = Icon::None;
    Text caption;
    std::function<Text(const Target& target)> title;   ///< the hover text; may be empty
    std::function<bool(const Target& target)> isAvailable;
    std::function<bool()> isActive;   ///< whether the screens are in the action's mode; may be empty
    std::function<void()> invoke;
};

enum class ActionButtonLook : std::uint8_t {
    Icon,   ///< for narrow columns: the caption is the hover text
    Row,    ///< the caption beside the icon
    Tile,   ///< the caption below the icon
    Wide,   ///< both in the middle of a surface
    Soft,   ///< a small caption without a surface
};

/// A button for one thing that the player can do now. It is lit while the screens are in its mode, and off while the target doesn't allow it.
class ActionButtonView final : public HoverView {
public:
    static Ref<ActionButtonView> AddTo(const Box& at, ActionButtonLook look);
    ActionButtonView(const Ref<engine::Button>& button, const Ref<engine::TextGraphic>& icon, const Ref<TextLabel>& caption)
        : button_(button), icon_(icon), caption_(caption) {}

    /// Replaces the former action.
    void SetEntry(ActionButton entry);
    /// Asks the action's functions again, for what depends on more than the target and the mode.
    void Refresh();
    bool IsLit() const { return isLit_; }

    Text GetHoverText() const override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnClick();
    void ShowLit(bool isLit);

    Ref<engine::Button> button_;
    Ref<engine::TextGraphic> icon_;
    Ref<TextLabel> caption_;   ///< inactive where only the icon is shown
    ActionButton entry_;
    bool isLit_ = false;
    engine::Color otherTint_ = engine::Color::white;   ///< of the surface, for when it is lit or no longer is
};

}
