#pragma once
#include "tank/ITank.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

enum class SetupPurpose : std::uint8_t { Buy, Change };

/// Opens the screen on which the player tries out a fish or a decoration before it is bought or changed. The screen changes only the
/// candidate, which is in no tank:
///
///     auto request = New<SetupRequest<Fish>>(ScreenId::FishSetup, SetupPurpose::Buy, candidate, tank);
///     request->confirm = [=](const SetupRequest<Fish>& request, int count) { return Buy(request.candidate, count); };
template <class Record> struct SetupRequest final : ScreenRequest {
    /// Takes over what the player has confirmed. Returns false if the screen is to stay open.
    using ConfirmFunction = std::function<bool(const SetupRequest& request, int count)>;

    const SetupPurpose purpose;
    const Ref<Record> candidate;
    const WeakRef<ITank> tank;
    int maxCount = 1;               ///< how many the player may choose
    bool startsWithNeeds = false;   ///< shows how the water suits the record first
    ConfirmFunction confirm;

    SetupRequest(ScreenId screen, SetupPurpose purpose, const Ref<Record>& candidate, const Ref<ITank>& tank)
        : ScreenRequest(tank->Context(), screen), purpose(purpose), candidate(candidate), tank(tank), size_(candidate->Size()) {}

    /// Whether the player has chosen another size than the one that was shown first.
    bool HasNewSize() const { return candidate->Size() != size_; }

private:
    const float size_;
};

}
