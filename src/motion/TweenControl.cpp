/*
 * Stops, pauses, resumes and counts running tweens in groups. Each function first collects a list,
 * either from the registry of all tweens or from the components of one object, then narrows it by
 * type or name if asked, and finally acts on what is left. Stopping disposes of the tweens, while
 * pausing and resuming only switch their enabled state.
 */
#include "motion/TweenControl.h"
#include "motion/TweenEngine.h"

namespace game::Tweens {
namespace {

using engine::GameObject;
using TweenList = std::vector<Ref<TweenEngine>>;

// Returns a list of its own, so a loop over it isn't disturbed if the registry changes while
// tweens are being disposed of.
TweenList All() { return TweenEngine::Registry(); }

TweenList On(const GameObject& target, Reach reach = Reach::Object) {
    return reach == Reach::WithChildren ? target.GetComponentsInChildren<TweenEngine>(true) : target.GetComponents<TweenEngine>();
}

TweenList OfType(TweenList tweens, std::string_view type) {
    // Compares the start of kind and method joined together, ignoring the case of ASCII letters.
    // For a tween of kind "move" and method "to", both "Move" and "moveTo" match, but "to"
    // doesn't. An empty type matches every tween.
    std::erase_if(tweens, [prefix = LowerCased(type)](auto& tween) {
        return !LowerCased(tween->Settings().kind + tween->Settings().method).starts_with(prefix);
    });
    return tweens;
}

TweenList Named(TweenList tweens, std::string_view name) {
    // An empty name matches nothing, so tweens without a name can't be selected as a group by it.
    // Unlike types, names must match in full and in case.
    std::erase_if(tweens, [&](auto& tween) { return name.empty() || tween->Settings().name != name; });
    return tweens;
}

void Dispose(const TweenList& tweens) {
    for (auto& tween : tweens) tween->Dispose();
}

void SetEnabled(const TweenList& tweens, bool enabled) {
    for (auto& tween : tweens) tween->SetEnabled(enabled);
}

}

void StopAll() { Dispose(All()); }
void StopByType(std::string_view type) { Dispose(OfType(All(), type)); }
void StopByName(std::string_view name) { Dispose(Named(All(), name)); }
void Stop(const GameObject& target, Reach reach) { Dispose(On(target, reach)); }
void StopByType(const GameObject& target, std::string_view type, Reach reach) { Dispose(OfType(On(target, reach), type)); }
void StopByName(const GameObject& target, std::string_view name, Reach reach) { Dispose(Named(On(target, reach), name)); }

void PauseAll() { SetEnabled(All(), false); }
void PauseByType(std::string_view type) { SetEnabled(OfType(All(), type), false); }
void Pause(const GameObject& target, Reach reach) { SetEnabled(On(target, reach), false); }
void PauseByType(const GameObject& target, std::string_view type, Reach reach) { SetEnabled(OfType(On(target, reach), type), false); }

// Enables every tween in the list, whether or not one of the pause functions disabled it.
void ResumeAll() { SetEnabled(All(), true); }
void ResumeByType(std::string_view type) { SetEnabled(OfType(All(), type), true); }
void Resume(const GameObject& target, Reach reach) { SetEnabled(On(target, reach), true); }
void ResumeByType(const GameObject& target, std::string_view type, Reach reach) { SetEnabled(OfType(On(target, reach), type), true); }

int Count() { return int(All().size()); }
int CountByType(std::string_view type) { return int(OfType(All(), type).size()); }
// Uses the default reach, so tweens on child objects aren't counted.
int Count(const GameObject& target) { return int(On(target).size()); }
int CountByType(const GameObject& target, std::string_view type) { return int(OfType(On(target), type).size()); }

}
