#include "ui/panels/SimplifierPanel.h"
#include "engine/input/Input.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/view/Renderer.h"

namespace game {

using namespace engine;

/// In milliseconds.
static constexpr int FrameBudget = 20;
/// In pixels above the window's lower edge: below, the pointer doesn't turn the model.
static constexpr float LowestDrag = 100;

static std::string PercentOf(float fraction) { return std::to_string(Mathf::RoundToInt(fraction * 100)) + " %"; }

Ref<SimplifierPanel> SimplifierPanel::Build(GameObject& object) {
    auto panel = object.AddComponent<SimplifierPanel>();
    auto box = GlassPanel(*New<GameObject>("Simplifier", &object.GetTransform()), {.width = 410}, {.left = true, .top = true});
    panel->content = &box.Object();
    box.Label(TextLook::Heading, "Simpler meshes");
    panel->models = box.Choice();
    panel->description = box.Paragraph(TextLook::Caption);
    auto lines = box.Row();
    lines.Label(TextLook::Body, "Show triangles", {.grow = 1});
    panel->wireframe = lines.Switch();
    panel->vertices = box.Label(TextLook::Body);

    auto choice = box.Column();
    panel->choice = &choice.Object();
    auto row = choice.Row();
    panel->slider = row.Slider();
    panel->quality = row.Label(TextLook::Body, "100 %", {.width = 70});
    panel->apply = choice.Action("Simplify", ButtonLook::Main);

    auto running = box.Column();
    panel->running = &running.Object();
    panel->progress = running.Label(TextLook::Caption);
    auto track = running.Part("Track", {.height = Style::TrackHeight});
    track.Surface(Style::Track, Style::TrackHeight / 2);
    auto bar = track.Part("Bar");
    bar.Surface(Style::Accent, Style::TrackHeight / 2);
    panel->progressBar = &bar.Rect();

    panel->quit = GlassPanel(*New<GameObject>("Quit", &object.GetTransform()), {.width = 110}, {.top = true}).Action("Quit");
    return panel;
}

void SimplifierPanel::Start() {
    MeshSimplifier::settings.frameBudget = FrameBudget;
    std::vector<std::string> names;
    for (auto& entry : entries) names.push_back(entry.model->name);
    models->AddOptions(names);
    models->onValueChanged.Add(Bind<&SimplifierPanel::Select>(this));
    slider->SetValueWithoutNotify(1);
    slider->onValueChanged.Add(Bind<&SimplifierPanel::OnQualityMoved>(this));
    wireframe->onValueChanged.Add(Bind<&SimplifierPanel::OnWireframeChanged>(this));
    apply->onClick.Add(Bind<&SimplifierPanel::OnApply>(this));
    quit->onClick.Add(Bind<&SimplifierPanel::OnQuit>(this));
    progressBar->SetSizeDelta({});
    if (!entries.empty()) Select(0);
}

void SimplifierPanel::Select(int index) {
    if (IsBusy() || index == selected_) return;
    if (instance_) Object::DestroyImmediate(Ref(&instance_->GetGameObject()));
    selected_ = index;
    auto& entry = entries.at(std::size_t(index));
    auto model = entry.model->Instantiate();
    model->GetTransform().SetPosition(entry.position);
    model->GetTransform().SetRotation(Quaternion::Euler(entry.eulerAngles));
    instance_ = model->GetComponent<MeshSimplifierNode>();
    parts_.clear();
    Collect(*model);
    wireframe->SetOn(false, false);
    description->SetText(entry.description);
    ShowCounts();
}

void SimplifierPanel::Collect(GameObject& object) {
    auto renderer = object.GetComponent<Renderer>();
    if (renderer && object.GetComponent<MeshSimplifierNode>()) parts_.push_back({&object, renderer->sharedMaterials});
    for (int i = 0; i < object.GetTransform().ChildCount(); ++i) Collect(object.GetTransform().GetChild(i).GetGameObject());
}

void SimplifierPanel::SetWireframe(bool isOn) {
    wireframe->SetOn(isOn, false);
    for (auto& part : parts_) {
        auto materials = part.materials;
        if (isOn) std::ranges::fill(materials, wireframeMaterial);
        part.object->GetComponent<Renderer>()->sharedMaterials = materials;
    }
}

void SimplifierPanel::Update() {
    auto wentDown = [](KeyCode key) { return InputSystem::Current().Key(key).WentDown(); };
    if (wentDown(KeyCode::F1)) content->SetActive(!content->IsActiveSelf());
    if (wentDown(KeyCode::W)) SetWireframe(!wireframe->IsOn());
    if (instance_) Turn();
    models->SetInteractable(!IsBusy());
    choice->SetActive(instance_ && !IsBusy());
    running->SetActive(IsBusy());
}

void SimplifierPanel::Turn() {
    auto x = Input::MousePosition().x;
    auto moved = x - std::exchange(pointerX_, x);
    auto isOnScene = Input::MousePosition().y > LowestDrag && !EventSystem::Current().IsPointerOverInterface();
    if (isOnScene && Input::GetMouseButtonUp(MouseButton::Left)) {
        spinSpeed_ = -moved * flingFactor;
        return;
    }
    auto isDragging = isOnScene && Input::GetMouseButton(MouseButton::Left);
    auto angle = isDragging ? -moved * dragSpeed : Time::DeltaTime() * spinSpeed_;
    instance_->GetTransform().Rotate(entries[std::size_t(selected_)].rotationAxis * angle);
}

void SimplifierPanel::ShowCounts() {
    MeshSimplifierNode::Scope all{.recursive = true};
    auto generated = instance_->CountGeneratedVertices(all);
    auto source = instance_->CountSourceVertices(all);
    auto share = source > 0 ? float(generated) / float(source) : 0;
    vertices->SetText(std::to_string(generated) + " of " + std::to_string(source) + " vertices, " + PercentOf(share));
}

void SimplifierPanel::OnQualityMoved(float value) { quality->SetText(PercentOf(value)); }

void SimplifierPanel::Simplify(float quality) {
    if (IsBusy() || !instance_) return;
    wantedQuality_ = Mathf::Clamp01(quality);
    nextPart_ = 0;
    routine_ = nullptr;
    SetProgress("Simplifying", PercentOf(0), 0);
    StartCoroutine([this] { return ReduceNext(); });
}

Wait SimplifierPanel::ReduceNext() {
    for (;;) {
        if (routine_) {
            if (auto wait = routine_(); wait.until != Wait::Until::Never) return wait;
            routine_ = nullptr;
            auto node = parts_[nextPart_ - 1].object->GetComponent<MeshSimplifierNode>();
            if (reduced_->VertexCount() > 0) {
                node->generatedMesh = reduced_;
                node->ApplyGenerated();
            }
        }
        if (nextPart_ == parts_.size()) break;
        auto node = parts_[nextPart_++].object->GetComponent<MeshSimplifierNode>();
        if (!Alive(node->simplifier)) continue;
        reduced_ = New<Mesh>();
        auto count = Mathf::RoundToInt(float(node->simplifier->WeldedVertexCount()) * wantedQuality_);
        auto& name = node->GetGameObject().name;
        routine_ = node->simplifier->ReduceToVertexCount(
            name, reduced_, count, name, [this](auto& title, auto& detail, float fraction) { SetProgress(title, detail, fraction); });
    }
    progressTitle_.clear();
    progressDetail_.clear();
    ShowCounts();
    return Wait::Done();
}

void SimplifierPanel::OnQuit() { World::Current().Quit(); }

void SimplifierPanel::SetProgress(const std::string& title, const std::string& detail, float fraction) {
    progressTitle_ = title;
    progressDetail_ = detail;
    progress->SetText(title + ": " + detail);
    progressBar->SetAnchors({0, 0}, {Mathf::Clamp01(fraction), 1});
}

void SimplifierPanel::OnDestroy() {
    if (Alive(instance_)) Object::Destroy(Ref(&instance_->GetGameObject()));
}

}
