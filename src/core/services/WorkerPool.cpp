#include "core/services/WorkerPool.h"

namespace game {

WorkerPool::~WorkerPool() {
    {
        std::lock_guard lock(mutex_);
        isEnding_ = true;
    }
    jobCame_.notify_all();
    for (auto& thread : threads_) thread.join();
}

void WorkerPool::Post(Job job) {
    {
        std::lock_guard lock(mutex_);
        // a job that posts another while the pool ends does it itself: the threads are being joined then
        if (!isEnding_ && jobs_.size() >= idle_ && threads_.size() < mostThreads_) threads_.emplace_back([this] { Work(); });
        jobs_.push_back(std::move(job));
    }
    jobCame_.notify_one();
}

bool WorkerPool::WaitUntilDone(std::chrono::milliseconds atMost) {
    std::unique_lock lock(mutex_);
    return allDone_.wait_for(lock, atMost, [this] { return jobs_.empty() && idle_ == threads_.size(); });
}

void WorkerPool::Work() {
    std::unique_lock lock(mutex_);
    for (;;) {
        ++idle_;
        if (jobs_.empty() && idle_ == threads_.size()) allDone_.notify_all();
        jobCame_.wait(lock, [this] { return isEnding_ || !jobs_.empty(); });
        --idle_;
        if (jobs_.empty()) return;
        auto job = std::move(jobs_.front());
        jobs_.pop_front();
        lock.unlock();
        job();
        job = nullptr;   // what it holds goes before the pool counts as done
        lock.lock();
    }
}

}
