/*
 * Holds the tables that say which key belongs to an action or a group, and which text names it.
 * `LabelOf` turns a key into a text key and that into a localized text. `FollowLayout` replaces
 * the texts behind the letter keys, so the labels change with the player's keyboard while the key
 * codes stay the same.
 */
#include "ui/input/GameKeys.h"
#include "base/Errors.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "engine/input/InputSystem.h"
#include "text/language/TextService.h"
#include "text/messages/GameMessages.h"
#include <algorithm>

namespace game {

using engine::KeyCode;

namespace {

// Indexed by `KeyHintAction`, so the order must be that of the enum. Entries without a comment are
// the `Previous` counterparts of the line above.
constexpr KeyCode ActionKeys[] = {
    KeyCode::Escape,       // Back
    KeyCode::RightArrow,   // NextDecoration
    KeyCode::LeftArrow,
    KeyCode::RightArrow,   // NextFish
    KeyCode::LeftArrow,
    KeyCode::RightArrow,   // NextLamp
    KeyCode::LeftArrow,
    KeyCode::D,            // ToggleGroundView
    KeyCode::H,            // ToggleTank
    KeyCode::K,            // Knock
    KeyCode::F,            // Feed
    KeyCode::RightArrow,   // NextPlace
    KeyCode::LeftArrow,
    KeyCode::R,       // MoveOrTurn
    KeyCode::Space,   // Observe
};
// Checks only the number of entries, 14 + 1 = 15; two swapped ones would still compile.
static_assert(std::size(ActionKeys) == std::size_t(KeyHintAction::Observe) + 1);

constexpr KeyCode ShiftKeys[] = {KeyCode::LeftShift, KeyCode::RightShift};
// `LabelOf` passes the labels on in this order, so swapping two keys here swaps them in the hint
// as well.
constexpr KeyCode DecorationKeys[] = {KeyCode::S, KeyCode::W, KeyCode::D, KeyCode::A, KeyCode::Q, KeyCode::E};
constexpr KeyCode CameraKeys[] = {KeyCode::W, KeyCode::S, KeyCode::A, KeyCode::D, KeyCode::Q, KeyCode::E};
constexpr KeyCode DeletionKeys[] = {KeyCode::Delete, KeyCode::Backspace};

constexpr std::string_view LetterKeys[] = {
    "Control.LetterA", "Control.LetterB", "Control.LetterC", "Control.LetterD", "Control.LetterE", "Control.LetterF", "Control.LetterG",
    "Control.LetterH", "Control.LetterI", "Control.LetterJ", "Control.LetterK", "Control.LetterL", "Control.LetterM", "Control.LetterN",
    "Control.LetterO", "Control.LetterP", "Control.LetterQ", "Control.LetterR", "Control.LetterS", "Control.LetterT", "Control.LetterU",
    "Control.LetterV", "Control.LetterW", "Control.LetterX", "Control.LetterY", "Control.LetterZ",
};

std::string_view LabelKeyOf(KeyCode key) {
    // Relies on consecutive codes from A to Z: D lies 3 after A and gives "Control.LetterD".
    if (key >= KeyCode::A && key <= KeyCode::Z) return LetterKeys[int(key) - int(KeyCode::A)];
    switch (key) {
        case KeyCode::Escape: return "Control.EscapeKey";
        case KeyCode::Space: return "Control.SpaceKey";
        case KeyCode::Delete:
        case KeyCode::Backspace: return "Control.DeleteKey";
        default: return {};
    }
}

}

KeyCode GameKeys::KeyFor(KeyHintAction action) { return ActionKeys[std::size_t(action)]; }

std::span<const KeyCode> GameKeys::KeysOf(KeyGroup group) {
    switch (group) {
        case KeyGroup::Shift: return ShiftKeys;
        case KeyGroup::DecorationMovement: return DecorationKeys;
        case KeyGroup::WalkMovement:
        case KeyGroup::SwimMovement: return CameraKeys;
        case KeyGroup::DecorationDeletion:
        case KeyGroup::FishDeletion: return DeletionKeys;
    }
    // Reached only by a value outside the enum. Each group needs at least one key, as `LabelOf`
    // takes the first.
    return {};
}

void GameKeys::FollowLayout(TextService& texts) {
    auto& labels = engine::InputSystem::Current().LetterLabels();
    TextService::Rows rows;
    // The labels must come in the order A to Z, and there may be no more than the 26 entries of
    // `LetterKeys`.
    for (std::size_t i = 0; i < labels.size(); ++i) rows.emplace(LetterKeys[i], labels[i]);
    texts.Replace(std::move(rows));
}

Text GameKeys::LabelOf(KeyCode key, ServiceContainer& context) {
    auto label = LabelKeyOf(key);
    return label.empty() ? PlainText::Empty() : LocalizedText::Create(label, context);
}

Text GameKeys::LabelOf(KeyGroup group, ServiceContainer& context) {
    auto keys = KeysOf(group);
    std::array<Text, 6> labels;
    // Six keys mean a movement. `DecorationDeletion` has two, so it gets the label of `Delete`.
    if (keys.size() != labels.size()) return LabelOf(keys.front(), context);
    std::ranges::transform(keys, labels.begin(), [&](KeyCode key) { return LabelOf(key, context); });
    return group == KeyGroup::DecorationMovement ? DecorationKeysText(labels, context) : MovementKeysText(labels, context);
}

}
