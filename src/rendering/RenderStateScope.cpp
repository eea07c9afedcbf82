/*
 * Copies global render state into fields and writes it back in the destructor, so nested scopes
 * unwind from the inner to the outer.
 */
#include "rendering/RenderStateScope.h"
#include "engine/view/RenderSettings.h"

namespace game {

using namespace engine;

RenderStateScope::RenderStateScope()
    : fog_(RenderSettings::Current().fog),
      ambientLight_(RenderSettings::Current().ambientLight),
      keywords_(Shader::Globals().Keywords()),
      target_(RenderTexture::Active()) {}

RenderStateScope::~RenderStateScope() {
    RenderSettings::Current().fog = fog_;
    RenderSettings::Current().ambientLight = ambientLight_;
    auto& globals = Shader::Globals();
    // The exclusive or leaves just the keywords that differ, so the others aren't set again.
    for (auto keyword : KeywordId::AllIn(globals.Keywords() ^ keywords_)) globals.SetKeyword(keyword, keywords_[keyword.Index()]);
    if (RenderTexture::Active() != target_) RenderTexture::SetActive(target_);
}

}
