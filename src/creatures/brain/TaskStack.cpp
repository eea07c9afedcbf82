/*
 * Keeps the tasks in a vector and a count for each kind beside it, so that asking for a kind needs
 * no search. Both must change together: the two ways in raise the count, and RemoveAt lowers it.
 */
#include "creatures/brain/TaskStack.h"
#include "base/EnumName.h"

namespace game {

static_assert(TaskKindCount == EnumCount<TaskKind>, "TaskKindCount in TaskKind.h doesn't name the last enumerator.");

static std::size_t IndexOf(TaskKind kind) {
    if (int(kind) >= TaskKindCount) throw IndexError("There is no such kind of task.");
    return std::size_t(kind);
}

int TaskStack::CountOfKind(TaskKind kind) const { return counts_[IndexOf(kind)]; }

const Ref<CreatureTask>& TaskStack::Peek() const {
    RequireTask();
    return tasks_.back();
}

void TaskStack::Push(Ref<CreatureTask> task) {
    // The kind is read first, because the move leaves `task` empty.
    ++counts_[IndexOf(task->GetKind())];
    tasks_.push_back(std::move(task));
}

void TaskStack::InsertBelowTop(Ref<CreatureTask> task) {
    RequireTask();
    ++counts_[IndexOf(task->GetKind())];
    tasks_.insert(tasks_.end() - 1, std::move(task));
}

Ref<CreatureTask> TaskStack::Pop() {
    // This copy keeps the task alive after its place in the vector is erased.
    auto task = Peek();
    RemoveAt(Count() - 1);
    task->End();
    return task;
}

void TaskStack::RemoveKind(TaskKind kind) {
    // Going down, a removal shifts only tasks already checked. The loop stops when the count
    // reaches 0, before the index can pass the bottom.
    for (auto index = Count() - 1; Has(kind); --index)
        if (tasks_[std::size_t(index)]->GetKind() == kind) EndAndRemove(index);
}

void TaskStack::ClearAboveBottom() {
    while (Count() > 1) EndAndRemove(Count() - 1);
}

void TaskStack::RequireTask() const {
    if (tasks_.empty()) throw IndexError("The stack has no task.");
}

void TaskStack::EndAndRemove(int index) {
    tasks_[std::size_t(index)]->End();
    RemoveAt(index);
}

void TaskStack::RemoveAt(int index) {
    auto place = tasks_.begin() + index;
    --counts_[IndexOf((*place)->GetKind())];
    tasks_.erase(place);
}

}
