#include "content/BuiltInOptions.h"
#include "base/EnumName.h"

namespace game {
namespace {

struct ToggleRow {
    ToggleSetting code;
    bool isOn = true;
    bool isFixed = false;
};
constexpr ToggleRow Toggles[] = {
    {.code = ToggleSetting::Bloom, .isFixed = true}, {.code = ToggleSetting::LightEffects, .isOn = false, .isFixed = true},
    {.code = ToggleSetting::Tessellation},           {.code = ToggleSetting::LensDirt},
    {.code = ToggleSetting::FishPlantCollisions},    {.code = ToggleSetting::LiveReflections},
    {.code = ToggleSetting::DepthOfField},           {.code = ToggleSetting::Haze},
    {.code = ToggleSetting::PlantCollisions},        {.code = ToggleSetting::MoreFish, .isOn = false},
};

struct LevelRow {
    WorldLevelOption code;
    float value;
    float maximum;
    /// The slider starts at 0 whatever this is.
    float lowestAccepted = 0;
};
constexpr LevelRow Levels[] = {
    {.code = WorldLevelOption::MasterVolume, .value = 10, .maximum = 255},
    {.code = WorldLevelOption::EffectsVolume, .value = 100, .maximum = 300},
    {.code = WorldLevelOption::MusicVolume, .value = 200, .maximum = 400, .lowestAccepted = 50},
    {.code = WorldLevelOption::CameraSpeed, .value = 1, .maximum = 1},
    {.code = WorldLevelOption::AmbientVolume, .value = 100, .maximum = 200},
};

struct ChoiceRow {
    WorldChoiceOption code;
    std::span<const WorldChoice> values;
    WorldChoice selected;
};
using namespace WorldChoices;
constexpr ChoiceRow ChoiceLists[] = {
    {.code = WorldChoiceOption::MusicMode, .values = MusicModes, .selected = MusicInFrontView},
    {.code = WorldChoiceOption::VerticalSync, .values = SyncModes, .selected = SyncEveryThird},
    {.code = WorldChoiceOption::Shading, .values = ShadingModes, .selected = ShadingSimple},
};

TypedValue IdentityOf(auto code) { return {IdentityKind::WorldOption, std::string(EnumName(code))}; }
SettingStatus AcceptedIf(bool isAccepted) { return isAccepted ? SettingStatus::Accepted : SettingStatus::Refused; }

class BuiltInToggleOption final : public CodedOption {
public:
    explicit BuiltInToggleOption(const ToggleRow& row) : CodedOption(row.code, IdentityOf(row.code)), row_(row) {}
    bool Current() const override { return row_.isOn; }
    SettingStatus CanSet(const bool& isOn) const override { return AcceptedIf(!row_.isFixed || isOn == row_.isOn); }

private:
    SettingStatus Apply(const bool& isOn) override {
        row_.isOn = isOn;
        return SettingStatus::Accepted;
    }

    ToggleRow row_;
};

class BuiltInLevelOption final : public RangedOption {
public:
    explicit BuiltInLevelOption(const LevelRow& row) : RangedOption(row.code, IdentityOf(row.code), {0, row.maximum}), row_(row) {}
    float Current() const override { return row_.value; }
    SettingStatus CanSet(const float& value) const override { return AcceptedIf(value >= row_.lowestAccepted && Range().Contains(value)); }

private:
    SettingStatus Apply(const float& value) override {
        row_.value = value;
        return SettingStatus::Accepted;
    }

    LevelRow row_;
};

class ChoiceListDefinition final : public ChoiceListOption {
public:
    ChoiceListDefinition(ServiceContainer& context, const ChoiceRow& row)
        : ChoiceListOption(context, row.code, IdentityOf(row.code), row.values, row.selected) {}
};

}

BuiltInOptions::BuiltInOptions(ServiceContainer& context) {
    for (auto& row : Toggles) toggles_.Add(row.code, New<BuiltInToggleOption>(row));
    for (auto& row : Levels) levels_.Add(row.code, New<BuiltInLevelOption>(row));
    for (auto& row : ChoiceLists) choices_.Add(row.code, New<ChoiceListDefinition>(context, row));
}

Ref<CodedOption> BuiltInOptions::FindToggleOption(ToggleSetting code) { return FindOption(toggles_, code); }
Ref<RangedOption> BuiltInOptions::FindLevelOption(WorldLevelOption code) { return FindOption(levels_, code); }
Ref<ChoiceListOption> BuiltInOptions::FindChoiceOption(WorldChoiceOption code) { return FindOption(choices_, code); }

}
