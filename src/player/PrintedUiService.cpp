#include "player/PrintedUiService.h"
#include "api/IGameState.h"
#include "api/kinds/FailureCode.h"
#include "base/Result.h"
#include "core/texts/LocalizedText.h"
#include <cstdio>

namespace game {

void PrintedUiService::ShowNotice(const Text& notice) { std::puts(notice->GetString().c_str()); }

void PrintedUiService::FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>&)> done) {
    done(Outcome::FromMessage("A game can't be fetched without screens.", ToStatus(FailureCode::GameState)));
}

void PrintedUiService::ConfirmWaterAction(std::function<void(bool)> answer) {
    ShowNotice(LocalizedText::Create("Water.UpgradeQuestion", context_));
    std::puts("Yes.");
    answer(true);
}

}
