#pragma once
#include "engine/view/Camera.h"

namespace engine {

/// Holds a cube of its surroundings, which the renderers in its box reflect. It renders only on request, all faces at once.
/// Where boxes overlap, a renderer takes the most important probe, then the nearest, then the smallest.
class ReflectionProbe : public Component {
public:
    Vector3 size = {10, 10, 10};   ///< of the box around its position; with size 0 no renderer reflects it
    int importance = 1;
    float intensity = 1;
    int resolution = 128;   ///< pixels along the edge of a face
    bool hdr = true;
    CameraClearFlags clearFlags = CameraClearFlags::Skybox;
    Color backgroundColor = Color::black;
    LayerMask cullingMask = LayerMask::All();
    float nearClipPlane = 0.3f;
    float farClipPlane = 1000;
    float shadowDistance = 100;   ///< stored only

    /// Renders now, into a cube of its own or into the given one, and returns the number of this render.
    /// Throws `ArgumentError` for a target that is no cube.
    int RenderProbe(const Ref<RenderTexture>& target = {});
    bool IsFinishedRendering(int render) const { return render > 0 && render <= finishedRenders_; }
    /// The cube of the last render. Empty before the first, and during a render.
    const Ref<RenderTexture>& GetTexture() const { return texture_; }

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    const Ref<RenderTexture>& OwnCube();
    void RenderFaces(const Ref<RenderTexture>& cube) const;

    Ref<RenderTexture> texture_;
    Ref<RenderTexture> ownCube_;
    int finishedRenders_ = 0;
    bool rendering_ = false;
};

}
