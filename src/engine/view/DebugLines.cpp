#include "engine/view/DebugLines.h"
#include <utility>

namespace engine {

DebugLines* DebugLines::current_ = nullptr;

DebugLines::DebugLines() : outer_(std::exchange(current_, this)) {}
DebugLines::~DebugLines() { current_ = outer_; }

void DebugLines::Draw(const Line& line) {
    if (current_) current_->lines_.push_back(line);
}

}
