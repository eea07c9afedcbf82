#pragma once
#include "api/IUnitChoices.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"

namespace game {

/// Returns the default units for a language.
UnitChoices UsualUnits(Language language);

/// The default units of the current language, for players who have not chosen their own.
class LanguageUnits final : public IUnitChoices {
public:
    explicit LanguageUnits(ServiceContainer& context) : context_(context) {}
    UnitChoices Units() const override { return UsualUnits(context_.Resolve<ILanguageSettings>().CurrentLanguage()); }

private:
    ServiceContainer& context_;
};

}
