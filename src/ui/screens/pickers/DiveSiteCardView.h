#pragma once
#include "modules/dives/DiveSite.h"
#include "ui/fields/NameFieldEditor.h"
#include "ui/lists/GraphicStyleBinding.h"

namespace game {

enum class DiveSiteAction : std::uint8_t { Choose, Copy, Remove, SaveToFile };
inline constexpr std::size_t DiveSiteActionCount = 4;

/// The dive site that is selected in the picker: its picture, its name, and a button for each action.
class DiveSiteCardView final : public ContextBehaviour {
public:
    // Parts of the prefab
    Ref<GraphicStyleBinding> picture;
    Ref<NameFieldEditor> name;
    Ref<TextLabel> water;                                       ///< or what to do while no site is selected
    std::array<Ref<TextButton>, DiveSiteActionCount> buttons;   ///< in the order of `DiveSiteAction`
    Ref<HoverView> copyHint;                                    ///< why no copy can be made

    /// Called with the site that is shown.
    std::function<void(DiveSiteAction action, const Ref<DiveSite>& site)> clicked;

    static Ref<DiveSiteCardView> AddTo(const Box& at);
    /// Null shows an empty card.
    void Show(const Ref<DiveSite>& site);

    /// Returns whether the site allows the action now. Null allows none.
    static bool Allows(DiveSiteAction action, const DiveSite* site);

private:
    void OnChoose() { OnClicked(DiveSiteAction::Choose); }
    void OnCopy() { OnClicked(DiveSiteAction::Copy); }
    void OnRemove() { OnClicked(DiveSiteAction::Remove); }
    void OnSave() { OnClicked(DiveSiteAction::SaveToFile); }
    void OnClicked(DiveSiteAction action);

    WeakRef<DiveSite> site_;
};

}
