/*
 * Builds the shared part of the options that the content derives its own from. Each constructor
 * gets the title and description keys from the option's code through a key family, and a choice
 * list also makes one choice object for each value offered. FindChoice leads from a value to its
 * object, which can then be passed to Set; that asks CanSet before it calls Apply.
 */
#include "settings/options/ContentOptions.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/KeyFamily.h"

namespace game {
namespace {

constexpr KeyFamily<ToggleSetting> ToggleKeys{"Toggle"};
constexpr KeyFamily<WorldLevelOption> LevelKeys{"Level"};
constexpr KeyFamily<WorldChoiceOption> ChoiceOptionKeys{"ChoiceOption"};
constexpr KeyFamily<WorldChoice> ChoiceKeys{"Choice"};

Ref<IChoice> MakeChoice(ServiceContainer& context, WorldChoice value) {
    return New<Choice<WorldChoice>>(value, LocalizedText::Create(ChoiceKeys.Of(value), context));
}

}

CodedOption::CodedOption(ToggleSetting code, TypedValue identity)
    : BoolEntryBase({std::move(identity), ToggleKeys.Of(code), ToggleKeys.Of(code, ".Hint")}), code_(code) {}

RangedOption::RangedOption(WorldLevelOption code, TypedValue identity, FloatRange range)
    : SliderEntryBase({std::move(identity), LevelKeys.Of(code), LevelKeys.Of(code, ".Hint")}), code_(code), range_(range) {}

ChoiceListOption::ChoiceListOption(ServiceContainer& context, WorldChoiceOption code, TypedValue identity,
                                   std::span<const WorldChoice> values, WorldChoice selected)
    : ChoiceEntryBase({std::move(identity), ChoiceOptionKeys.Of(code), ChoiceOptionKeys.Of(code, ".Hint")}), code_(code) {
    for (auto value : values) choices_.push_back(MakeChoice(context, value));
    selected_ = FindChoice(selected);
    // Gives Current a choice even when the selection is not offered, say SyncOff with the values
    // of MusicModes. CanSet refuses this choice, as it is not in choices_.
    if (!selected_) selected_ = MakeChoice(context, selected);
}

Ref<IChoice> ChoiceListOption::FindChoice(WorldChoice value) const {
    // From needs no null check here, since the constructor fills choices_ with choices of
    // WorldChoice alone.
    auto found = std::ranges::find(choices_, value, [](auto& choice) { return Choice<WorldChoice>::From(choice)->Value(); });
    return found == choices_.end() ? nullptr : *found;
}

SettingStatus ChoiceListOption::CanSet(const Ref<IChoice>& choice) const {
    return std::ranges::find(choices_, choice) == choices_.end() ? SettingStatus::Refused : SettingStatus::Accepted;
}

SettingStatus ChoiceListOption::Apply(const Ref<IChoice>& choice) {
    selected_ = choice;
    return SettingStatus::Accepted;
}

}
