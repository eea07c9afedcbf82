#pragma once
#include "audio/support/IdList.h"
#include "engine/scene/Component.h"
#include <optional>
#include <string_view>

namespace game {

class AudioManager;
class RuntimeGroupDefinition;
class SoundGroup;

struct GroupCreation {
    std::optional<InstanceId> creatorId;   ///< becomes the group's first user
    bool logIfExists = true;
};

/// Creates and deletes sound groups while the game runs.
class RuntimeGroups {
public:
    explicit RuntimeGroups(AudioManager& manager) : manager_(manager) {}

    /// The group is named like the definition's object, without surrounding white space, and has the volume that the player has saved.
    /// Returns an empty reference if the name is taken or the manager isn't ready.
    Ref<engine::Transform> CreateGroup(const RuntimeGroupDefinition& definition, const GroupCreation& creation = {});
    /// Stops the group and destroys its object. Logs an error for an unknown name.
    void DeleteGroup(std::string_view name);
    /// The manager's child of exactly this name, otherwise the first such child of a `RuntimeGroupCreator`, or null.
    engine::Transform* FindGroupTransform(std::string_view name) const;

private:
    Ref<SoundGroup> BuildGroup(const std::string& name, const RuntimeGroupDefinition& definition) const;
    void JoinMuteAndSolo(const SoundGroup& group) const;

    AudioManager& manager_;
};

}
