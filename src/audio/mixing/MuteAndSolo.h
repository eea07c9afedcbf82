#pragma once
#include <string_view>

namespace game {

class AudioManager;

/// Whether an operation ends with `MuteAndSolo::RefreshMuteSolo`, or leaves that to the end of a series.
enum class SoloRule { Apply, Defer };

/// Silences groups and buses. Their voices play on unheard, and keep their volume. A group is never both muted and soloed.
/// A bus passes its mute or solo on to its groups; each can then be changed by itself.
class MuteAndSolo {
public:
    explicit MuteAndSolo(AudioManager& manager) : manager_(manager) {}

    void MuteGroup(std::string_view name, SoloRule rule = SoloRule::Apply);
    void UnmuteGroup(std::string_view name, SoloRule rule = SoloRule::Apply);
    /// Does nothing at all if the group is soloed already.
    void SoloGroup(std::string_view name, SoloRule rule = SoloRule::Apply);
    void UnsoloGroup(std::string_view name, SoloRule rule = SoloRule::Apply);

    void MuteBus(std::string_view name);
    void UnmuteBus(std::string_view name, SoloRule rule = SoloRule::Apply);
    void ToggleBusMute(std::string_view name);
    void SoloBus(std::string_view name);
    void UnsoloBus(std::string_view name, SoloRule rule = SoloRule::Apply);

    /// The master and the music.
    void MuteEverything();
    void UnmuteEverything();

    bool IsAnyGroupSoloed() const;
    /// The solo rule: while a group is soloed only soloed groups are heard, otherwise all that aren't muted.
    void RefreshMuteSolo();
    void MuteGroupsOutsideSolo();
    void UnmuteGroupsNotMuted();

private:
    void RefreshIf(SoloRule rule);

    AudioManager& manager_;
};

}
