#pragma once
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"
#include "motion/TweenArgs.h"
#include "motion/TweenText.h"

/// Audio tweens blend a source's volume (x) and pitch (y) as one vector.
namespace game::SoundLevels {

/// Returns the table's audio source, or else the object's; an empty reference when there is none.
inline Ref<engine::AudioSource> FindSource(const engine::GameObject& object, const TweenArgs& args) {
    auto source = args.GetOr(TweenText::AudioSource, object.GetComponent<engine::AudioSource>());
    return engine::Alive(source) ? source : Ref<engine::AudioSource>();
}

inline engine::Vector2 Of(const engine::AudioSource& source) { return {source.Volume(), source.Pitch()}; }

/// Returns the source's levels, each replaced if the table has it.
inline engine::Vector2 ReadGoal(const TweenArgs& args, const engine::AudioSource& source) {
    return {args.GetOr(TweenText::Volume, source.Volume()), args.GetOr(TweenText::Pitch, source.Pitch())};
}

inline void Write(engine::AudioSource& source, const engine::Vector2& levels) {
    source.SetVolume(levels.x);
    source.SetPitch(levels.y);
}

}
