#pragma once
#include "engine/scene/GameObject.h"
#include "engine/view/Light.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/RenderSettings.h"
#include "models/FixedNames.h"
#include "models/ProceduralGenerator.h"
#include "models/scatter/ShapeRegistry.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "rendering/stock/RenderStock.h"
#include "support/PictureTest.h"

namespace game {

/// A fixture for generated models: a world with a render manager and the dressings that models name. To look at some:
///
///     std::vector models{Build(GeneratorKind::Pebble, 8, 1), Build(GeneratorKind::Pebble, 8, 2)};
///     Draw(models, 400).Save("pebbles.png");
struct ModelTest : engine::PictureTest {
    /// A model as its scene object would hold it.
    struct Model {
        std::shared_ptr<ProceduralGenerator> generator;
        Ref<engine::Mesh> mesh;
    };

    ModelTest() {
        RenderStock::AddToScene(RenderQuality::Small);
        for (auto name : {DressingNames::Moss, DressingNames::Polyps, DressingNames::Tentacles, DressingNames::BulbTentacles})
            registry->shapes.emplace_back(New<SurfaceScatterSettings>())->name = name;
        registry->RebuildRegistry();
    }

    /// Returns a mottled layer between two colours, with its relief.
    static TextureLayer MottledLayer(const engine::Color& low, const engine::Color& high, int side = 32, std::uint32_t seed = 0) {
        HeightMap heights(side, [&](engine::Vector2 uv) { return Patterns::Clouds(uv, {.columns = 4, .seed = seed}, 6, 0.65f); });
        auto colourAt = [&](engine::Vector2 uv) {
            auto colour = engine::Color::Lerp(low, high, Patterns::Edge(0.25f, 0.75f, heights.At(uv)));
            return engine::Color(colour.r, colour.g, colour.b, heights.At(uv));
        };
        return {.colours = TexturePainter::Paint(side, colourAt), .normals = TexturePainter::PaintNormals(heights, 0.04f)};
    }
    /// Gives the asset textures; a side of 256 is worth looking at.
    void PaintAsset(int side = 32) {
        asset->firstLayer = MottledLayer({0.42f, 0.37f, 0.31f}, {0.62f, 0.56f, 0.47f}, side, 1);
        asset->secondLayer = MottledLayer({0.33f, 0.33f, 0.33f}, {0.53f, 0.52f, 0.49f}, side, 2);
    }

    std::unique_ptr<ProceduralGenerator> Create(GeneratorKind kind, float size, std::int32_t variant) {
        auto definition = New<GeneratedModelDefinition>();
        definition->kind = kind;
        return ProceduralGenerator::Create(*definition, asset, size, variant);
    }
    /// Creates and bakes the model.
    Model Build(GeneratorKind kind, float size, std::int32_t variant) {
        std::shared_ptr generator = Create(kind, size, variant);
        generator->BakeTextures();
        generator->DisplaceByTexture();
        generator->FinishBuild();
        return {generator, generator->GetMesh()};
    }

    /// Draws the models in rows, each filling a square of `side` pixels, on black. `angles` turn them before the viewer. Dressing is not drawn.
    engine::Picture Draw(std::span<const Model> models, int side, int perRow = 3, const engine::Vector3& angles = {-30, 25, 0}) {
        using namespace engine;
        int columns = std::min(perRow, int(models.size()));
        int rows = (int(models.size()) + columns - 1) / columns;
        auto stage = New<GameObject>("Models");
        for (int i = 0; i < int(models.size()); ++i)
            AddModel(*stage, models[i], Vector3(float(i % columns) + 0.5f, float(rows - i / columns) - 0.5f), angles);

        RenderSettings::Current().ambientLight = {0.35f, 0.37f, 0.4f};
        auto lamp = New<GameObject>("Light", &stage->GetTransform());
        lamp->GetTransform().SetLocalEulerAngles({45, 35, 0});
        lamp->AddComponent<Light>()->intensity = 0.9f;
        auto camera = New<GameObject>("Camera", &stage->GetTransform())->AddComponent<Camera>();
        camera->GetTransform().SetLocalPosition({float(columns) / 2, float(rows) / 2, -5});
        camera->orthographic = true;
        camera->orthographicSize = float(rows) / 2;
        camera->farClipPlane = 10;
        camera->clearFlags = CameraClearFlags::SolidColor;
        camera->targetTexture = New<RenderTexture>(columns * side, rows * side, 24);
        camera->Render();
        Picture picture(camera->targetTexture);
        Object::DestroyImmediate(stage);
        return picture;
    }

    Ref<GeneratedModelAsset> asset = New<GeneratedModelAsset>();
    Ref<ShapeRegistry> registry = New<engine::GameObject>()->AddComponent<ShapeRegistry>();

private:
    /// Only a second material is cut out by its alpha and drawn from both sides: it is the leaves of a tree.
    static Ref<engine::Material> MaterialFor(const TexturePair& textures, bool cutOut) {
        auto material = MaterialOf(std::string(cutOut ? "@cull off" : "") + R"(
@property sampler2D mainTexture
@property sampler2D normalTexture
@property float cutoff 0
@include Mesh.glsl
@include Lit.glsl
@pass 0 Forward
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    vec4 albedo = texture(mainTexture, uv) * vec4(vertexColor.rgb, 1);
    if (albedo.a < cutoff) discard;
    vec2 tilt = texture(normalTexture, uv).rg * 2.0 - 1.0;
    if (dot(tilt, tilt) > 1.1) tilt = vec2(0);
    vec3 tangent = worldTangent.xyz / max(length(worldTangent.xyz), 1e-9);
    vec3 normal = SurfaceNormal() + tangent * tilt.x + cross(SurfaceNormal(), tangent) * worldTangent.w * tilt.y;
    result = vec4(Shade(Surface(worldPosition, normalize(normal), albedo.rgb, 0.1, 0.0)), 1);
})");
        material->SetMainTexture(textures.colours);
        material->SetTexture(ShaderProperties::NormalTexture, textures.normals);
        material->SetFloat("cutoff", cutOut ? 0.5f : 0);
        return material;
    }

    static void AddModel(engine::GameObject& stage, const Model& model, const engine::Vector3& centre, const engine::Vector3& angles) {
        using namespace engine;
        auto& bounds = model.mesh->bounds;
        float radius = 0;
        for (auto& vertex : model.mesh->Vertices()) radius = std::max(radius, Vector3::Distance(vertex, bounds.center));
        float scale = 0.48f / radius;
        auto rotation = Quaternion::Euler(angles.x, 0, angles.z) * Quaternion::Euler(0, angles.y, 0);

        auto object = New<GameObject>("Model", &stage.GetTransform());
        object->GetTransform().SetLocalPosition(centre - rotation * bounds.center * scale);
        object->GetTransform().SetLocalRotation(rotation);
        object->GetTransform().SetLocalScale(Vector3::one * scale);
        object->AddComponent<MeshFilter>()->sharedMesh = model.mesh;
        auto& materials = object->AddComponent<MeshRenderer>()->sharedMaterials;
        materials = {MaterialFor(model.generator->Textures(), false)};
        if (auto& second = model.generator->SecondTextures()) materials.push_back(MaterialFor(*second, true));
    }
};

}
