/*
 * Joins the strings of several texts whenever the result is asked for, with a break only between
 * shown lines, so skipped texts leave no blank line.
 */
#include "text/messages/Lines.h"
#include "core/texts/PlainText.h"

namespace game {

std::string Lines::GetString() const {
    std::string shown;
    for (auto& line : lines_) {
        auto string = line ? line->GetString() : std::string();
        if (string.empty()) continue;
        if (!shown.empty()) shown += TextFactory::GetSeparator(JoinSeparator::LineBreak);
        shown += string;
    }
    return shown;
}

bool Lines::Equals(const IText& other) const { return dynamic_cast<const Lines*>(&other) && other.GetString() == GetString(); }

}
