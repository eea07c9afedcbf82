#pragma once
#include "base/Errors.h"
#include "settings/options/IOptionsService.h"
#include "settings/options/OptionEntries.h"
#include "ui/fields/OptionChoice.h"
#include "ui/fields/ValueEditor.h"
#include "ui/switches/FlagToggleView.h"

namespace game {

/// Connects the widgets of an options page with the options:
///
///     OptionBinding::Bind(*panel->beginsWatching, OptionBinding::Find<BoolEntryBase>(OptionKind::StartWatching, context), context);
///
/// A widget without an option stays off.
namespace OptionBinding {

/// Returns null when there is no such option. Throws CastError when it is of another type.
template <class Option> Ref<Option> Find(OptionKind kind, ServiceContainer& context) {
    auto option = context.Resolve<IOptionsService>().GetOption(kind);
    auto found = dynamic_cast<Option*>(option.Get());
    if (option && !found) throw CastError("The option " + option->TitleKey() + " needs another widget.");
    return found;
}

void Bind(FlagToggleView& toggle, const Ref<BoolEntryBase>& option, ServiceContainer& context);
void Bind(ValueEditor& editor, const Ref<SliderEntryBase>& option, ServiceContainer& context);
void Bind(OptionChoice& choice, const Ref<ChoiceEntryBase>& option, ServiceContainer& context);
/// The button runs the option's action. Bind it once. Throws NullReferenceError without an option.
void Bind(TextButton& button, const Ref<ActionOptionEntry>& option, ServiceContainer& context);

/// Adds the widget that the option's type needs, and connects it.
void AddRow(const Box& at, const Ref<IOptionEntry>& option, ServiceContainer& context);

}

}
