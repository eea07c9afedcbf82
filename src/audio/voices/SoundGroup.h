#pragma once
#include "audio/support/IdList.h"
#include "audio/voices/SoundGroupSettings.h"
#include "audio/voices/SoundVoicePlayInfo.h"
#include "base/Event.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace game {

class SoundVoice;
struct SoundBus;

/// One sound, played by the name of its scene object. The object's children are its voices: the variations of the sound.
class SoundGroup : public engine::Component, public SoundGroupSettings {
public:
    std::vector<Ref<SoundVoice>> voices;   ///< the first voice of each name; filled by `GroupRegistry`
    float defaultVolume = 1;               ///< the designer's volume, whatever the player has saved
    int chainCount = 0;                    ///< the plays that chaining has made since the last one that was asked for
    IdList userIds;                        ///< the components that asked for this group at run time
    /// A chain has played every variation.
    Event<> allVariationsPlayed;

    explicit SoundGroup(SoundGroupSettings settings = {}) : SoundGroupSettings(std::move(settings)) {}

    /// The object's name, as it was at the first call.
    const std::string& GetName() const;
    /// Empty if the group is on no bus.
    Ref<SoundBus> GetBus() const;

    int GetVoiceObjectCount() const;
    const IdList& GetActiveVoiceIds() const { return activeVoiceIds_; }
    int GetActiveVoiceCount() const { return activeVoiceIds_.Count(); }
    /// `AddActiveVoice` and `RemoveActiveVoice` also keep the bus's list of playing voices.
    void AddActiveVoice(InstanceId voice);
    void RemoveActiveVoice(InstanceId voice);

    bool ShouldAvoidRepeat() const;
    bool IsLoggingEnabled() const;
    /// Returns `Never` or `Always`. Throws `ArgumentError` if both the manager and the group say `PerGroup`.
    CullMode GetEffectiveCullMode() const;

    /// Raises `allVariationsPlayed` if a new cycle of variations is about to begin.
    void NotifyIfCycleIsComplete();
    /// Requests the play that follows `previous`, unless the chain has reached its limit or the object that it followed is gone.
    void PlayNextInChain(const SoundVoicePlayInfo& previous, std::optional<double> scheduledStart);
    /// Plays all or one of `linkedEndGroups` like the play that ended. Without an origin they are placed at `position`.
    void PlayLinkedEndGroups(const SoundVoicePlayInfo& ended, const engine::Vector3& position, std::optional<double> scheduledStart);

    void Awake() override;

private:
    /// A chain ends when this many of its plays in a row were skipped.
    static constexpr int MaxSkippedPlays = 32;

    IdList activeVoiceIds_;
    int chainDepth_ = 0;   ///< a skipped play requests the next one from inside its own request
    mutable std::string name_;
};

}
