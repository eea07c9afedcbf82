#include "records/naming/FieldTextRules.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"

namespace game {

Text FieldTextRules::DefaultText(RecordKind kind) const {
    switch (kind) {
        case RecordKind::Tank: return LocalizedText::Create("Name.Tank", context_, TextParam::FromInt(NextNumber(kind)));
        case RecordKind::BredSpecies: return LocalizedText::Create("Name.BredSpecies", context_);
        case RecordKind::Game: return LocalizedText::Create("Name.Game", context_);
        case RecordKind::DiveSite: return TextFactory::FromPlainString("Dive site " + std::to_string(NextNumber(kind)));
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

int FieldTextRules::NextNumber(RecordKind kind) const {
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    if (!game || (kind == RecordKind::DiveSite && game->GetOptions().CheckDiveSites() != OptionStatus::Allowed)) return 1;
    return game->CountOf(kind) + 1;
}

}
