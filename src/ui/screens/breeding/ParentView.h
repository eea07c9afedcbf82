#pragma once
#include "modules/fish/SpeciesLink.h"
#include "ui/lists/DragSource.h"
#include "ui/lists/GraphicStyleBinding.h"

namespace game {

/// Shows one parent of a breed, or a hint while there is none.
class ShownParentView : public ContextBehaviour {
public:
    // Parts of the prefab
    Ref<TextLabel> caption;
    Ref<GraphicStyleBinding> picture;
    Ref<TextLabel> name;   ///< or the hint

    static Ref<ShownParentView> AddTo(const Box& at);

    /// Null shows the hint.
    void Show(const Ref<SpeciesLink>& species);
    const Ref<SpeciesLink>& Species() const { return species_; }

protected:
    struct Keys {
        std::string_view caption;
        std::string_view hint;
    };
    virtual Keys TextKeys() const { return {"Breeding.ShownParent", "Breeding.ShownParentHint"}; }
    /// Returns the row with the caption.
    Box Build(const Box& card);

private:
    Ref<SpeciesLink> species_;
};

/// A place to which the player drags a parent.
class ParentSlotView final : public ShownParentView {
public:
    Ref<engine::Button> clearButton;

    /// Whether the species can be put here now, and what happens if the player tries all the same. Must not be empty.
    std::function<bool(const Ref<SpeciesLink>& species)> accepts;
    std::function<void(const Ref<SpeciesLink>& species)> refused;
    /// Called after the player has put a species here or taken it away. Must not be empty.
    std::function<void()> changed;

    static Ref<ParentSlotView> AddTo(const Box& at);

    void Update() override { clearButton->GetGameObject().SetActive(bool(Species())); }

private:
    Keys TextKeys() const override { return {"Breeding.ParentSlot", "Breeding.DropSlotHint"}; }
    void Put(const Ref<SpeciesLink>& species);
    void OnClear() { Put({}); }
};

}
