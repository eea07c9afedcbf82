#pragma once
#include "world/items/DressablePart.h"

namespace game {

class ModelDefinition;

/// What a model of the library is made from.
struct ModelSpec {
    int variant = 0;   ///< also the seed
    float size = 0;
    DressingSource dressing = {};
};

/// Base of the items that are one rigid mesh with convex colliders. It is unbuilt until its asset has arrived, and then grows with
/// its record. If the asset can't be loaded or used, it is reported ready all the same, and stays unbuilt.
class ModelObject : public DressablePart {
public:
    int GetVariant() const { return variant_; }
    void SetVariant(int variant) { variant_ = variant; }
    bool IsCoral() const;
    /// The mass that the model was built with. The body's own follows the size.
    float GetMass() const { return mass_; }
    void SetMass(float mass) { mass_ = mass; }

    /// Clamps to the definition's range. Does nothing while unbuilt, or for a size that is no number.
    void SetSize(float size) final;
    /// Above 0.25 the model's own pieces are hidden.
    void SetOverlayLevel(float level) override;

    /// Takes the record's size once in 60 frames, while the host's time runs.
    void Update() override;

protected:
    /// `owner` may be empty, if `SetHost` is called before the asset arrives.
    ModelObject(const Ref<SceneHost>& owner, Ref<ModelDefinition> definition, ModelSpec spec);

    /// Gives the object its body, mesh, colliders, materials and stored anchors, and marks it built.
    void ApplyModel(SceneHost& owner, Ref<engine::Mesh> mesh, std::span<const Ref<engine::Mesh>> colliderMeshes, float mass);
    /// Makes the model anew for `size_`.
    virtual void Resize() = 0;
    /// Makes the set the object's own; an empty reference removes it.
    void SetScatterSet(Ref<ScatterSet> set);
    /// Hides or shows what grows from the model itself.
    virtual void SetScatterHidden(bool hidden);

private:
    const Ref<ModelDefinition> definition_;
    int variant_;
    DressingSource dressingSource_;   ///< until the model is applied
    float mass_ = 0;
    bool scatterHidden_ = false;
    bool badSizeReported_ = false;
};

}
