#pragma once
#include "ui/fields/NameFieldEditor.h"
#include "ui/lists/GraphicStyleBinding.h"
#include "ui/picking/TankRows.h"
#include "ui/screens/tanks/BoxSketch.h"

namespace game {

enum class TankAction : std::uint8_t { Choose, Copy, Remove, SaveToFile, Share, Update, Withdraw };
inline constexpr std::size_t TankActionCount = 7;

/// The tank that is selected in the chooser: its picture, its name, what is in it, and a button for each action. Those that need Steam
/// are hidden without it.
class TankCardView final : public ContextBehaviour {
public:
    // Parts of the prefab
    Ref<GraphicStyleBinding> picture;
    Ref<engine::GameObject> sketchFrame;   ///< in the place of the picture, while the tank has none
    Ref<BoxSketch> sketch;
    Ref<NameFieldEditor> name;
    Ref<TextLabel> status;
    Ref<TextLabel> summary;
    std::array<Ref<TextButton>, TankActionCount> buttons;   ///< in the order of `TankAction`

    /// Called with the tank that is shown.
    std::function<void(TankAction action, const Ref<ITank>& tank)> clicked;

    static Ref<TankCardView> AddTo(const Box& at);
    /// Null shows an empty card.
    void Show(const Ref<ITank>& tank);

    /// Returns whether the tank allows the action now. Null allows none.
    static bool Allows(TankAction action, ITank* tank);

private:
    struct ActionView;
    void AddButton(const Box& at, TankAction action);
    void OnClicked(TankAction action);
    void ShowPicture(const Ref<ITank>& tank);

    WeakRef<ITank> tank_;
};

}
