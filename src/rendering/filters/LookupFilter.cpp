#include "rendering/filters/LookupFilter.h"
#include "engine/graphics/SystemInfo.h"

namespace game {

using namespace engine;

constexpr int StripPasses = 2;   ///< how many passes behind those for the table

bool LookupFilter::IsValidStrip(const Texture& strip) { return strip.Height() == int(std::sqrt(float(strip.Width()))); }

void LookupFilter::OnDisable() {
    ImageFilter::OnDisable();
    if (Alive(table_)) Object::DestroyImmediate(table_);
    table_ = nullptr;
}

void LookupFilter::ConvertStrip(const Texture2D& strip) {
    auto side = strip.Height();
    auto pixels = strip.GetPixels();
    std::vector<Color> cells;
    for (int blue = 0; blue < side; ++blue) {
        for (int green = 0; green < side; ++green) {
            auto row = pixels.begin() + (side - 1 - green) * strip.Width() + blue * side;
            cells.insert(cells.end(), row, row + side);
        }
    }
    if (Alive(table_)) Object::DestroyImmediate(table_);
    table_ = New<Texture3D>(side, side, side);
    table_->hideFlags = HideFlags::HideAndDontSave;
    table_->wrapMode = TextureWrapMode::Clamp;
    table_->SetPixels(cells);
}

void LookupFilter::Draw(FilterStep& step, const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
    auto strip = As<Texture2D>(step.settings.GetTexture("strip"));
    auto isReadable = strip && strip->IsReadable() && !strip->IsPacked();
    if (step["usesStripDirectly"] != 0 || !isReadable || !SystemInfo::Supports3DTextures()) {
        step.pass += StripPasses;
        return ImageFilter::Draw(step, source, destination);
    }
    if (!Alive(table_) || tableSource_.Lock() != strip || sourceVersion_ != strip->Version()) {
        ConvertStrip(*strip);
        tableSource_ = strip;
        sourceVersion_ = strip->Version();
    }
    step.material.SetTexture("table", table_);
    ImageFilter::Draw(step, source, destination);
}

}
