#pragma once
#include "world/hosts/SceneHost.h"

namespace game {

/// Returns a new `ModelHolder` on a scene object of its own, and adds it to the host, if there is one.
template <class Holder> Ref<Holder> CreateModelHolder(const char* namePrefix, const auto& entry, const Ref<SceneHost>& host) {
    auto holder = New<engine::GameObject>(namePrefix + entry->name)->template AddComponent<Holder>(entry);
    if (!engine::Alive(host)) return holder;
    if (host->GetMode() == HostMode::EditFish) holder->SetPaused(true);
    host->AddCreature(holder);
    return holder;
}

/// Creates the holder of the registry's entry, and asks for its model. Returns an empty reference for an unknown name.
template <class Holder, class Registry> Ref<Holder> SpawnModelHolder(std::string_view name, const Ref<SceneHost>& host) {
    auto registry = Registry::Instance();
    auto entry = registry ? registry->FindByName(name) : nullptr;
    if (!entry) return {};
    auto holder = Holder::Create(entry, host);
    registry->SpawnAsync(entry, [holder = WeakRef(holder)](const auto& model) {
        if (engine::Alive(holder)) holder->TakeModel(model);
        else if (model) engine::Object::DestroyImmediate(&model->GetGameObject());
    });
    return holder;
}

}
