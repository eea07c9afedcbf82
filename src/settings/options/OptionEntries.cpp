/*
 * Turns an option's value into a block of bytes and back, and carries out the actions of the
 * buttons.
 */
#include "settings/options/OptionEntries.h"
#include "api/IUiService.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "settings/options/ContentOptions.h"

namespace game {

// Current is virtual, so an entry that keeps its value elsewhere stores the value found there.
template <class Base> Bytes StoredOption<Base>::SaveValue(ServiceContainer& context) const {
    DataWriter writer(context);
    writer.Fields(Current());
    return writer.Finish();
}

template <class Base> void StoredOption<Base>::LoadValue(ServiceContainer& context, const Bytes& block) {
    // Reading into a local first leaves the option alone when the reader throws. Set then runs the
    // entry's own Apply, with its effects.
    Value value{};
    DataReader(context, block).Fields(value);
    this->Set(value);
}

template class StoredOption<BoolEntryBase>;
template class StoredOption<SliderEntryBase>;

void ActionOptionEntry::Run() const {
    auto& ui = context_.Resolve<IUiService>();
    switch (action_) {
        case OptionAction::About: return ui.OpenAboutScreen();
        case OptionAction::SupportReport: return ui.OfferSupportReport();
        case OptionAction::SuitComputer: return context_.Resolve<IContentOptions>().SuitComputer();
        case OptionAction::EndGame:
            // The callback captures the container, not this entry.
            return ui.ConfirmGameStateChange([&context = context_] { context.Resolve<IUiService>().CloseOptionsScreen(); });
    }
}

}
