#pragma once
#include "engine/scene/GameObject.h"
#include <optional>

namespace engine {
class Camera;
}

namespace game {

class ICreatureHolder;
class InterestPoint;
class SceneHost;
struct ColorRemapPalette;

/// A living body as its host, the cameras and the portraits see it. Implemented by components, so `engine::Alive` applies.
class ISceneCreature : public virtual Shared {
public:
    virtual engine::GameObject& GetGameObject() const = 0;
    virtual engine::Transform& GetTransform() const = 0;
    /// The middle of its body.
    virtual engine::Transform& MidTransform() const { return GetTransform(); }
    /// Equal for creatures of one design and seed. Also the key of their shared textures.
    virtual const std::string& GetIdentity() const = 0;
    virtual int GetSeed() const = 0;
    /// The length that the body was built with, without growth since.
    virtual float GetSize() const = 0;
    /// The recolouring in force, if any.
    virtual std::optional<ColorRemapPalette> GetState() const = 0;
    /// Whether it stands in for a model that is loaded separately. A placeholder can't be resized and its vertices aren't counted.
    virtual bool IsPlaceholder() const = 0;
    /// The vertices of the body and of its fins.
    virtual int VertexCount() const = 0;

    /// The unit vector along which it looks.
    virtual engine::Vector3 GetForward() const = 0;
    /// Whether it can be drawn to a flake now. Only fish ever are.
    virtual bool WantsFood() const = 0;

    /// The creature keeps only weak references to holder and host.
    virtual Ref<ICreatureHolder> GetHolder() const = 0;
    virtual void SetHolder(const Ref<ICreatureHolder>& holder) = 0;
    virtual void SetHost(const Ref<SceneHost>& host) = 0;
    /// The camera through which it is watched.
    virtual void SetCamera(engine::Camera& camera) = 0;

    virtual void SetPosition(const engine::Vector3& position) = 0;
    virtual void SetRotation(const engine::Quaternion& rotation) = 0;
    /// Takes it out of the scene's life while the scene is edited.
    virtual void SetSuspended(bool suspended) = 0;
    /// Freezes it together with the rest of its host's contents.
    virtual void SetPaused(bool paused) = 0;
    virtual void SetHighlighted(bool highlighted) = 0;
    virtual void SetLayer(int layer) = 0;
    virtual void ApplyPalette(const ColorRemapPalette& palette) = 0;

    /// The scene is complete, or was rearranged: the creature takes a free place in it.
    virtual void OnSceneSettled() = 0;
    /// Moves it to a free place near the point, as soon as it has a body.
    virtual void PlaceNear(const engine::Vector3& point) = 0;
    /// Whether it takes its places on the ground, and not in the water above.
    virtual bool RestsOnGround() const { return false; }
    /// Puts it into the zone, in which it wanders from then on. Only fish keep to zones.
    virtual void EnterZone(const Ref<InterestPoint>& /*zone*/) {}
    /// Something that it may have been aiming at is gone: it drops its tasks.
    virtual void OnSceneChanged() = 0;
    /// Called when the player knocks on the glass.
    virtual void Signal() = 0;
    /// Chooses the level of detail from the size on the camera's screen. The host calls it once in ten frames.
    virtual void UpdateDetail(const engine::Camera& camera) = 0;
    /// Switches to the look that it has in screenshots. It lives on in its host afterwards.
    virtual void PrepareForCapture() = 0;
    /// Sets a fixed pose that can't be changed back. Only for a creature that was made for a portrait.
    virtual void PrepareForPortrait() = 0;
};

}
