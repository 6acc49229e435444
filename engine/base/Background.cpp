#include "engine/base/Background.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace
{
class Crew
{
public:
    Crew()
    {
        for (unsigned i = 1; i < std::max(2u, std::thread::hardware_concurrency()); ++i)
            std::thread(&Crew::Work, this).detach();
    }

    void Add(std::function<void()> task)
    {
        {
            const std::lock_guard lock(mutex);
            tasks.push_back(std::move(task));
        }
        hasTask.notify_one();
    }

private:
    void Work()
    {
        while (true)
        {
            std::unique_lock lock(mutex);
            hasTask.wait(lock, [this] { return !tasks.empty(); });
            const std::function<void()> task = std::move(tasks.front());
            tasks.pop_front();
            lock.unlock();
            task();
        }
    }

    std::mutex mutex;
    std::condition_variable hasTask;
    std::deque<std::function<void()>> tasks;
};
}  // namespace

void Background::Add(std::function<void()> work)
{
    static Crew& crew = *new Crew;  // it may still work while the program ends
    crew.Add(std::move(work));
}
