/*
 * Translates at the time of the call, so results follow the current language.
 */
#include "core/texts/LocalizedText.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"

namespace game {

std::string LocalizedText::GetString() const { return context_.Resolve<ITextService>().Translate(key_, arguments_); }

bool LocalizedText::Equals(const IText& other) const {
    auto localized = dynamic_cast<const LocalizedText*>(&other);
    // The keys are compared first, which spares two translations when they differ. Arguments count
    // only through the strings they produce.
    return localized && localized->key_ == key_ && localized->GetString() == GetString();
}

}
