/*
 * Checks how mesh renderers and skinned meshes reach the screen: the order of queues, sub-meshes
 * and passes, the choice of coarser triangles, and what happens when a part is missing or a shader
 * fails. The first fixture supplies half-transparent materials and a rounded centre colour, from
 * which the order of blending can be read. The second ties a quad to two bones, so that its share
 * of the screen or its baked vertices tell how it was deformed.
 */
#include "ViewTest.h"
#include "engine/assets/MeshLevels.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Renderers : ViewTest {
    /// Returns a material that hides half of what is behind it.
    static Ref<Material> Veil(const Color& color) {
        return Flat({color.r, color.g, color.b, 0.5f}, "@queue 3000\n@blend SrcAlpha OneMinusSrcAlpha\n@depth nowrite");
    }
    // Rounds to eighths, because a blended 0.5 that is stored in eight bits as 128 / 255 = 0.502
    // would miss the 0.001 that IsAt allows. Alpha is left out, since blending changes it as well.
    Vector3 CenterColor() {
        auto color = DrawFrame().Center();
        return {std::round(color.r * 8) / 8, std::round(color.g * 8) / 8, std::round(color.b * 8) / 8};
    }
};

TEST_F(Renderers, DrawLaterQueuesAfterTheSkyFromFarToNear) {
    settings.skybox = Flat(Blue);
    auto red = Veil(Red);
    AddMesh(red, {0, 0, 1});
    AddMesh(Veil(Green), {0, 0, 2});
    // Green covers the blue sky first and gives (0, 0.5, 0.5), then red gives (0.5, 0.25, 0.25).
    // The veils write no depth, so a sky drawn after them would paint over them.
    EXPECT_THAT(CenterColor(), IsAt(Vector3(0.5f, 0.25f, 0.25f)));
    // One queue earlier, red is drawn first although it is nearer: (0.5, 0, 0.5), and then green
    // makes (0.25, 0.5, 0.25).
    red->renderQueue = RenderQueue::Transparent - 1;
    EXPECT_THAT(CenterColor(), IsAt(Vector3(0.25f, 0.5f, 0.25f)));
    // The opaque quad stands between the veils, so it hides green and red blends with white alone.
    AddMesh(Flat(Color::white), {0, 0, 1.5f});
    EXPECT_THAT(CenterColor(), IsAt(Vector3(1, 0.5f, 0.5f)));
}

TEST_F(Renderers, KeepTheOrderOfSubMeshes) {
    // Each sub-mesh covers the strips of all later ones, so a strip shows its own colour only if the order holds.
    auto mesh = New<Mesh>();
    std::vector<Vector3> vertices;
    for (int i = 0; i < Side; ++i) {
        // Strip i reaches from pixel column i to the right edge of the screen.
        auto strip = Quad(2.0f * float(i) / Side - 1, -1, 1, 1);
        vertices.insert(vertices.end(), strip->Vertices().begin(), strip->Vertices().end());
    }
    mesh->SetVertices(vertices);
    mesh->SetSubMeshCount(Side);
    auto first = AddMesh({}, {}, mesh);
    first->sharedMaterials.clear();
    // Without a depth test the last sub-mesh drawn at a pixel wins, which makes the order visible.
    auto base = Flat(Red, "@depth always");
    for (int i = 0; i < Side; ++i) {
        // Each strip has added four vertices, so strip i owns the indices 4i to 4i + 3.
        mesh->SetTriangles(std::vector{4 * i, 4 * i + 1, 4 * i + 2, 4 * i, 4 * i + 2, 4 * i + 3}, i);
        // The tint belongs to the material, so each sub-mesh needs a copy of its own.
        first->sharedMaterials.push_back(New<Material>(*base));
        first->sharedMaterials.back()->SetColor("tint", {float(i) / Side, 0, 0});
    }
    AddMesh(Flat(Green, "@queue 1000"));   // comes later and is drawn earlier, so there is something to sort

    for (auto queue : {RenderQueue::Solid, RenderQueue::Transparent}) {
        for (auto& material : first->sharedMaterials) material->renderQueue = queue;
        auto picture = DrawFrame();
        for (int i = 0; i < Side; ++i) EXPECT_THAT(picture.At(i, 16), LooksLike(Color(float(i) / Side, 0, 0)));
    }
}

