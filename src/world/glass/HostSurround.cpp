#include "world/glass/HostSurround.h"
#include "core/EngineObjects.h"
#include "rendering/RenderManager.h"
#include "world/ShaderGlobals.h"
#include "world/glass/TankShell.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

static constexpr float NightBrightness = 0.25f;

HostSurround::HostSurround(SceneHost& host) : host_(host) {}

HostSurround::~HostSurround() = default;

void HostSurround::BuildSurround(SurroundVariant variant) {
    if (surroundBuilt_) return;
    if (!tankShell_) tankShell_ = New<TankShell>(host_);
    surround_ = host_.BuildSurroundMesh(variant);
    if (Alive(surround_.mesh)) CreateSurroundObject();
    SetVisible(isVisible_);
    surroundBuilt_ = true;
    if (auto colour = SourceColour()) SetSurroundColour(*colour);
}

void HostSurround::CreateSurroundObject() {
    surroundObject_ = New<GameObject>("Base", &host_.GetTransform());
    surroundObject_->isStatic = true;
    surroundObject_->SetLayer(host_.GetWorld().Layers().roomLayer);
    surroundObject_->AddComponent<MeshFilter>(surround_.mesh);
    AddPlainRenderer(*surroundObject_, surround_.materials);
}

void HostSurround::DestroySurround() {
    surroundBuilt_ = false;
    EngineObjects::DeactivateAndDestroy(std::exchange(surroundObject_, {}));
    for (auto& material : surround_.materials) Object::Destroy(material);
    Object::Destroy(surround_.mesh);
    surround_ = {};
}

void HostSurround::SetSurroundOffset(SurroundVariant variant, float offset) {
    DestroySurround();
    surroundOffset_ = offset;
    Shader::SetGlobalFloat(ShaderGlobals::TankFoot, offset);
    BuildSurround(variant);
}

std::optional<Color> HostSurround::SourceColour() const {
    return host_.GetSource() ? host_.GetSource()->GetSurroundColour() : std::nullopt;
}

void HostSurround::SetSurroundColour(const Color& colour) {
    if (!surround_.materials.empty()) surround_.materials.front()->SetColor(ShaderProperties::SurroundColour, colour);
}

void HostSurround::SetSurroundTint(const Vector3& tint) {
    if (!surround_.materials.empty()) surround_.materials.front()->SetVector(ShaderProperties::SurroundTint, Vector4(tint));
}

bool HostSurround::IsSurroundShown() const { return Alive(surroundObject_) && surroundObject_->IsActiveSelf(); }

bool HostSurround::HasBackground(WallSide side) const { return tankShell_ && tankShell_->HasBackground(side); }

void HostSurround::SetWallBackground(const WallBackgroundDefinition& definition) {
    if (tankShell_) tankShell_->SetBackground(definition, host_.GetWallSide());
    else Debug::LogError("The host has no glass to put a background on.");
}

void HostSurround::ApplyDefaultWallBackground() {
    SetWallBackground(*WallBackgroundRegistry::Instance()->TryGet(WallBackgroundRegistry::DefaultKey));
}

void HostSurround::ClearWallBackground() {
    if (!tankShell_) return;
    tankShell_->ClearBackground(host_.GetWallSide());
    host_.SetBackgroundWall({});
    host_.GetWorld().RequestRefresh();
}

float HostSurround::GetWallAspect() const { return tankShell_->GetWallAspect(host_.GetWallSide()); }

void HostSurround::SetNight(bool night) {
    if (tankShell_) tankShell_->SetStyle(night);
    if (!host_.GetSource()) return;

    auto renderManager = RenderManager::Instance();
    auto colour = SourceColour().value_or(Color::black);
    for (auto& material : surround_.materials) {
        material->SetTexture(ShaderProperties::SurroundTexture, night ? renderManager->nightGlassTexture : renderManager->dayGlassTexture);
        material->SetColor(ShaderProperties::SurroundColour, night ? colour * NightBrightness : colour);
    }
}

void HostSurround::SetCamera(Camera& camera) {
    if (tankShell_) tankShell_->SetCamera(camera);
}

void HostSurround::UpdateVisibility() {
    if (tankShell_) tankShell_->UpdateVisibility();
}

void HostSurround::SetVisible(bool visible) {
    isVisible_ = visible;
    if (Alive(surroundObject_)) surroundObject_->SetActive(visible);
    if (tankShell_) tankShell_->SetVisible(visible);
}

void HostSurround::Release() {
    DestroySurround();
    auto shell = std::exchange(tankShell_, {});
    if (shell) shell->Dispose();
}

}
