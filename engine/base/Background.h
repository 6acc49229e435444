#pragma once
#include <functional>
#include <future>
#include <memory>
#include <utility>

/// Work beside the running game, which keeps a core for itself. It begins in the order in which it came. What needs the
/// result of other work says when it can begin, and keeps nobody from working until then.
namespace Background
{
void Add(std::function<void()> work, std::function<bool()> canBegin = {});

/// Its result. Who lets go of that does not wait for the work.
template <class Work> auto Run(Work work, std::function<bool()> canBegin = {})
{
    const auto task = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
    Add([task] { (*task)(); }, std::move(canBegin));
    return task->get_future().share();
}
}  // namespace Background