TEST_F(Renderers, DrawFurtherMaterialsAndEnabledPassesOverTheLastSubMesh) {
    auto halves = Quad();
    halves->SetSubMeshCount(2);
    halves->SetTriangles(std::vector{0, 1, 2}, 0);
    halves->SetTriangles(std::vector{0, 2, 3}, 1);
    auto overlay = MaterialOf(R"(
        @include Mesh.glsl
        @blend One One
        @vertex
        void main() { PlaceVertex(); }
        @pass 0 Green
        @fragment
        void main() { result = vec4(0, 1, 0, 0); }
        @pass 1 Blue
        @fragment
        void main() { result = vec4(0, 0, 1, 0); })");
    // There are three materials for two sub-meshes, so the overlay is drawn on the last one again,
    // the lower right half. Its passes add green and blue to red, which makes white; the upper
    // left half stays blue.
    AddMesh({}, {}, halves)->sharedMaterials = {Flat(Blue), Flat(Red), overlay};
    EXPECT_THAT(DrawFrame().At(24, 8), LooksLike(Color::white));
    overlay->SetShaderPassEnabled("Blue", false);
    auto picture = DrawFrame();
    EXPECT_THAT(picture.At(24, 8), LooksLike(Yellow));
    EXPECT_THAT(picture.At(8, 24), LooksLike(Blue));
}

TEST_F(Renderers, ReadTheOpaqueSceneInALaterQueue) {
    // The view fills the upper right quarter of the screen, so column 28 lies right of the view's
    // centre and column 20 left of it.
    camera->rect = {0.5f, 0.5f, 0.5f, 0.5f};
    AddMesh(Flat(Red), {1, 0, 5});
    AddMesh(Painted("vec4(0, texture(sceneColor, ScreenUV()).r, (SceneEyeDepth(ScreenUV()) - EyeDepthOf(worldPosition)) / 10, 1)",
                    "@queue 3000\n@include SceneDepth.glsl\nuniform sampler2D sceneColor;"));
    auto picture = DrawFrame();
    // The red quad is 15 units from the eye and the reading quad 10, so blue is (15 - 10) / 10 =
    // 0.5. On the left there is only the black background, with no red and a depth difference that
    // clamps to 1.
    EXPECT_THAT(picture.At(28, 24), LooksLike(Color(0, 1, 0.5f)));
    EXPECT_THAT(picture.At(20, 24), LooksLike(Blue));
}

TEST_F(Renderers, CanBeTessellatedWithTheSharedIncludes) {
    // The vertex stage passes on world positions, not clip positions; the evaluation stage
    // interpolates them and only then projects. The quad at x = 1 covers the right half of the
    // screen, which the ambient light turns red.
    settings.ambientLight = Red;
    AddMesh(MaterialOf(R"(
        @include Mesh.glsl
        @include Lit.glsl
        @pass 0 Forward
        @vertex
        void main() { gl_Position = MeshToWorld() * vec4(meshPosition, 1); }
        @control
        layout(vertices = 3) out;
        void main() {
            gl_out[gl_InvocationID].gl_Position = gl_in[gl_InvocationID].gl_Position;
            gl_TessLevelInner[0] = gl_TessLevelOuter[0] = gl_TessLevelOuter[1] = gl_TessLevelOuter[2] = 2;
        }
        @evaluate
        layout(triangles, ccw) in;
        void main() {
            worldPosition = (mat3x4(gl_in[0].gl_Position, gl_in[1].gl_Position, gl_in[2].gl_Position) * gl_TessCoord).xyz;
            worldNormal = vec3(0, 0, -1);
            gl_Position = viewProjection * vec4(worldPosition, 1);
        }
        @fragment
        void main() { result = vec4(ApplyFog(DiffuseLight(SurfaceNormal()), worldPosition), 1); })"),
            {1, 0, 0});
    EXPECT_EQ(DrawFrame().Share(Red), 0.5f);
}

