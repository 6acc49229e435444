#pragma once
#include <functional>
#include <future>
#include <memory>
#include <utility>

/// Work beside the running game, which keeps a core for itself. It begins in the order in which it came, so it may wait
/// for what came before.
namespace Background
{
void Add(std::function<void()> work);

/// Its result. Who lets go of that does not wait for the work.
template <class Work> auto Run(Work work)
{
    const auto task = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
    Add([task] { (*task)(); });
    return task->get_future().share();
}
}  // namespace Background
