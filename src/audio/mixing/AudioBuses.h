#pragma once
#include "audio/mixing/SoundBus.h"
#include "audio/support/MissingName.h"
#include "base/FunctionRef.h"
#include <optional>

namespace game {

class AudioManager;
class SoundGroup;
class SoundVoice;
struct SoundGroupEntry;

struct BusCreation {
    std::optional<InstanceId> creatorId;
    bool logIfExists = true;
    bool isTemporary = false;
};

/// The buses, and which group is routed to which. Names are compared exactly. A group names its bus by an index:
/// `FirstIndex` is the first bus, and every smaller number means none.
class AudioBuses {
public:
    static constexpr int FirstIndex = 2;
    static constexpr int NoIndex = -1;

    /// The designer fills this before the manager wakes.
    std::vector<Ref<SoundBus>> buses;

    explicit AudioBuses(AudioManager& manager) : manager_(manager) {}

    Ref<SoundBus> FindBus(std::string_view name, const MissingName& ifMissing = IfMissing::Silent) const;
    /// Returns `NoIndex` for an unknown name.
    int GetBusIndex(std::string_view name, const MissingName& ifMissing = IfMissing::BusWarning) const;
    /// Empty for an index that names no bus.
    Ref<SoundBus> GetBusByIndex(int index) const;
    std::vector<std::string> GetBusNames() const;
    /// Visits the groups on the bus. For an unknown name, warns and returns false.
    bool ForEachGroupOnBus(std::string_view name, FunctionRef<void(SoundGroupEntry&)> visit) const;
    std::vector<Ref<SoundVoice>> GetPlayingVoicesOfBus(std::string_view name) const;

    /// Returns false if the name is taken. The new bus has the volume that the player has saved for it.
    bool CreateBus(std::string_view name, const BusCreation& creation = {});
    /// The bus's groups play on without a bus. Both silently ignore an unknown bus.
    void DeleteBus(std::string_view name);
    void DeleteBusAt(int index);
    /// Without a bus name, takes the group off its bus. The group takes on the new bus's mute or solo, and keeps the old one's.
    void AssignGroupToBus(std::string_view groupName, std::optional<std::string_view> busName);

    /// 1 for a group without a bus.
    float GetBusVolumeOfGroup(const SoundGroup& group) const;
    /// `SetBusVolume` and `SetBusVolumeByName` also update the volume of every playing voice.
    void SetBusVolume(SoundBus& bus, float volume);
    void SetBusVolumeByName(std::string_view name, float volume);
    /// Sets the pitch of every variation on the bus.
    void SetBusPitch(std::string_view name, float pitch);
    /// `SetBusOutput` and `SetGroupOutput` route the voices' sources, and leave the bus's `outputMixerGroup` as it is.
    void SetBusOutput(std::string_view name, const Ref<engine::AudioMixerGroup>& output);
    void SetGroupOutput(std::string_view groupName, const Ref<engine::AudioMixerGroup>& output);

private:
    void Route(SoundGroupEntry& entry, int busIndex);
    void RefreshPlayingVolumes();

    AudioManager& manager_;
};

}