/// The full mesh covers the screen, the first level the half below the diagonal, and the second nothing.
TEST_F(Renderers, HaveFewerTrianglesWhereNobodySeesTheDifference) {
    auto mesh = Quad();
    // The number of a level is its error in units: 0.1 makes 1.6 pixels at 16 pixels a unit, and
    // 0.2 makes 3.2. The coarsest level within the tolerance is drawn, so 2 pixels pick the first
    // level and 4 pixels the second.
    mesh->SetLevels(std::make_shared<const MeshLevels>(std::vector<MeshLevel>{{0.1f, {{0, 2, 3}}}, {0.2f, {{}}}}));
    auto renderer = AddMesh(Flat(Red), {}, mesh);
    // At distance 10 this angle shows the same square as the orthographic view, since 10 * 0.1 = 1
    // is half its height.
    camera->fieldOfView = 2 * std::atan(0.1f) * Mathf::Rad2Deg;

    struct Case {
        float tolerance;   ///< a unit covers 16 pixels
        float distance;    ///< or, unless this is 0, 160 divided by it, in perspective
        float scale;
        float share;   ///< of the screen
    };
    // Scale 2 doubles the first error to 3.2 pixels, so a tolerance of 2 brings back the full
    // mesh. At distance 18 a unit covers 8.9 pixels and the error is 0.89; the half square then
    // fills 0.5 * (10 / 18)^2 = 0.154 of the screen.
    for (auto& [tolerance, distance, scale, share] :
         std::initializer_list<Case>{{1, 0, 1, 1}, {2, 0, 1, 0.5f}, {4, 0, 1, 0}, {2, 0, 2, 1}, {1, 9, 1, 1}, {1, 18, 1, 0.154f}}) {
        SCOPED_TRACE(testing::Message() << tolerance << " pixels, distance " << distance << ", scale " << scale);
        camera->meshTolerance = tolerance;
        camera->orthographic = distance == 0;
        renderer->GetTransform().SetPosition({0, 0, distance == 0 ? 0 : distance - 10});
        renderer->GetTransform().SetLocalScale(Vector3::one * scale);
        EXPECT_NEAR(DrawFrame().Share(Red), share, 0.04f);
    }
    // The levels were made for the old triangles, so setting new ones discards them.
    mesh->SetTriangles(std::vector{0, 1, 2, 0, 2, 3});
    EXPECT_EQ(mesh->Levels(), nullptr) << "levels of other triangles";
}

TEST_F(Renderers, AreSkippedWhenSomethingOfThemIsGone) {
    // This quad stands behind the red ones and fills the screen only if none of them is drawn.
    AddMesh(Flat(Green), {0, 0, 1});
    auto filterOf = [](MeshRenderer& renderer) { return renderer.GetGameObject().GetComponent<MeshFilter>(); };
    // clang-format off
    const std::function<void(MeshRenderer&)> losses[] = {
        [&](auto& renderer) { renderer.SetEnabled(false); },
        [&](auto& renderer) { Object::Destroy(&renderer); },
        [&](auto& renderer) { Object::DestroyImmediate(&renderer.GetGameObject()); },
        [&](auto& renderer) { Object::DestroyImmediate(renderer.SharedMaterial()); },
        [&](auto& renderer) { Object::DestroyImmediate(filterOf(renderer)); },
        [&](auto& renderer) { Object::DestroyImmediate(filterOf(renderer)->sharedMesh); },
        [&](auto& renderer) { filterOf(renderer)->sharedMesh->SetSubMeshCount(0); },
        [&](auto& renderer) { filterOf(renderer)->sharedMesh = nullptr; },
        [&](auto& renderer) { renderer.sharedMaterials = {nullptr}; },
    };
    // clang-format on
    for (auto& lose : losses) {
        // Each round needs a fresh material and mesh, because some of the losses destroy them.
        auto renderer = AddMesh(Flat(Red));
        // The loss happens in the middle of the render, through a hook on the renderer's own
        // object, and not before the frame begins.
        auto hooks = renderer->GetGameObject().AddComponent<RenderHooks>([&](auto&) { lose(*renderer); });
        EXPECT_EQ(DrawFrame().Share(Green), 1) << &lose - losses;
        // Left enabled, the hook could repeat its loss in a later round, on parts that are already
        // gone.
        hooks->SetEnabled(false);
    }
}

