#pragma once
#include "settings/options/OptionEntry.h"
#include "ui/fields/ChoiceView.h"

namespace game {

/// The drop-down list of an option, with its title.
class OptionChoice final : public ChoiceView {
public:
    static Ref<OptionChoice> AddTo(const Box& box) { return AddView<OptionChoice>(box); }
    /// Shows another option, or none.
    void SetOption(const Ref<ChoiceEntryBase>& option);
    /// Shows the option's choices and its present one again.
    void Refresh();

private:
    void OnChosen(const Ref<IChoice>& choice);

    Ref<ChoiceEntryBase> option_;
};

}
