#pragma once
#include "api/CameraCommand.h"
#include "core/values/TypedValue.h"
#include "rendering/ColorRemapPalette.h"
#include <optional>

namespace engine {
class Coroutine;
class GameObject;
class RenderTexture;
class Texture;
}

namespace game {

class CaptureRig;
class Decoration;
class Fish;
class IIdentified;
class ISceneCreature;
class ModelHolder;
class ScenePart;
struct SceneSpecies;

/// The live preview of a fish or a decoration: a copy of it in a texture, which the player can turn. Requires a world.
/// Building again replaces the preview.
class IdentityRefEntry final : public virtual Shared {
public:
    /// The length at which a fish is portrayed, whatever its own. A longer one has a finer mesh, which would be too large for some breeds.
    static constexpr float FishLength = 25;

    explicit IdentityRefEntry(const IIdentified& subject);
    ~IdentityRefEntry() override;

    const TypedValue& GetKey() const { return key_; }
    /// Red until a preview is built; then blank until its model has arrived. It belongs to the entry.
    Ref<engine::Texture> GetTexture() const;
    /// Empty until the model has arrived.
    const Ref<CaptureRig>& GetRig() const { return rig_; }

    void Build(const Fish& fish);
    /// Returns false if the scene can't make the model.
    bool BuildForModel(const Decoration& decoration);
    void Refresh();
    /// `CanTurn` and `Turn` return Unavailable for what is no drag.
    static CommandStatus CanTurn(const CameraCommand& command);
    /// Turns the subject. Returns Unavailable while there is none.
    CommandStatus Turn(const CameraCommand& command);
    /// Removes the subject. The texture keeps its last thumbnail.
    void Release();
    /// Releases the preview and its texture, for use with another subject.
    void ResetTo(const IIdentified& subject);

private:
    void Begin(const IIdentified& subject);
    void Portray(const Ref<ISceneCreature>& creature);
    void AwaitModel(const Ref<ModelHolder>& holder, const engine::Vector3& angles);

    TypedValue key_;
    Ref<engine::RenderTexture> texture_;   ///< a temporary of the pool
    Ref<engine::GameObject> root_;         ///< of the subject, from the moment that it is asked for
    Ref<CaptureRig> rig_;
};

}