TEST_F(Renderers, AreDrawnBesideOneWhoseShaderDoesNotCompile) {
    expectedError = "Test.shader:";
    auto red = Flat(Red);
    AddMesh(red, {-1, 0, 0});
    // The broken renderer is added between two good ones that cover half of the screen each, so
    // the loss of either neighbour would show.
    auto broken = AddMesh({});
    AddMesh(red, {1, 0, 0});
    // The second links, and is then refused for the type of its uniform.
    for (auto& material : {Painted("misspelt"), Painted("vec4(unsupported)", "uniform ivec4 unsupported;")}) {
        broken->SetSharedMaterial(material);
        EXPECT_EQ(DrawFrame().Share(Red), 1);
    }
    EXPECT_EQ(world.log.Count(LogKind::Error), 2);
}

/// The lower left quarter of the screen. Its lower edge follows the first bone, its upper edge both bones equally.
struct Skins : ViewTest {
    Skins() {
        BoneWeight lower{.bones = {0}, .weights = {1}};
        BoneWeight upper{.bones = {0, 1}, .weights = {0.5f, 0.5f}};
        // The vertices of the quad run clockwise from the lower left, hence this order.
        mesh->SetBoneWeights(std::vector{lower, upper, upper, lower});
        for (auto y : {-1.0f, 0.0f}) {
            auto& bone = New<GameObject>("Bone", &skin->GetTransform())->GetTransform();
            bone.SetPosition({0, y, 0});
            skin->bones.push_back(&bone);
            // The bind pose is recorded while the skin is still at the origin, so bones that have
            // not moved leave the vertices where the mesh has them.
            mesh->bindposes.push_back(bone.WorldToLocalMatrix());
        }
        skin->sharedMesh = mesh;
        skin->SetSharedMaterial(Flat(Red));
    }
    /// Adds a frame that moves the right edge further right.
    void AddWidening(const std::string& shape, float weight, float distance) {
        // The last two vertices form the right edge, which starts at x = 0, so the distance is
        // also the edge's new x at this weight.
        mesh->AddBlendShapeFrame(shape, {.weight = weight, .vertices = {{}, {}, {distance, 0, 0}, {distance, 0, 0}}});
    }
    Ref<Mesh> Baked() {
        auto baked = New<Mesh>();
        skin->BakeMesh(*baked);
        return baked;
    }

    Ref<Mesh> mesh = Quad(-1, -1, 0, 0);
    Ref<SkinnedMeshRenderer> skin = AddAt<SkinnedMeshRenderer>({});
};

TEST_F(Skins, FollowTheirBonesAndBlendShapes) {
    AddWidening("Wide", 1, 1);
    EXPECT_EQ(DrawFrame().Share(Red), 0.25f);
    // The bone rises by 2 and has half of the weight, so the upper edge rises by 1 to the top of
    // the screen.
    skin->bones[1]->SetPosition({0, 2, 0});
    EXPECT_EQ(DrawFrame().Share(Red), 0.5f);
    for (auto weight : {0.5f, 1.0f, 0.0f}) {
        skin->SetBlendShapeWeight(0, weight);
        EXPECT_EQ(DrawFrame().Share(Red), 0.5f + weight / 2);
    }
    // The deformation must not be written back into the shared mesh.
    EXPECT_THAT(mesh->Vertices()[2], IsAt(Vector3::zero));
}

