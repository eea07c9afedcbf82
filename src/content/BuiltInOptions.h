#pragma once
#include "base/Map.h"
#include "settings/options/ContentOptions.h"

namespace game {

/// The options of graphics and sound in the built-in content. It has no scene, so their values have no effect and are not stored.
class BuiltInOptions final : public IContentOptions {
public:
    explicit BuiltInOptions(ServiceContainer& context);

    Ref<CodedOption> FindToggleOption(ToggleSetting code) override;
    Ref<RangedOption> FindLevelOption(WorldLevelOption code) override;
    Ref<ChoiceListOption> FindChoiceOption(WorldChoiceOption code) override;

    void SuitComputer() override {}

    Bytes ExportState() const override { return {}; }
    void ImportState(const Bytes&, std::uint16_t) override {}
    /// Long enough for what another content has stored, so that the rest of its settings file can be read.
    std::int32_t MaxStateLength() const override { return 65536; }

private:
    Map<ToggleSetting, Ref<CodedOption>> toggles_;
    Map<WorldLevelOption, Ref<RangedOption>> levels_;
    Map<WorldChoiceOption, Ref<ChoiceListOption>> choices_;
};

}
