#pragma once
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshFilter.h"
#include "support/WorldFixture.h"
#include "world/IGroundPart.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/hosts/HostContents.h"
#include "world/items/ModelLibrary.h"

namespace game {

/// A placed item's record that is nothing but its values.
struct PlainItemRecord : IGroundPart {
    void Bind(const Ref<ScenePart>& newPart) override { part = newPart; }
    float GetSize() const override { return size; }
    std::string AppearanceKey() const override { return coating; }
    float AppearanceAmount() const override { return coatingAmount; }
    bool IsLocked() const override { return locked; }
    void OnPlaced() override { ++placings; }
    void Release() override {}
    void Invalidate() override {}

    WeakRef<ScenePart> part;
    float size = 10;
    std::string coating;
    float coatingAmount = 0;
    bool locked = false;
    int placings = 0;
};

/// A world with helpers that put items of the library into a tank of 60 × 40 × 40.
struct ItemFixture : WorldFixture {
    /// Shows a tank whose sand lies level, this high above its floor.
    SceneHost& ShowSandyTank(float depth = 5) {
        source->createGround = [depth](SceneHost& host, const ScenePartReadyHandler& ready) {
            auto sand = GroundMaterialRegistry::Instance()->TryGet("FineSand");
            auto cells = GroundBuilder::GridFor(host);
            cells.ForEach([&](GroundCell& cell, int, int) { cell.height = depth; });
            return GroundBuilder::Create(host, cells, sand, sand, {}, ready);
        };
        return Show(source);
    }
    /// Asks for an item in the shown tank, which it joins when it is ready.
    Ref<DressablePart> Request(ModelRequest request) {
        request.owner = manager->CurrentHost();
        request.ready = [this](const Ref<ScenePart>& part) {
            ++readyCalls;
            As<PlacedItem>(part)->ApplyPlacement();
        };
        return library->GenerateModel(std::move(request));
    }
    /// `Request`, and the frame in which the asset arrives.
    Ref<DressablePart> Place(ModelRequest request) {
        auto item = Request(std::move(request));
        RunFrames();
        return item;
    }
    int LoggedLines(std::string_view text) const {
        return int(std::ranges::count_if(world.log.Entries(), [&](auto& entry) { return entry.text.find(text) != std::string::npos; }));
    }

    Ref<PlainSceneSource> source = New<PlainSceneSource>();
    Ref<ModelLibrary> library = ModelLibrary::GetInstance();
    int readyCalls = 0;
};

}
