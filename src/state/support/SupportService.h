#pragma once
#include "base/FunctionRef.h"
#include "state/support/ISupportService.h"

namespace game {

class TypedValue;

/// Runs each request as an operation with a progress screen.
class SupportService final : public ISupportService {
public:
    /// The web service takes only reports below this size, in bytes.
    static constexpr std::size_t ReportSizeLimit = 1'048'388;

    explicit SupportService(ServiceContainer& context) : context_(context) {}

    std::string ReportText() const override;
    Ref<AsyncResult<SaveResult>> PrepareReport() override;
    Ref<AsyncResult<LoadResult<GameStateSnapshot>>> FetchState() override;

    /// For as long as the game is too large, drops all tanks but `target`, then the water's history, then the tally.
    static void Shrink(GameStateSnapshot& game, const TypedValue& target, FunctionRef<bool()> isTooLarge);

private:
    ServiceContainer& context_;
};

}
