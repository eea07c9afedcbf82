#pragma once
#include "audio/groups/SoundGroupEntry.h"
#include "audio/playing/PlayPlace.h"
#include "audio/playing/PlayRequest.h"
#include "audio/playing/PlayResult.h"

namespace game {

class AudioManager;

/// One request's way through the rules of its group, up to a started voice or a refusal.
/// Stopping a voice runs callbacks, which may play or delete anything. So the attempt holds its voices by reference,
/// and checks the limits once more just before the start.
class PlayAttempt {
public:
    PlayAttempt(AudioManager& manager, Ref<SoundGroupEntry> entry, const PlayPlace& place, const PlayRequest& request);

    PlayResult Run();

private:
    /// When a message is logged: only while the request is, or also with the manager's `logVoiceShortage`.
    enum class Topic : std::uint8_t { Progress, Shortage };

    // The limits. Those that return false refuse the request.
    void LogMuteSoloState() const;
    bool PassesRetriggerLimit() const;
    bool IsGroupAtLimit() const;
    bool PassesGroupLimit();
    bool PassesBusLimit();

    // The choice of a voice, in PlayAttemptChoice.cpp.
    bool ChooseVoice();
    void ChooseNextInCycle();
    bool ChooseByName();
    bool HasClip();
    bool PassesPlayChance();
    bool IsInRange() const;
    /// Replaces a busy voice by another one of the cycle.
    bool FindFreeVoice();
    bool TakeFirstFreeOf(std::vector<int>& indices);
    bool IsFree(const SoundVoice& voice) const;
    bool MayRetrigger(const SoundVoice& voice) const;
    bool IsStolenAtOnce(const SoundVoice& voice) const;
    void RecordVariationPlayed();
    void ContinueChainIfAsked();

    // The start.
    bool ApplyInterruptRule();
    void MakeRoom();
    bool HasRoom() const;
    void PlaceVoice();
    void StartVoice(VoiceEntry& voiceEntry);
    SoundVoicePlayInfo PlayInfo() const;

    bool IsNamed() const { return !request_.variationName.empty(); }
    /// Logs the group's name and the text. `compose` is called only if the message is logged.
    void Log(Topic topic, FunctionRef<std::string()> compose) const;
    void Log(Topic topic, const char* text) const;
    /// Logs the group's name, the voice's and the text.
    void LogVoice(Topic topic, const char* text) const;

    AudioManager& manager_;
    const Ref<SoundGroupEntry> entry_;
    const Ref<SoundGroup> group_;
    const PlayPlace& place_;
    const PlayRequest& request_;
    const bool isLogged_;
    Ref<SoundVoice> voice_;           ///< the one to play
    Ref<SoundVoice> stolen_;          ///< the one that gives up its place on the bus
    std::optional<int> cycleIndex_;   ///< the turn that was taken from the cycle; it counts even if another voice stands in
};

}
