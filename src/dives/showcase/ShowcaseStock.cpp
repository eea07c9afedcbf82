/*
 * Builds the parts of the showcase stage as children that take over its layer. The camera,
 * backdrop and bubbles start switched off, and their owner turns them on when the stage opens. The
 * camera and the light are both limited to the stage's layer, so the camera doesn't draw the rest
 * of the scene and the light doesn't fall on it.
 */
#include "dives/showcase/ShowcaseStock.h"
#include "dives/showcase/HostViewCamera.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/view/Light.h"
#include "genome/FishDesignRegistry.h"
#include "rendering/ShaderNames.h"
#include "world/Backdrop.h"
#include "world/items/BubbleEmitter.h"

namespace game::ShowcaseStock {

using namespace engine;

static Ref<GameObject> CreateChild(std::string name, GameObject& parent) {
    auto object = New<GameObject>(std::move(name), &parent.GetTransform());
    object->SetLayer(parent.Layer());
    return object;
}

std::vector<Ref<FishDesign>> Designs() {
    auto registry = FishDesignRegistry::Instance();
    std::vector<Ref<FishDesign>> designs;
    for (auto& key : registry->GetAll()) designs.push_back(registry->FindByName(key));
    return designs;
}

Ref<HostViewCamera> CreateCamera(SceneHost& host, GameObject& stage) {
    auto object = CreateChild("Showcase camera", stage);
    auto camera = object->AddComponent<Camera>();
    camera->SetEnabled(false);
    camera->fieldOfView = 12;   // in a wider view the stage's slanted walls would stand outside the image
    camera->depth = 10;
    camera->clearFlags = CameraClearFlags::SolidColor;
    camera->cullingMask = LayerMask::Of({stage.Layer()});
    // The camera component has to exist by now, since HostViewCamera works on the one that its
    // object carries.
    return object->AddComponent<HostViewCamera>(host, Color(1.3f, 1.22f, 1.12f));
}

Ref<MeshRenderer> CreateBackdrop(GameObject& stage) {
    auto object = CreateChild("Showcase backdrop", stage);
    object->SetActive(false);
    object->isStatic = true;
    object->GetTransform().SetLocalScale(Vector3::one * 1000);

    auto lamp = CreateChild("Showcase light", *object);
    lamp->GetTransform().SetLocalEulerAngles({52, 20, 0});
    auto light = lamp->AddComponent<Light>();
    light->intensity = 2.6f;
    light->color = {1, 0.96f, 0.88f};
    light->cullingMask = LayerMask::Of({stage.Layer()});
    return AddBackdrop(*object, Shaders::ShowcaseBackdrop);
}

Ref<ParticleSystem> CreateBubbles(GameObject& stage) {
    auto object = CreateChild("Showcase bubbles", stage);
    object->SetActive(false);
    // Turns the object's forward axis upwards, so that the stream rises.
    object->GetTransform().SetLocalEulerAngles({-90, 0, 0});
    auto bubbles = BubbleEmitter::AddStream(*object, New<Material>(Shader::Find(Shaders::Bubble)));
    bubbles->main.playOnAwake = false;
    bubbles->main.startSpeed = {16, 26};
    bubbles->main.startSize = {1, 3};
    // At its start speed a bubble covers 16 * 7 = 112 to 26 * 7 = 182 units in its life. With 30
    // new ones per second, about 210 exist at once.
    bubbles->main.startLifetime = 7;
    bubbles->emission.rateOverTime = 30;
    bubbles->shape.radius = 2;
    return bubbles;
}

}
