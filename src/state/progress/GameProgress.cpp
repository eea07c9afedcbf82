#include "state/progress/GameProgress.h"
#include "text/keys/HelpKeys.h"

namespace game {

GameProgress::GameProgress(IGameState& game, const TallySnapshot& tally)
    : journal_(game, tally, HelpKeys::Tips),
      quotas_(game),
      counters_(game),
      countdowns_(game),
      rewards_(game),
      savedQuotas_(game.Context(), {&quotas_}),
      savedCounters_(game.Context(), {&counters_}),
      savedCountdowns_(game.Context(), {&countdowns_, &rewards_}) {}

void GameProgress::Start() {
    journal_.Start();
    for (auto table : Tables()) table->Start();
}

void GameProgress::Stop() {
    for (auto table : Tables()) table->Stop();
}

void GameProgress::OnSignal() {
    for (auto table : Tables()) table->Signal();
    journal_.Refresh();
}

ISavedState* GameProgress::FindOwner(SavedStateId id) {
    switch (id) {
        case SavedStateId::Quotas: return &savedQuotas_;
        case SavedStateId::Counters: return &savedCounters_;
        case SavedStateId::Countdowns: return &savedCountdowns_;
        case SavedStateId::Journal: return &journal_;
        default: return nullptr;
    }
}

}
