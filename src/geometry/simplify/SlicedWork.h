#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace game {

/// Receives a title, a message and how much of what the message names is done, from 0 to 1.
using SimplifyProgressCallback = std::function<void(const std::string& title, const std::string& message, float progress)>;

/// Settings that all mesh simplifications share.
struct SimplifierSettings {
    /// While it is set, every operation ends at its next report of progress.
    bool cancelRequested = false;
    /// The milliseconds after which an operation pauses until the next frame; 0 or less: it never pauses.
    int frameBudget = 0;
};

/// A long piece of work that can pause: loops that run one after the other.
class SlicedWork {
public:
    /// Calls `step` with each number from `first`, up or down, to just before `end`.
    struct Loop {
        std::string message;
        int first = 0;
        int end = 0;
        std::function<void(int)> step;
    };
    /// Makes a loop when its turn has come. Returning nothing drops the rest of the work.
    using Stage = std::function<std::optional<Loop>()>;

    /// The callback may be empty.
    SlicedWork(std::string title, SimplifyProgressCallback callback) : title_(std::move(title)), callback_(std::move(callback)) {}

    void Then(Stage stage) { stages_.push_back(std::move(stage)); }
    /// Works until the frame's time is used up. Returns whether anything is left to do, which nothing is after a cancellation.
    bool Continue(const SimplifierSettings& settings);

private:
    void Report() const;

    std::string title_;
    SimplifyProgressCallback callback_;
    std::vector<Stage> stages_;
    std::size_t nextStage_ = 0;
    Loop loop_;
    int next_ = 0;   ///< the number for the loop's next step
};

}
