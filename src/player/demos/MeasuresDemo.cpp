#include "core/texts/ITextService.h"
#include "player/demos/Demos.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/ValueText.h"
#include <cstdio>

namespace game {

void PlayMeasuresDemo(ServiceContainer& services) {
    auto& languages = services.Resolve<ILanguageSettings>();
    auto own = languages.CurrentLanguage();
    for (Language language : {0, 1}) {
        languages.SetLanguage(language);
        std::printf("As a player with the culture %s reads it:\n", languages.Culture().c_str());
        for (auto [kind, value] : {std::pair(QuantityKind::Temperature, 25.5), {QuantityKind::Ph, 7.2}, {QuantityKind::Light, 42.0}})
            std::printf("  %s\n", ValueText(kind, services).Build(value, {.precision = 1})->GetString().c_str());
        std::printf("  %s\n", ValueText(QuantityKind::Temperature, services).FormatPreferredRange({22, 26.5}, 1)->GetString().c_str());
        std::printf("  Tank: %s\n", VolumeLimitText(200, services)->GetString().c_str());
    }
    languages.SetLanguage(own);
}

}
