/*
 * Fills a drop-down list from a choice option and hands the player's pick back to it. The list is
 * built anew for each option and after a pick, from what the option then reports.
 */
#include "ui/fields/OptionChoice.h"
#include "api/IUiService.h"
#include "core/ServiceContainer.h"
#include "core/texts/LocalizedText.h"
#include "records/RecordTexts.h"

namespace game {

void OptionChoice::SetOption(const Ref<ChoiceEntryBase>& option) {
    option_ = option;
    Refresh();
}

void OptionChoice::Refresh() {
    if (!option_) return Clear();
    auto textOf = [&](const std::string& key) { return key.empty() ? PlainText::Empty() : LocalizedText::Create(key, Context()); };
    Show(ChoiceList<Ref<IChoice>>{
        .title = textOf(option_->TitleKey()),
        .values = option_->GetChoices(),
        .current = option_->Current(),
        .label = [](const Ref<IChoice>& choice, ServiceContainer&) { return choice->Label(); },
        .chosen = [this](const Ref<IChoice>& choice) { OnChosen(choice); },
    });
    hoverText = textOf(option_->DescriptionKey());
}

void OptionChoice::OnChosen(const Ref<IChoice>& choice) {
    auto option = option_;   // the choice may change the language, or close the page
    auto status = option->Set(choice);
    if (status != SettingStatus::Accepted) Context().Resolve<IUiService>().ShowWarning(TextOf(status, {}, Context()));
    // This runs after a refusal too, which puts the list back to the choice that the option has
    // kept. If another option was set meanwhile, SetOption has already shown that one.
    if (engine::Alive(this) && option == option_) Refresh();
}

}
