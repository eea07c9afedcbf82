/*
 * Builds the scene objects of groups and voices at run time: a group below the manager's
 * transform, a voice below its group's. `CreateVoice` and `CreateVoiceLike` share `BuildVoice` and
 * differ in the function that fills the source, either from given values or from a model object.
 * `CopyVoice` uses the voice's own object as that model.
 */
#include "audio/voices/SoundObjects.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "base/FunctionRef.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

namespace game::SoundObjects {

namespace {
/// The components wake together, after `setUp` has given the source its values.
Ref<SoundVoice> BuildVoice(SoundGroup& group, std::string name, SoundVoiceSettings settings,
                           FunctionRef<void(engine::AudioSource&)> setUp) {
    auto object = New<engine::GameObject>(std::move(name), &group.GetTransform());
    object->SetLayer(group.GetGameObject().Layer());
    // On an active object each component would wake as it is added: the source without its clip,
    // and the voice before its updater exists.
    object->SetActive(false);
    auto source = object->AddComponent<engine::AudioSource>();
    // Otherwise the source would start to play when the object is activated below.
    source->playOnAwake = false;
    setUp(*source);
    auto voice = object->AddComponent<SoundVoice>(std::move(settings));
    object->AddComponent<SoundVoiceUpdater>()->SetEnabled(false);
    object->SetActive(true);
    return voice;
}

// Leaves out `playOnAwake`, so a model that plays on waking doesn't pass this on.
void CopySource(const engine::AudioSource& model, engine::AudioSource& copy) {
    copy.SetClip(model.Clip());
    copy.SetVolume(model.Volume());
    copy.SetPitch(model.Pitch());
    copy.SetSpatialBlend(model.SpatialBlend());
    copy.SetMinDistance(model.MinDistance());
    copy.SetMaxDistance(model.MaxDistance());
    copy.loop = model.loop;
    copy.mute = model.mute;
    copy.priority = model.priority;
    copy.rolloffMode = model.rolloffMode;
    copy.outputAudioMixerGroup = model.outputAudioMixerGroup;
}

template <class Filter> void CopyFilterIfEnabled(const engine::GameObject& model, engine::GameObject& object) {
    auto filter = model.GetComponent<Filter>();
    // A disabled filter isn't copied at all, so enabling it on the model later does nothing for
    // the copy.
    if (!filter || !filter->IsEnabled()) return;
    auto copy = object.AddComponent<Filter>();
    if constexpr (std::same_as<Filter, engine::AudioLowPassFilter>) copy->SetCutoffFrequency(filter->CutoffFrequency());
}

void CopyEnabledFilters(const engine::GameObject& model, engine::GameObject& object) {
    CopyFilterIfEnabled<engine::AudioLowPassFilter>(model, object);
    CopyFilterIfEnabled<engine::AudioHighPassFilter>(model, object);
    CopyFilterIfEnabled<engine::AudioChorusFilter>(model, object);
    CopyFilterIfEnabled<engine::AudioDistortionFilter>(model, object);
    CopyFilterIfEnabled<engine::AudioEchoFilter>(model, object);
    CopyFilterIfEnabled<engine::AudioReverbFilter>(model, object);
}
}

// The name given to the object is the one that the group is played by, since `SoundGroup::GetName`
// reads it from there.
Ref<SoundGroup> CreateGroup(engine::Transform& manager, std::string name, SoundGroupSettings settings) {
    auto object = New<engine::GameObject>(std::move(name), &manager);
    object->SetLayer(manager.GetGameObject().Layer());
    return object->AddComponent<SoundGroup>(std::move(settings));
}

Ref<SoundVoice> CreateVoice(SoundGroup& group, std::string name, const SourceSetup& setup, SoundVoiceSettings settings) {
    // Capturing by reference is enough, as `BuildVoice` calls the function before it returns.
    return BuildVoice(group, std::move(name), std::move(settings), [&](engine::AudioSource& source) {
        source.SetClip(setup.clip);
        source.SetVolume(setup.volume);
        source.SetPitch(setup.pitch);
        source.loop = setup.loop;
    });
}

Ref<SoundVoice> CreateVoiceLike(SoundGroup& group, std::string name, const engine::GameObject& model, SoundVoiceSettings settings) {
    auto modelSource = model.GetComponent<engine::AudioSource>();
    return BuildVoice(group, std::move(name), std::move(settings), [&](engine::AudioSource& source) {
        // A model may lack a source. The new one then keeps its initial values, and the filters
        // are still copied.
        if (modelSource) CopySource(*modelSource, source);
        CopyEnabledFilters(model, source.GetGameObject());
    });
}

// The voice must belong to a group. Its copy joins the same group under the same name, and so is a
// further instance of that variation rather than a new one.
Ref<SoundVoice> CopyVoice(const SoundVoice& voice) {
    // Takes only the settings part of the voice, not what it is doing at present.
    SoundVoiceSettings settings = voice;
    // The weight isn't inherited: a voice of weight 3 gets a copy of weight 1.
    settings.weight = 1;
    return CreateVoiceLike(*voice.GetGroup(), voice.GetGameObject().name, voice.GetGameObject(), std::move(settings));
}

}
