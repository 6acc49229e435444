#pragma once
#include <chrono>
#include <future>

/// Whether work that goes on beside the game has brought its result, so that nobody would wait for it.
template <class T> bool IsDone(const std::shared_future<T>& work)
{
    return work.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}
