#pragma once
#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace game {

/// A few threads for work that must not hold up a frame. They start when they are first needed.
class WorkerPool {
public:
    /// Must not throw.
    using Job = std::function<void()>;

    WorkerPool() = default;
    WorkerPool(const WorkerPool&) = delete;
    WorkerPool& operator=(const WorkerPool&) = delete;
    /// Runs the remaining jobs, then joins the threads.
    ~WorkerPool();

    /// Jobs begin in the order in which they were posted.
    void Post(Job job);
    /// Waits until all posted jobs are done. Returns false on timeout.
    bool WaitUntilDone(std::chrono::milliseconds timeout);

private:
    void RunWorker();

    const std::size_t maxThreads_ = std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1;   // the main thread has a core of its own
    std::mutex mutex_;
    std::condition_variable jobPosted_;
    std::condition_variable allDone_;
    std::deque<Job> jobs_;
    std::size_t idleThreads_ = 0;
    bool isStopping_ = false;
    std::vector<std::thread> threads_;
};

}
