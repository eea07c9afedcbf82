/*
 * Supplies default names and length limits by record kind. Tanks and dive sites get a number that
 * is worked out anew from the names in the current game, so no counter has to be saved; the other
 * kinds get a fixed text or an empty one.
 */
#include "records/naming/FieldTextRules.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "base/StoredText.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include <algorithm>
#include <iterator>

namespace game {

Text FieldTextRules::DefaultText(RecordKind kind) const {
    switch (kind) {
        case RecordKind::Tank:
        case RecordKind::DiveSite: return NumberedText(kind, NextNumber(kind));
        case RecordKind::BredSpecies: return LocalizedText::Create("Name.BredSpecies", context_);
        case RecordKind::Game: return LocalizedText::Create("Name.Game", context_);
        default: return PlainText::Empty();
    }
}

int FieldTextRules::MaxLength(RecordKind kind) const {
    switch (kind) {
        case RecordKind::Tank:
        case RecordKind::Game:
        case RecordKind::DiveSite: return 30;
        case RecordKind::BredSpecies: return 40;
        default: return 20;
    }
}

Text FieldTextRules::NumberedText(RecordKind kind, int number) const {
    return LocalizedText::Create(kind == RecordKind::DiveSite ? "Name.DiveSite" : "Name.Tank", context_, TextParam::FromInt(number));
}

int FieldTextRules::NextNumber(RecordKind kind) const {
    constexpr int maxNumber = 9999;   // a player may have typed any
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    int highest = 0;
    // Without a current game there are no names, and the first number is 1.
    for (auto& name : game ? game->NamesOf(kind) : std::vector<std::string>()) {
        std::string digits;
        std::ranges::copy_if(name, std::back_inserter(digits), [](char sign) { return sign >= '0' && sign <= '9'; });
        const int number = StoredText::ToNumber<int>(digits).value_or(0);
        // Building the default name again tells it from a typed one: "Tank 3" counts as 3, but
        // "Reef 7" differs from "Tank 7" and is ignored. A name without digits yields 0 and can't
        // raise the highest.
        if (number <= maxNumber && NumberedText(kind, number)->GetString() == name) highest = std::max(highest, number);
    }
    return highest + 1;
}

}
