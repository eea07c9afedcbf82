#include "core/services/WorkerPool.h"

namespace game {

WorkerPool::~WorkerPool() {
    {
        std::lock_guard lock(mutex_);
        isStopping_ = true;
    }
    jobPosted_.notify_all();
    for (auto& thread : threads_) thread.join();
}

void WorkerPool::Post(Job job) {
    {
        std::lock_guard lock(mutex_);
        // no new thread during shutdown, while the threads are being joined: an existing one runs the job
        if (!isStopping_ && jobs_.size() >= idleThreads_ && threads_.size() < maxThreads_) threads_.emplace_back([this] { RunWorker(); });
        jobs_.push_back(std::move(job));
    }
    jobPosted_.notify_one();
}

bool WorkerPool::WaitUntilDone(std::chrono::milliseconds timeout) {
    std::unique_lock lock(mutex_);
    return allDone_.wait_for(lock, timeout, [this] { return jobs_.empty() && idleThreads_ == threads_.size(); });
}

void WorkerPool::RunWorker() {
    std::unique_lock lock(mutex_);
    for (;;) {
        ++idleThreads_;
        if (jobs_.empty() && idleThreads_ == threads_.size()) allDone_.notify_all();
        jobPosted_.wait(lock, [this] { return isStopping_ || !jobs_.empty(); });
        --idleThreads_;
        if (jobs_.empty()) return;
        auto job = std::move(jobs_.front());
        jobs_.pop_front();
        lock.unlock();
        job();
        job = nullptr;   // releases the job's captures before the pool counts as idle
        lock.lock();
    }
}

}
