/*
 * Plays sounds and changes scales as a widget is pressed, hovered and clicked. `Start` notes the
 * scales at rest for both effects. The handlers then go through `Change`, which plays the sound
 * and lets `Scale` set or restore the noted transforms.
 */
#include "audio/triggers/UiFeedbackSound.h"
#include "audio/AudioManager.h"
#include "audio/playing/SoundPlayer.h"

namespace game {

static void Play(const std::string& groupName) {
    if (auto manager = AudioManager::GetInstance()) manager->Sounds().PlaySoundByName(groupName);
}

void UiFeedbackSound::Start() {
    Prepare(press_, scaleOnPress && pressScalesSiblings);
    Prepare(hover_, scaleOnHover && hoverScalesSiblings);
}

void UiFeedbackSound::Prepare(Effect& effect, bool scalesSiblings) {
    auto& own = GetTransform();
    effect.scales = {{&own, own.LocalScale()}};
    auto parent = own.Parent();
    if (!scalesSiblings || !parent) return;
    // The widget itself is in the list already, as its first entry, so it is left out here.
    for (int i = 0; i < parent->ChildCount(); ++i)
        if (auto& sibling = parent->GetChild(i); &sibling != &own) effect.scales.push_back({&sibling, sibling.LocalScale()});
}

void UiFeedbackSound::Scale(Effect& effect, bool on) {
    effect.isOn = on;
    // Counts from the scale at rest, not the present one. With both effects in use, a widget of
    // scale 1 that is hovered has 1.1, and pressing it then gives 0.9, not 0.99.
    for (auto& [transform, scale] : effect.scales)
        if (engine::Alive(transform)) transform->SetLocalScale(on ? scale * effect.factor : scale);
}

void UiFeedbackSound::Change(Effect& effect, bool scales, bool on, const std::string& sound) {
    if (IsEnabled()) Play(sound);
    else if (on) return;
    if (scales) Scale(effect, on);
}

void UiFeedbackSound::OnPressChanged(bool pressed) { Change(press_, scaleOnPress, pressed, pressed ? pressSound : releaseSound); }

void UiFeedbackSound::OnHoverChanged(bool hovered) { Change(hover_, scaleOnHover, hovered, hovered ? hoverSound : unhoverSound); }

void UiFeedbackSound::OnClicked() {
    if (IsEnabled()) Play(clickSound);
}

void UiFeedbackSound::OnDisable() {
    // The interface reports no end to a disabled component.
    for (auto effect : {&press_, &hover_})
        if (effect->isOn) Scale(*effect, false);
}

}
