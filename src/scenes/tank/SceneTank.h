#pragma once
#include "persistence/payloads/TextureStore.h"
#include "scenes/measures/WaterMeasures.h"
#include "scenes/services/SceneBehaviour.h"
#include "tank/ITank.h"
#include "tank/ITankModel.h"
#include "world/ISceneSource.h"

namespace game {

class SceneDecoration;
class SceneFish;
class SceneWallBackground;
class TankSceneModel;
struct RoomEntry;

/// How full a shown scene is of items. The numbers are fixed.
enum class HostState : std::uint8_t { HasRoom, TooManyObjects, TooManyVertices };

/// The service of a tank, and the source from which a host shows it: `world.ShowSource(&SceneTank::Of(tank))`.
/// While it is shown, the scene follows every change of the tank's records, and the host keeps the tank alive.
class SceneTank final : public SceneBehaviour<TankModule>, public ISceneSource {
public:
    /// Starts the name of every tank's thumbnail.
    static constexpr std::string_view NamePrefix = "Tank_";

    explicit SceneTank(const ServiceSetup<TankModule>& setup);
    ~SceneTank() override;
    /// Throws `std::bad_cast` for a tank of another catalogue.
    static SceneTank& Of(const ITank& tank);

    /// Throws `NullReferenceError` once the tank is gone.
    ITank& GetTank() const;
    /// Empty while the tank is not shown.
    Ref<SceneHost> GetHost() const;
    /// Whether it is shown, and all its parts have arrived.
    bool HostReady() const;
    HostState GetHostState() const;
    /// Returns how many more creatures the host takes; 1 while there is no host.
    int FreeCapacity() const;

    int FishCount() const;
    float Ph() const;
    std::string DisplayText() const;
    /// Null for a tank without a room.
    const RoomEntry* GetRoomEntry() const;
    RoomPlace GetRoom() const override;
    /// These step through the room's views, if the tank is shown.
    void CycleRoomViewNext();
    void CycleRoomViewPrevious();
    /// The painted pieces, as they were when the tank was last shown complete.
    const PieceCounts& ScatterCounts() const;
    /// Null for a tank without a wall background.
    SceneWallBackground* FirstWallBackground() const;
    /// Rebuilds the first wall background, if the tank is shown.
    void RebuildWallBackground();
    /// Gives the base the room's colour, if the tank is shown.
    void ShowSurroundColour();

    // Thumbnails
    static TextureStore& ThumbnailStoreOf(const IGameState& game);
    /// The name of a tank's thumbnail in that store.
    static std::string NameOf(const TypedValue& tank);
    /// Returns false without a texture, if the render profile stores no thumbnails, and if the file can't be written.
    bool TryStoreThumbnail(const Ref<engine::Texture2D>& thumbnail);
    /// Loads a new texture, which the caller destroys. Empty if none is stored.
    Ref<engine::Texture2D> Thumbnail() const;

    // ITankModel
    Bytes ExportState() const override;
    /// Keeps the counts before a damaged one, and skips those of unknown dressings.
    void RestoreState(const Bytes& state, std::uint16_t version) override;
    void NotifyReady() override { AttachContents(); }
    ITankSceneModel& SceneModel() override;
    /// Makes the host rebuild what has grown. `done` is called also if the host is destroyed meanwhile.
    void SpanAdvanced(std::optional<TimeSpanKind> kind, std::function<void()> done) override;
    // What is shown at a point of the screen, in pixels from its lower left. Empty when there is nothing with a record.
    static Ref<SceneFish> PickFishAt(const engine::Vector2& screenPoint);
    static Ref<SceneDecoration> PickDecorationAt(const engine::Vector2& screenPoint);

    std::vector<Ref<KindSet>> KindSetsFor(FilteredList list) const override;
    int CountFishByName(const IIdentified& entry) const override;
    int CountDecorationsByName(const IIdentified& entry) const override;
    int CountRegulators() const override;
    int RoomForFish() const override;
    bool IsFishListFull() const override;
    bool HasRoomForExtras() const override;
    bool IsRoomStepBlocked() const override;
    PictureRule ImageRule(bool isUnscaled) const override;

    using ITankModel::CanAdd;
    /// Refuses beyond the world's limit of fish, and a fish that is too large for the tank.
    SetCodes::AddCode CanAdd(const Fish& fish) const override;
    /// Refuses more decorations than a saved tank can hold.
    SetCodes::AddCode CanAdd(const Decoration& decoration) const override;

