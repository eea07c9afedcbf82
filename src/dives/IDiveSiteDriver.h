#pragma once
#include "dives/DiveModes.h"
#include "engine/math/Vector.h"
#include "engine/scene/Coroutine.h"
#include "world/IDiveSiteSource.h"

namespace game {

class DiveSiteSceneHost;
class ICreatureHolder;

/// Opens a dive site, passes the player's input on, and is notified of what the diver finds. The host owns its driver.
class IDiveSiteDriver : public IDiveSiteSource {
public:
    /// Returns a host from `DiveSiteSceneHost::Create`.
    Ref<SceneHost> CreateHost() final;
    /// The host has begun to build. Keep it weakly.
    virtual void AttachHost(const Ref<DiveSiteSceneHost>& host) = 0;

    // What to build. The first four are asked once, before `AttachHost`.
    /// The number of a `DiveSiteCode`, or `DiveSiteTemplateCatalog::SpecialKind`. Any other gives the default site.
    virtual std::int32_t GetKind() const = 0;
    /// A negative seed picks the kind's standard template, any other one of its variants.
    virtual std::int32_t GetSeed() const = 0;
    virtual DiveActivity GetActivityMode() const = 0;
    /// Whether the site starts under its scan look, and so has things to scan.
    virtual bool UsesSecondLook() const = 0;
    /// Whether the listed scan target of that index is placed.
    virtual bool AllowsPlacement(int index) const = 0;

    // The host's life.
    /// The site is built, and the diver is in it. Creatures may be added from now on.
    virtual void OnHostReady() = 0;
    /// Returns the routine that `DiveSiteSceneHost::StartDriverRoutine` runs on the host. It may be empty.
    virtual engine::Coroutine::Step RunScene() = 0;
    /// Whether the host may save when it is taken down.
    virtual bool CanSave() const = 0;
    virtual void OnHostCleared() = 0;

    // The input, read in every frame.
    /// To the right and upwards.
    virtual engine::Vector2 GetLookInput() = 0;
    /// In the diver's own space.
    virtual engine::Vector3 GetMoveInput() = 0;
    /// Whether the input for observing a creature is held.
    virtual bool IsObserving() const = 0;

    // What the diver finds.
    virtual void OnTargetScanned() = 0;
    /// Called in every frame of scanning, also without a change.
    virtual void OnFocusChanged(bool inFocus) = 0;
    /// `progress` runs from 0 to 1. `observed` is empty when no creature is in view.
    virtual void ReportObservation(float progress, const Ref<ICreatureHolder>& observed) = 0;
    virtual void EndObservation(bool creatureInView) = 0;
};

}
