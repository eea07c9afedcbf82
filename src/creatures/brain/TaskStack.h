#pragma once
#include "creatures/brain/CreatureTask.h"
#include <array>
#include <vector>

namespace game {

/// The tasks of one brain. Each gets `End` once, when it is taken off, and must not change the stack in there.
/// A kind that is none of `TaskKind` throws `IndexError`.
class TaskStack {
public:
    int Count() const { return int(tasks_.size()); }
    int CountOfKind(TaskKind kind) const;
    bool Has(TaskKind kind) const { return CountOfKind(kind) > 0; }
    /// Throws `IndexError` when the stack is empty, as do `InsertBelowTop` and `Pop`.
    const Ref<CreatureTask>& Peek() const;

    void Push(Ref<CreatureTask> task);
    void InsertBelowTop(Ref<CreatureTask> task);
    /// Returns the task, which has already ended.
    Ref<CreatureTask> Pop();
    /// These two end their tasks from the top down.
    void RemoveKind(TaskKind kind);
    void ClearAboveBottom();

private:
    void RequireTask() const;
    void EndAndRemove(int index);
    void RemoveAt(int index);

    std::vector<Ref<CreatureTask>> tasks_;   ///< the last is the top
    std::array<int, TaskKindCount> counts_{};
};

}
