#pragma once
#include "core/values/ColourMapping.h"
#include "tank/ITank.h"
#include "ui/actions/Refusal.h"
#include "ui/fields/ValueEditor.h"
#include "ui/screens/inspectors/ChoiceButton.h"
#include "ui/service/UiService.h"
#include "ui/switches/IFlagSource.h"
#include "ui/switches/RowOwners.h"
#include "ui/views/ActionButtonView.h"
#include <optional>
#include <span>

namespace game {

/// What an inspector shows, as its rows see it.
template <class Subject> struct Inspected {
    UiService& ui;
    Ref<Subject> subject;
    Ref<ITank> tank;   ///< null only where the player can look at something else

    ServiceContainer& Context() const { return subject->Context(); }
};

/// A button. It is off exactly when its action would be refused, and says why.
template <class Subject> struct InspectorAction {
    using It = const Inspected<Subject>&;

    ActionButtonLook look = ActionButtonLook::Tile;   ///< neighbours of the look `Tile` share a row
    Icon icon = Icon::None;
    std::string_view captionKey;
    std::string_view hintKey;
    void (*run)(It it) = nullptr;
    Refusal (*refusal)(It it) = nullptr;   ///< missing: never
    bool (*isShown)(It it) = nullptr;      ///< missing: always
};

/// The buttons that step through the variants of the subject. They are shown only if there are several.
template <class Subject> struct InspectorSteps {
    using It = const Inspected<Subject>&;

    bool (*hasOthers)(It it) = nullptr;   ///< missing: the panel has no such buttons
    void (*step)(It it, ListDirection direction) = nullptr;
    Refusal (*refusal)(It it, ListDirection direction) = nullptr;
};

/// Something that the player picks from a list: a material, a coating, a room.
template <class Subject> struct InspectorChoice {
    using It = const Inspected<Subject>&;
    struct Present {
        Text name;   ///< null: nothing is chosen
        Ref<engine::Texture> picture = {};
    };

    ChoiceButton::Look look = ChoiceButton::Look::Picture;   ///< neighbours with pictures share a row
    std::string_view captionKey;
    std::string_view hintKey;
    Present (*present)(It it) = nullptr;
    void (*choose)(It it) = nullptr;
    Refusal (*refusal)(It it) = nullptr;
    bool (*isShown)(It it) = nullptr;
};

/// A colour that the player chooses within its rules.
template <class Subject> struct InspectorColour {
    using It = const Inspected<Subject>&;

    std::string_view captionKey;
    std::string_view hintKey;
    std::optional<engine::Color32> (*value)(It it) = nullptr;   ///< nothing: there is none to choose
    ColourMapping (*rules)(It it) = nullptr;
    /// Pays for the colour and counts it.
    void (*set)(It it, engine::Color32 colour) = nullptr;
};

/// Names the same values at each call.
using InspectorSources = std::function<void(const RowObserver& observe)>;

/// A number. Its texts come from its host.
template <class Subject> struct InspectorEditor {
    ValueEditor::Parts parts = {};
    Ref<IValueHost> (*host)(const Inspected<Subject>& it) = nullptr;
    bool (*isShown)(const Inspected<Subject>& it) = nullptr;
};

template <class Subject> using InspectorSwitch = Ref<IFlagSource> (*)(const Inspected<Subject>& it);

/// All that an inspector shows and does, from top to bottom. Every inspector is such a constant in the file of its topic.
template <class Subject> struct InspectorFacts {
    using It = const Inspected<Subject>&;

    std::string_view headingKey = {};
    Text (*name)(It it) = nullptr;   ///< the heading, where there is no key for it
    /// Returns what the player has selected, or null.
    Ref<Subject> (*find)(UiService& ui) = nullptr;
    /// The record that is shown, where the subject is the tank that holds it. Null for an empty place.
    Ref<Shared> (*part)(It it) = nullptr;
    /// Where the subject or that record is removed or exchanged: the panel follows at once.
    void (*exchanges)(It it, const RowObserver& observe) = nullptr;
    /// What else the rows below depend on. Called again for another record, and then names its values.
    InspectorSources (*changes)(It it) = nullptr;

    /// For subjects that can be locked: a button beside the heading.
    void (*toggleLock)(It it) = nullptr;
    std::span<const InspectorChoice<Subject>> choices = {};
    std::span<const InspectorEditor<Subject>> editors = {};
    std::span<const InspectorColour<Subject>> colours = {};
    std::span<const InspectorSwitch<Subject>> switches = {};
    InspectorSteps<Subject> steps = {};
    bool hasMoves = false;   ///< buttons that move a decoration
    std::span<const InspectorAction<Subject>> actions = {};
};

}
