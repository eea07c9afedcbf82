/*
 * Ties the rows of the options screen to the world: reading and setting both go through
 * OptionBindings under the entry's code. A row therefore shows a change made elsewhere, such as by
 * a loaded file, without being told. The toggle entry keeps its option besides the base's code,
 * because that code is the screen's number and not the world's.
 */
#include "scenes/options/WorldOptionEntries.h"
#include "base/EnumName.h"
#include "engine/system/Debug.h"
#include "scenes/options/OptionBindings.h"
#include <cmath>

namespace game {

static TypedValue LabelOf(std::string_view name) { return {IdentityKind::WorldOption, std::string(name)}; }

// The label is the stored number, so HighFishLimit has "14" and renumbering the enumeration would
// change it.
WorldToggleEntry::WorldToggleEntry(WorldToggleOption option)
    : CodedOption(OptionBindings::KeyOf(option), LabelOf(std::to_string(int(option)))), option_(option) {}

bool WorldToggleEntry::Current() const {
    const auto isOn = OptionBindings::Read(option_);
    if (!isOn) engine::Debug::LogError("The world has no switch " + GetIdentity().GetKey() + ".");
    return isOn.value_or(false);
}

SettingStatus WorldToggleEntry::Apply(const bool& isOn) {
    OptionBindings::Write(option_, isOn);
    return SettingStatus::Accepted;
}

WorldLevelEntry::WorldLevelEntry(WorldLevelOption option) : RangedOption(option, LabelOf(EnumName(option)), {0, 1}) {}

float WorldLevelEntry::Current() const { return OptionBindings::Read(Code()); }

// A level of 1.5 passes, but NaN doesn't, since it would slip through a clamp made of comparisons.
SettingStatus WorldLevelEntry::CanSet(const float& level) const {
    return std::isfinite(level) ? SettingStatus::Accepted : SettingStatus::Refused;
}

SettingStatus WorldLevelEntry::Apply(const float& level) {
    OptionBindings::Write(Code(), level);
    return SettingStatus::Accepted;
}

WorldChoiceEntry::WorldChoiceEntry(ServiceContainer& context, WorldChoiceOption option, std::span<const WorldChoice> choices,
                                   WorldChoice fallback)
    : ChoiceListOption(context, option, LabelOf(EnumName(option)), choices, fallback), fallback_(fallback) {}

// The fallback is only shown. The world keeps its unknown mode until a choice is applied.
WorldChoice WorldChoiceEntry::GetIndex() const { return OptionBindings::Read(Code()).value_or(fallback_); }

SettingStatus WorldChoiceEntry::Apply(const Ref<IChoice>& choice) {
    OptionBindings::Write(Code(), Choice<WorldChoice>::From(choice)->Value());
    return SettingStatus::Accepted;
}

}
