/*
 * Shows a name in an input field and writes edits back to it. Start fills in the label and hint
 * for the kind, and Follow ties the editor to one name at a time. A change of the name or of the
 * language only sets a flag; Update then redraws the text once the field isn't selected. An edit
 * goes the other way: it is offered to the name, and the field is filled again from whatever the
 * name holds.
 */
#include "ui/fields/NameFieldEditor.h"
#include "base/EnumName.h"
#include "core/ServiceContainer.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "engine/ui/events/EventSystem.h"
#include "ui/fields/ControlHook.h"

namespace game {

namespace {

struct NameFieldFacts {
    NameFieldKind kind;
    std::string_view labelKey;
    std::string_view hintKey;   ///< empty: the name is fixed
};
// clang-format off
constexpr NameFieldFacts NameFields[] = {
    {NameFieldKind::NewTank,       "Common.NameField", "Tank.NewNameHint"},
    {NameFieldKind::Tank,          "Common.NameField", "Tank.RenameHint"},
    {NameFieldKind::FixedTank,     "Common.NameField", {}},
    {NameFieldKind::Breed,         "Common.NameField", "Breeding.RenameHint"},
    {NameFieldKind::FixedBreed,    "Common.NameField", {}},
    {NameFieldKind::NewGame,       "Game.NameField",   "Game.NewNameHint"},
    {NameFieldKind::Game,          "Game.NameField",   "Game.RenameHint"},
    {NameFieldKind::FixedGame,     "Game.NameField",   {}},
    {NameFieldKind::NewDiveSite,   "Common.NameField", "Dive.NewNameHint"},
    {NameFieldKind::DiveSite,      "Common.NameField", "Dive.RenameHint"},
    {NameFieldKind::FixedDiveSite, "Common.NameField", {}},
};
// clang-format on
static_assert(HasRowForEachKind(NameFields));

}

Ref<NameFieldEditor> NameFieldEditor::AddTo(const Box& box, NameFieldKind kind) {
    auto column = box.Column({.spacing = Style::Tight});
    auto editor = column.Add<NameFieldEditor>();
    editor->label = column.Label(TextLook::Caption);
    editor->field = column.Field({});
    editor->field->selectsAllAtFirst = true;
    editor->field->onEndEdit.Add(Bind<&NameFieldEditor::OnEndEdit>(editor.Get()));
    ControlHook::AddTo(*editor->field);
    editor->kind_ = kind;
    return editor;
}

void NameFieldEditor::SetKind(NameFieldKind kind) {
    kind_ = kind;
    // Before Start the kind is only stored, and Start shows it.
    if (HasStarted()) ShowKind();
}

void NameFieldEditor::Start() { ShowKind(); }

void NameFieldEditor::OnEnable() {
    auto texts = FindContext() ? FindContext()->Find<ITextService>() : nullptr;
    if (texts) texts->LanguageChanged().Add(Bind<&NameFieldEditor::OnLanguageChanged>(this));
    texts_ = texts;
    isStale_ = name_ != nullptr;   // the language may have changed meanwhile
}

void NameFieldEditor::OnDisable() {
    HoverView::OnDisable();
    // The service is known weakly, so it may be gone by now, and its event with it.
    if (auto texts = texts_.Lock()) texts->LanguageChanged().Remove(Bind<&NameFieldEditor::OnLanguageChanged>(this));
}

void NameFieldEditor::ShowKind() {
    // The result is dereferenced without a check: this relies on the table having a row for the
    // kind, which the static_assert demands.
    auto& facts = *std::ranges::find(NameFields, kind_, &NameFieldFacts::kind);
    if (engine::Alive(label)) label->Show(LocalizedText::Create(facts.labelKey, Context()));
    hoverText = facts.hintKey.empty() ? PlainText::Empty() : LocalizedText::Create(facts.hintKey, Context());
    // An empty hint key locks the field: FixedTank has a label but takes no input.
    field->SetInteractable(!facts.hintKey.empty());
}

void NameFieldEditor::Follow(const Ref<Shared>& item, FieldBinding* name) {
    const auto handler = Bind<&NameFieldEditor::OnNameChanged>(this);
    // Must come before item_ and name_ are replaced, as Name() reads both. If the former item is
    // gone it returns null, so the pointer into that item isn't touched.
    if (auto former = Name()) former->Changes().Remove(handler);
    item_ = item;
    name_ = name;
    if (name) {
        name->Changes().Add(handler);
        field->characterLimit = name->MaxLength();
    }
    // OnDestroy also comes through here, when the field may already be destroyed.
    if (engine::Alive(field)) ShowName();
}

void NameFieldEditor::Update() {
    // what is being typed stays
    if (isStale_ && engine::EventSystem::Current().Selected() != &field->GetGameObject()) ShowName();
}

void NameFieldEditor::OnEndEdit(const std::string& text) {
    auto name = Name();
    // Unchanged text isn't set again. The result of TrySetText can be ignored, because ShowName
    // reads back what the name has kept.
    if (name && text != name->GetText()->GetString()) name->TrySetText(TextFactory::FromPlainString(text));
    ShowName();
}

void NameFieldEditor::ShowName() {
    isStale_ = false;
    auto name = Name();
    field->SetText(name ? name->GetText()->GetString() : std::string());
}

}
