/*
 * Holds what the view tests share: a fixture with a camera and short ways to build objects and
 * materials, a matcher for points, and components that pass render calls on to a function. Tests
 * derive from the fixture, place quads in the square that its camera shows, and read the result
 * from DrawFrame.
 */
#pragma once
#include "engine/view/Camera.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/RenderSettings.h"
#include "support/PictureTest.h"

namespace engine {

MATCHER_P(IsAt, point, "") {
    *result_listener << "(" << arg.x << ", " << arg.y << ", " << arg.z << ")";
    // A point with a NaN coordinate fails too, because a comparison with NaN is false.
    return Vector3::Distance(arg, point) < 1e-3f;
}

/// An orthographic camera at z = -10 that shows the square from -1 to 1 of the plane z = 0 on a black screen.
struct ViewTest : PictureTest {
    static constexpr Color Yellow{1, 1, 0};

    template <class T, class... A> static Ref<T> AddAt(const Vector3& position, A&&... arguments) {
        auto object = New<GameObject>();
        // The position is set before the component is added, so the component finds its object in
        // place from the start.
        object->GetTransform().SetPosition(position);
        return object->AddComponent<T>(std::forward<A>(arguments)...);
    }
    static Ref<Camera> AddCamera(const Ref<RenderTexture>& target = {}) {
        auto added = AddAt<Camera>({0, 0, -10});
        added->orthographic = true;
        added->orthographicSize = 1;
        added->farClipPlane = 100;
        added->targetTexture = target;
        return added;
    }
    // The default quad is requested anew for each call. The material may be null, for tests that
    // assign their own afterwards.
    static Ref<MeshRenderer> AddMesh(const Ref<Material>& material, const Vector3& position = {}, const Ref<Mesh>& mesh = Quad()) {
        auto renderer = AddAt<MeshRenderer>(position);
        renderer->GetGameObject().AddComponent<MeshFilter>(mesh);
        renderer->SetSharedMaterial(material);
        return renderer;
    }
    /// Returns a material that draws meshes in the colour of a GLSL expression. The header holds `@` lines and declarations.
    static Ref<Material> Painted(const std::string& expression, const std::string& header = {}) {
        // The header precedes the pass, so the expression can use what it declares as well as
        // names from Mesh.glsl such as worldPosition.
        return MaterialOf("@include Mesh.glsl\n" + header + "\n@pass 0 Forward\n@vertex\nvoid main() { PlaceVertex(); }\n" +
                          "@fragment\nvoid main() { result = " + expression + "; }");
    }
    static Ref<Material> Flat(const Color& color, const std::string& header = {}) {
        auto material = Painted("tint", "@property vec4 tint\n" + header);
        material->SetColor("tint", color);
        return material;
    }
    static Ref<Material> Lit() { return New<Material>(Shader::Find("common/Lit")); }

    Ref<Camera> camera = AddCamera();
    // A reference to the current settings, so assigning to it changes what the next frame uses.
    RenderSettings& settings = RenderSettings::Current();
};

/// Runs a function in each of the calls that a render makes on components.
struct RenderHooks : Component {
    std::function<void(const std::string& call)> onCall;

    // Inside decltype the name still means the member; in the initialiser the argument is the
    // parameter.
    explicit RenderHooks(decltype(onCall) onCall) : onCall(std::move(onCall)) {}
    void OnPreCull() override { onCall("pre-cull"); }
    void OnWillRenderObject() override { onCall("will-render"); }
    void OnPreRender() override { onCall("pre-render"); }
    void OnPostRender() override { onCall("post-render"); }
};

struct Effect : Component {
    std::function<void(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination)> draw;

    explicit Effect(decltype(draw) draw) : draw(std::move(draw)) {}
    // The function has to fill the destination itself, since nothing is copied here.
    void OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) override { draw(source, destination); }
};

}
