#pragma once
#include "scenes/catalogue/SceneCatalogue.h"
#include "support/WorldFixture.h"

namespace game {

/// A whole world with all of its stock, and a catalogue that has not read it yet.
struct CatalogueFixture : WorldFixture {
    CatalogueFixture() { AddCatalogueStock(RenderQuality::Small); }

    Ref<SceneCatalogue> catalogue = New<SceneCatalogue>();
};

}
