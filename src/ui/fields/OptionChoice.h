#pragma once
#include "settings/options/OptionEntry.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

/// The drop-down list of an option, with its title.
class OptionChoice final : public HoverView {
public:
    Ref<TextLabel> label;
    Ref<engine::Dropdown> dropdown;

    static Ref<OptionChoice> AddTo(const Box& box);
    /// Shows another option, or none.
    void SetOption(const Ref<ChoiceEntryBase>& option);
    /// Shows the option's choices and its present one again.
    void Refresh();

    void OnEnable() override;
    void OnDisable() override;

private:
    void OnChosen(int index);
    void OnLanguageChanged(Language) { Refresh(); }

    Ref<ChoiceEntryBase> option_;
    WeakRef<ITextService> texts_;   ///< whose language it follows
};

}
