#include "scenes/pictures/IdentityRefEntry.h"
#include "core/EngineObjects.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureFactory.h"
#include "creatures/portraits/CaptureRig.h"
#include "creatures/walkers/WalkerModelHolder.h"
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Texture2D.h"
#include "engine/graphics/GL.h"
#include "engine/scene/World.h"
#include "engine/view/Screen.h"
#include "modules/decorations/Decoration.h"
#include "modules/fish/Fish.h"
#include "scenes/catalogue/entries/CreatureEntry.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneFish.h"
#include "world/dressing/DressingObject.h"
#include "world/items/ModelLibrary.h"

namespace game {

using namespace engine;

namespace {

constexpr int DepthBits = 16;
/// The degrees by which a drag across the whole screen turns the subject.
constexpr float PitchPerScreen = 250, YawPerScreen = -500;

Ref<Texture2D> RedTexture() {
    static const auto texture = [] {
        auto red = New<Texture2D>(1, 1);
        red->SetPixel(0, 0, {1, 0, 0, 1});
        return red;
    }();
    return texture;
}

/// A lent texture still holds what was last drawn into it.
void Blank(const Ref<RenderTexture>& texture) {
    const auto active = RenderTexture::Active();
    RenderTexture::SetActive(texture);
    GL::Clear(GL::Buffers::ColorAndDepth);
    RenderTexture::SetActive(active);
}

TypedValue KeyOf(const IIdentified& subject) { return {IdentityKind::Reference, subject.GetIdentity().GetKey()}; }

}

IdentityRefEntry::IdentityRefEntry(const IIdentified& subject) : key_(KeyOf(subject)) {}

IdentityRefEntry::~IdentityRefEntry() {
    Release();
    if (Alive(texture_)) RenderTexture::ReleaseTemporary(texture_);
}

Ref<Texture> IdentityRefEntry::GetTexture() const {
    if (texture_) return texture_;
    return RedTexture();
}

void IdentityRefEntry::Begin(const IIdentified& subject) {
    ResetTo(subject);
    texture_ = RenderTexture::GetTemporary(CaptureRig::DefaultSize, CaptureRig::DefaultSize, DepthBits);
    Blank(texture_);
    root_ = New<GameObject>("Preview");
}

void IdentityRefEntry::Portray(const Ref<ISceneCreature>& creature) { rig_ = CaptureRig::Create(*root_, {}, creature, texture_); }

void IdentityRefEntry::Build(const Fish& fish) {
    Begin(fish);
    auto& species = dynamic_cast<const SceneSpecies&>(fish.GetData());
    auto creature = SceneFish::Of(fish).Spawn({}, FishLength);
    if (!creature) return;
    creature->GetGameObject().GetTransform().SetParent(&root_->GetTransform());
    if (species.source == CreatureSource::Design) Portray(creature);
    else AwaitModel(As<ModelHolder>(creature), species.PortraitAngles());
}

void IdentityRefEntry::AwaitModel(const Ref<ModelHolder>& holder, const Vector3& angles) {
    // The routine ends with its holder, and that with this entry's root.
    holder->StartCoroutine([self = WeakRef(this), holder = holder.Get(), angles] {
        if (!holder->Skin()) return Wait::NextFrame();
        if (auto entry = self.Lock()) {
            entry->Portray(holder);
            entry->rig_->Rotate(angles);
        }
        return Wait::Done();
    });
}

bool IdentityRefEntry::BuildForModel(const Decoration& decoration) {
    Begin(decoration);
    auto onReady = [self = WeakRef(this), root = root_](const Ref<ScenePart>& part) {
        auto entry = self.Lock();
        if (!entry || entry->root_ != root || !part->IsBuilt()) return;
        auto item = As<DressablePart>(part);
        item->SetHostPaused(true);
        item->GetTransform().SetParent(&root->GetTransform());
        // What grows from the model itself, such as a coral's polyps, is an object of its own.
        item->OnHostRebuilt();
        if (auto& pieces = item->Dressing().OwnObject()) pieces->GetTransform().SetParent(&root->GetTransform());
        entry->Portray({});
    };
    auto& sceneDecoration = SceneDecoration::Of(decoration);
    auto item = ModelLibrary::GetInstance()->GenerateModel(
        {.variant = sceneDecoration.Choice(), .size = decoration.Size(), .key = sceneDecoration.Key(), .ready = std::move(onReady)});
    if (item && !rig_) item->GetTransform().SetParent(&root_->GetTransform());
    return bool(item);
}

void IdentityRefEntry::Refresh() {
    if (Alive(rig_)) rig_->Refresh();
}

CommandStatus IdentityRefEntry::CanTurn(const CameraCommand& command) {
    return std::holds_alternative<PointerDrag>(command) ? CommandStatus::Done : CommandStatus::Unavailable;
}

CommandStatus IdentityRefEntry::Turn(const CameraCommand& command) {
    auto drag = std::get_if<PointerDrag>(&command);
    if (!drag || !Alive(rig_)) return CommandStatus::Unavailable;
    rig_->Rotate({drag->delta.y * PitchPerScreen / float(Screen::Height()), drag->delta.x * YawPerScreen / float(Screen::Width()), 0});
    return CommandStatus::Done;
}

void IdentityRefEntry::Release() {
    rig_ = {};
    EngineObjects::DeactivateAndDestroy(std::exchange(root_, {}));
}

void IdentityRefEntry::ResetTo(const IIdentified& subject) {
    Release();
    key_ = KeyOf(subject);
    RenderTexture::ReleaseTemporary(std::exchange(texture_, {}));
}

}
