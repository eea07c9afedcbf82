/*
 * Answers questions about a variation from its place in the scene: the filters on its own object,
 * and the group definition on the object above it.
 */
#include "audio/groups/RuntimeVariationDefinition.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/support/AudioLog.h"
#include "audio/support/AudioObjects.h"
#include "engine/scene/GameObject.h"

namespace game {

bool RuntimeVariationDefinition::HasEnabledFilter() const { return AudioObjects::HasEnabledFilter(GetGameObject()); }

Ref<RuntimeGroupDefinition> RuntimeVariationDefinition::GetGroupDefinition() const {
    // Looks one level up and no further. A variation at the root has no parent and ends in the
    // same error.
    auto parent = GetTransform().Parent();
    auto definition = parent ? parent->GetGameObject().GetComponent<RuntimeGroupDefinition>() : nullptr;
    if (!definition)
        engine::Debug::LogError("The variation " + AudioLog::Quoted(GetGameObject().name) + " is not the child of a group definition.");
    return definition;
}

}
