#pragma once
#include "base/Ref.h"
#include <vector>

namespace game {

/// A flat mirror with a texture of its own.
class IReflectionSurface : public virtual Shared {
public:
    /// Requests one new render.
    virtual void MarkDirty() = 0;
    /// Renders the reflection if that was requested and the surface is visible.
    virtual void RenderIfDirty() = 0;
    virtual void SetResolution(int resolution) = 0;
};

/// The list of the scene's mirrors, and when they are drawn again.
class WorldReflections {
public:
    static constexpr int DefaultResolution = 2048;

    /// A surface that is registered twice is listed twice. Destroyed ones are skipped.
    void RegisterReflectionSurface(Ref<IReflectionSurface> surface) { surfaces_.push_back(std::move(surface)); }
    /// Removes the first occurrence. Returns whether there was one.
    bool UnregisterReflectionSurface(const Ref<IReflectionSurface>& surface);
    void ClearReflectionSurfaces() { surfaces_.clear(); }

    /// The side of a mirror's texture, in pixels.
    int ReflectionResolution() const { return resolution_; }
    void SetReflectionResolution(int resolution);
    void ApplyReflectionResolution();

    /// Makes the next `RefreshReflections` mark the surfaces.
    void RequestRefresh() { refreshPending_ = true; }
    /// Marks every surface dirty, if a refresh was requested or reflections are `continuous`.
    void RefreshReflections(bool continuous);
    /// Draws every visible surface at once.
    void RenderAllNow();

private:
    template <class Visit> void ForEachSurface(Visit visit);

    std::vector<Ref<IReflectionSurface>> surfaces_;
    int resolution_ = DefaultResolution;
    bool refreshPending_ = false;
};

}
