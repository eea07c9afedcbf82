#pragma once
#include "engine/assets/Material.h"
#include "engine/scene/Prefab.h"
#include "geometry/simplify/MeshSimplifierNode.h"
#include "ui/kit/Box.h"

namespace game {

/// Shows what the mesh simplifier makes of some models: one turns beside the panel and can be spun with the mouse. The slider chooses
/// how many vertices it keeps, F1 hides the panel, and W shows the triangles.
class SimplifierPanel final : public engine::Component {
public:
    struct Entry {
        Ref<engine::Prefab> model;   ///< with a prepared `MeshSimplifierNode` on its root
        engine::Vector3 position;
        engine::Vector3 eulerAngles;
        engine::Vector3 rotationAxis = engine::Vector3::up;
        std::string description;
    };

    std::vector<Entry> entries;
    Ref<engine::Material> wireframeMaterial;
    float dragSpeed = 0.3f;   ///< degrees a pixel
    float flingFactor = 3;    ///< degrees a second for each pixel of the last step before the release

    // Parts of the prefab
    Ref<engine::GameObject> content;
    Ref<engine::Dropdown> models;
    Ref<TextLabel> description;
    Ref<TextLabel> vertices;
    Ref<TextLabel> quality;
    Ref<engine::Slider> slider;
    Ref<engine::Toggle> wireframe;
    Ref<TextButton> apply;
    Ref<engine::GameObject> choice;    ///< the slider and its button
    Ref<engine::GameObject> running;   ///< takes their place while meshes are reduced
    Ref<TextLabel> progress;
    Ref<engine::RectTransform> progressBar;
    Ref<TextButton> quit;   ///< stays when the panel is hidden

    static Ref<SimplifierPanel> Build(engine::GameObject& object);

    void Start() override;
    void Update() override;
    void OnDestroy() override;

    /// Replaces the shown model.
    void Select(int index);
    void SetWireframe(bool isOn);
    /// Reduces all meshes of the model to this fraction of their vertices, over some frames. Ignored while that runs.
    void Simplify(float quality);
    bool IsBusy() const { return !progressTitle_.empty() && !progressDetail_.empty(); }
    const Ref<MeshSimplifierNode>& GetModel() const { return instance_; }

private:
    struct Part {
        Ref<engine::GameObject> object;
        std::vector<Ref<engine::Material>> materials;
    };
    void Collect(engine::GameObject& object);
    void Turn();
    void ShowCounts();
    void OnWireframeChanged(bool isOn) { SetWireframe(isOn); }
    void OnApply() { Simplify(slider->Value()); }
    void OnQualityMoved(float value);
    void OnQuit();
    engine::Wait ReduceNext();
    void SetProgress(const std::string& title, const std::string& detail, float fraction);

    std::vector<Part> parts_;
    Ref<MeshSimplifierNode> instance_;
    int selected_ = -1;
    float spinSpeed_ = 10;   ///< degrees a second
    float pointerX_ = 0;     ///< of the last frame
    std::string progressTitle_;
    std::string progressDetail_;

    // The reduction that runs
    std::size_t nextPart_ = 0;
    float wantedQuality_ = 1;
    Ref<engine::Mesh> reduced_;
    MeshSimplifier::Routine routine_;
};

}
