/*
 * Runs tasks on detached threads that share one queue and never end. A worker takes the first task
 * that may begin, runs it without the lock, and wakes the others when it comes back for more,
 * since their tasks may depend on its result.
 */
#include "engine/base/Background.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace
{
struct Task
{
    std::function<void()> work;
    std::function<bool()> canBegin;
};

class Crew
{
public:
    Crew()
    {
        // Eight cores give seven workers; one core, or an unknown number, still gives one.
        for (unsigned i = 1; i < std::max(2u, std::thread::hardware_concurrency()); ++i)
            std::thread(&Crew::Work, this).detach();
    }

    void Add(Task task)
    {
        {
            const std::lock_guard lock(mutex);
            tasks.push_back(std::move(task));
        }
        hasNews.notify_one();
    }

private:
    void Work()
    {
        while (true)
            TakeNext()();
    }

    std::function<void()> TakeNext()
    {
        std::unique_lock lock(mutex);
        hasNews.notify_all();  // others may have waited for what this one has just done
        auto next = tasks.end();
        const auto findNext = [&]
        {
            // The condition runs under the lock, so it must be quick and must not add tasks, which
            // would wait forever.
            next = std::ranges::find_if(tasks, [](const Task& task) { return !task.canBegin || task.canBegin(); });
            return next != tasks.end();
        };
        hasNews.wait(lock, findNext);
        std::function<void()> work = std::move(next->work);
        tasks.erase(next);
        return work;
    }

    std::mutex mutex;
    std::condition_variable hasNews;
    std::deque<Task> tasks;
};
}  // namespace

void Background::Add(std::function<void()> work, std::function<bool()> canBegin)
{
    static Crew& crew = *new Crew;  // it may still work while the program ends
    crew.Add({std::move(work), std::move(canBegin)});
}