    using ITankModel::OnAdded;
    using ITankModel::OnChanged;
    using ITankModel::OnRemoved;
    using ITankModel::OnReplaced;
    void OnAdded(Fish& fish, const Ref<Shared>& context) override;
    void OnRemoved(Fish& fish) override;
    void OnReplaced(Fish& old, Fish& fish) override;
    /// `context` may be a `PointerContext`. In a tank that is not shown yet, the decoration gets its place while the tank loads.
    void OnAdded(Decoration& decoration, const Ref<Shared>& context) override;
    void OnRemoved(Decoration& decoration) override;
    /// The new decoration takes the old one's pose.
    void OnReplaced(Decoration& old, Decoration& decoration) override;
    void OnAdded(WallBackground& wall, const Ref<Shared>& context) override;
    void OnRemoved(WallBackground& wall) override;
    void OnReplaced(WallBackground& old, WallBackground& wall) override;
    void OnChanged(Ground* old, Ground* ground) override;
    void OnChanged(Dressing* old, Dressing* dressing) override;
    void OnChanged(Room* old, Room* room) override;

    // ISceneSource: building
    /// A tank beyond the measures that a scene can take is shown with the nearest ones.
    engine::Bounds GetBounds() const override;
    ViewValues GetViewValues() const override;
    Ref<SurfaceScatterSettings> GetBrushSettings() const override;
    void Attach(const Ref<SceneHost>& host) override;
    Ref<GroundBuilder> CreateGround(int& pending, const ScenePartReadyHandler& ready) override;
    /// Creates the decorations that have a place.
    void CreateParts(int& pending, const ScenePartReadyHandler& ready) override;
    /// One for each fish, and one for the end of `LoadParts`.
    int ExtraPartCount() const override { return FishCount() + 1; }
    /// Builds the fish, and then finds places for the decorations that have none.
    engine::Coroutine::Step LoadParts(const ScenePartReadyHandler& ready) override;
    Ref<ScenePart> CreateBackgroundWall(int& pending, const ScenePartReadyHandler& ready) override;
    AmbientLight GetAmbientLight() const override;
    bool HasLightDefinitions() const override;
    SourceLights CreateLights(int limit) override;
    void OnHostCreated() override;
    void OnAllPartsReady() override { isComplete_ = true; }
    void OnShown() override;

    // ISceneSource: running
    bool IsActive() const override;
    FlowOutputs GetFlowOutputs() const override;
    float GetFlowBase() const override;
    CoatingValues GetCoatingValues() const override;
    std::optional<engine::Color> GetSurroundColour() const override;
    bool IsFreshWater() const override;
    bool IsSaltWater() const override;
    float CoralStress() const override;
    float PlantStress() const override;
    void NotifyChanged() override { isDirty_ = true; }
    bool RefreshParts(const std::unordered_set<Ref<IGroundPart>>& present, int& pending, const ScenePartReadyHandler& ready) override;
    void RefreshHolders(const std::unordered_set<Ref<ICreatureHolder>>& present) override;
    /// Fish are eaten only while the tank's time runs, and its rules let them be removed.
    bool AllowsEating(const ICreatureHolder& prey) const override;
    /// Removes the fish from the tank, without a refund.
    void Eat(ICreatureHolder& prey) override;
    void StoreThumbnail(const Ref<engine::Texture2D>& thumbnail) override { TryStoreThumbnail(thumbnail); }
    bool CanSave() const override;
    /// Every record stores what was done to it in the scene, and releases its object.
    void OnHostCleared() override;

private:
    class BuildRoutine;

    bool StepsWrapAround() const override { return true; }
    WaterEffect ComputeWaterEffect() const override;
    /// The most fish that may be bought, and that are shown.
    static int FishLimit();

    /// Gives ground, dressing, wall backgrounds and room their links to this tank.
    void AttachContents();
    Ref<GroundBuilder> ShowGround(const Ground& ground, ScenePartReadyHandler ready);
    /// Creates the fish's creature if it has none and the host has room. Returns whether it has one then.
    bool ShowFish(const Fish& fish);
    /// Creates the creature of every fish that has none, while the host has room.
    void BuildFish();
    /// Returns null for a holder that is none of this tank's fish.
    Ref<Fish> FindFish(const ICreatureHolder& holder) const;
    void PlaceAtPointer(SceneDecoration& item, std::optional<engine::Vector2> pointer);
    /// Returns the decorations that a host has room for.
    std::vector<Ref<SceneDecoration>> ShownDecorations() const;
    /// Whether ground, wall or an item has yet to arrive.
    bool IsAnyPartLoading() const;
    void FollowFirstWallBackground();
    void FinishRefresh();

    WeakRef<ITank> tank_;
    WeakRef<SceneHost> host_;
    const Ref<TankSceneModel> sceneModel_;
    WeakRef<SceneWallBackground> shownWall_;
    std::function<void()> refreshDone_;
    mutable PieceCounts scatterCounts_;
    mutable bool isDirty_ = true;   ///< the host's counts may differ from `scatterCounts_`
    bool isGroundLoading_ = false;
    bool isBuilding_ = false;   ///< until the routine of `LoadParts` has ended
    bool isComplete_ = false;
};

}
