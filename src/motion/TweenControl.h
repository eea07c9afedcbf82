#pragma once
#include "engine/scene/GameObject.h"

/// Stops, pauses, resumes and counts tweens. A stopped tween stays where it is and sends no callback; a pause loses no time.
/// A type matches the tweens whose kind and method, joined, begin with it, in any case: "move", "MoveTo". A name must be equal.
namespace game::Tweens {

enum class Reach : std::uint8_t { Object, WithChildren };

void StopAll();
void StopByType(std::string_view type);
void StopByName(std::string_view name);
void Stop(const engine::GameObject& target, Reach reach = Reach::Object);
void StopByType(const engine::GameObject& target, std::string_view type, Reach reach = Reach::Object);
void StopByName(const engine::GameObject& target, std::string_view name, Reach reach = Reach::Object);

void PauseAll();
void PauseByType(std::string_view type);
void Pause(const engine::GameObject& target, Reach reach = Reach::Object);
void PauseByType(const engine::GameObject& target, std::string_view type, Reach reach = Reach::Object);

void ResumeAll();
void ResumeByType(std::string_view type);
void Resume(const engine::GameObject& target, Reach reach = Reach::Object);
void ResumeByType(const engine::GameObject& target, std::string_view type, Reach reach = Reach::Object);

int Count();
int CountByType(std::string_view type);
int Count(const engine::GameObject& target);
int CountByType(const engine::GameObject& target, std::string_view type);

}
