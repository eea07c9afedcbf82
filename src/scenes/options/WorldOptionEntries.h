#pragma once
#include "scenes/options/StoredOptions.h"

// The rows of the options screen that show and set the world's values. They keep no value themselves, and require a world.
namespace game {

class WorldToggleEntry final : public CodedOption {
public:
    explicit WorldToggleEntry(WorldToggleOption option);

    /// Logs an error and returns false for a switch that the world doesn't have.
    bool Current() const override;
    SettingStatus CanSet(const bool&) const override { return SettingStatus::Accepted; }

private:
    SettingStatus Apply(const bool& isOn) override;

    const WorldToggleOption option_;
};

class WorldLevelEntry final : public RangedOption {
public:
    explicit WorldLevelEntry(WorldLevelOption option);

    float Current() const override;
    /// Refuses only what is not finite: the world clamps.
    SettingStatus CanSet(const float& level) const override;

private:
    SettingStatus Apply(const float& level) override;
};

class WorldChoiceEntry final : public ChoiceListOption {
public:
    /// `fallback` is shown while the world's mode is none of the choices.
    WorldChoiceEntry(ServiceContainer& context, WorldChoiceOption option, std::span<const WorldChoice> choices, WorldChoice fallback);

    WorldChoice GetIndex() const;
    Ref<IChoice> Current() const override { return FindChoice(GetIndex()); }

private:
    SettingStatus Apply(const Ref<IChoice>& choice) override;

    const WorldChoice fallback_;
};

}
