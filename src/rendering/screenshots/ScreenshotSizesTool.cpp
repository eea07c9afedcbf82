#include "rendering/screenshots/ScreenshotSizesTool.h"
#include "rendering/screenshots/ScreenshotSeries.h"

namespace game {

using namespace engine;

void ScreenshotSizesTool::Capture() {
    if (series_ && !series_->HasEnded()) return;
    series_ = New<ScreenshotSeries>(*this);
    if (!StartCoroutine([series = series_] { return series->Step(); })) series_->End();
}

void ScreenshotSizesTool::OnDisable() {
    if (series_) series_->End();
}

}
