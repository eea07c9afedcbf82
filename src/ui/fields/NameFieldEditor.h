#pragma once
#include "core/texts/ITextService.h"
#include "records/naming/FieldBinding.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

/// What the name belongs to. A fixed one is only shown.
enum class NameFieldKind : std::uint8_t {
    NewTank,
    Tank,
    FixedTank,
    Breed,
    FixedBreed,
    NewGame,
    Game,
    FixedGame,
    NewDiveSite,
    DiveSite,
    FixedDiveSite
};

/// Shows the name of an object, and renames it:
///
///     panel->name = NameFieldEditor::AddTo(column, NameFieldKind::Tank);
///     panel->name->SetItem(tank);
///
/// After each edit it shows the name that the object has kept.
class NameFieldEditor final : public HoverView {
public:
    // Parts of the prefab. The label may be missing.
    Ref<TextLabel> label;
    Ref<engine::InputField> field;

    static Ref<NameFieldEditor> AddTo(const Box& box, NameFieldKind kind);
    void SetKind(NameFieldKind kind);

    /// Shows another object, or none. It has a `Name()`, and is known weakly.
    template <class Named> void SetItem(const Ref<Named>& item) { Follow(item, item ? &item->Name() : nullptr); }
    /// Shows a name that is a part of `owner`, which is known weakly.
    void SetName(const Ref<Shared>& owner, FieldBinding& name) { Follow(owner, &name); }

    void Start() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void OnDestroy() override { Follow({}, nullptr); }

private:
    void Follow(const Ref<Shared>& item, FieldBinding* name);
    /// Returns null once the object is gone.
    FieldBinding* Name() const { return item_.Peek() ? name_ : nullptr; }
    void OnNameChanged() { isStale_ = true; }
    /// A tank that the player hasn't named has a name in each language.
    void OnLanguageChanged(Language) { isStale_ = name_ != nullptr; }
    void OnEndEdit(const std::string& text);
    void ShowName();
    void ShowKind();

    NameFieldKind kind_ = NameFieldKind::FixedTank;
    WeakRef<Shared> item_;
    FieldBinding* name_ = nullptr;   ///< a part of the item
    bool isStale_ = false;
    WeakRef<ITextService> texts_;   ///< whose language it follows
};

}