TEST_F(Skins, BlendBetweenFramesAndAddUpShapes) {
    AddWidening("Steps", 1, 10);
    AddWidening("Steps", 3, 14);
    AddWidening("Other", 1, 100);
    // The offset grows from zero to the first frame, is interpolated between frames and goes on at
    // the same slope after the last: weight 2 gives 10 + 4 / 2 = 12, and weight 4 gives 14 + 2 =
    // 16.
    for (auto [weight, edge] : {std::pair(0.5f, 5.0f), {1.0f, 10.0f}, {2.0f, 12.0f}, {4.0f, 16.0f}}) {
        skin->SetBlendShapeWeight(0, weight);
        EXPECT_FLOAT_EQ(Baked()->bounds.Max().x, edge);
    }
    // The first shape still has weight 4, so its 16 and half of 100 add up to 66.
    skin->SetBlendShapeWeight(1, 0.5f);
    EXPECT_FLOAT_EQ(Baked()->bounds.Max().x, 66);

    // NaN is reported and leaves the old weight in place, whereas an index without a shape throws.
    expectedError = "NaN";
    skin->SetBlendShapeWeight(1, std::nanf(""));
    EXPECT_FLOAT_EQ(Baked()->bounds.Max().x, 66);
    EXPECT_THROW(skin->SetBlendShapeWeight(2, 1), game::IndexError);
    // The new mesh has no shapes, so the weights set above have nothing to act on.
    skin->sharedMesh = Quad(0, 0, 3, 1);
    EXPECT_FLOAT_EQ(Baked()->bounds.Max().x, 3);
}

TEST_F(Skins, BakeTheirPoseAtItsSizeInTheWorld) {
    skin->bones[1]->SetPosition({0, 2, 0});
    skin->GetTransform().SetPositionAndRotation({5, 6, 7}, Quaternion::Euler(10, 20, 30));
    skin->GetTransform().SetLocalScale({2, 2, 2});
    auto baked = Baked();
    // Position and rotation drop out of the baked mesh, but the scale stays: the bones lift the
    // upper edge from 0 to 1, and the scale doubles that to 2.
    EXPECT_THAT(baked->Vertices(), ElementsAre(IsAt(Vector3(-2, -2)), IsAt(Vector3(-2, 2)), IsAt(Vector3(0, 2)), IsAt(Vector3(0, -2))));
    EXPECT_THAT(baked->Normals()[0], IsAt(Vector3::back));
    EXPECT_EQ(baked->Triangles(), mesh->Triangles());
}

TEST_F(Skins, AreCulledByTheBoundsAroundTheirRootBone) {
    skin->rootBone = skin->bones[0];
    skin->SetLocalBounds({{1, 0, 0}, {2, 1, 1}});
    skin->rootBone->SetPositionAndRotation({10, 0, 0}, Quaternion::Euler(0, 0, 90));
    // A turn by 90 degrees about z takes the centre (1, 0, 0) to (0, 1, 0) before the bone's
    // position is added, and it swaps the x and y extents.
    EXPECT_THAT(skin->WorldBounds().center, IsAt(Vector3(10, 1, 0)));
    EXPECT_THAT(skin->WorldBounds().extents, IsAt(Vector3(1, 2, 1)));
}

TEST_F(Skins, StayInTheBindPoseWhereBonesAreMissing) {
    skin->bones[1]->SetPosition({0, 2, 0});
    Object::DestroyImmediate(&skin->bones[1]->GetGameObject());
    EXPECT_EQ(DrawFrame().Share(Red), 0.25f);

    skin->bones[0]->SetPosition({0, 5, 0});
    // Only the indices 0 and 1 exist. Bone 0 is valid and has moved, yet its half of the weight
    // does not move the vertices either.
    for (auto bone : {2, -1}) {
        mesh->SetBoneWeights(std::vector(4, BoneWeight{.bones = {0, bone}, .weights = {0.5f, 0.5f}}));
        EXPECT_EQ(DrawFrame().Share(Red), 0.25f);
        EXPECT_EQ(Baked()->Vertices(), mesh->Vertices());
    }
}

}
}
