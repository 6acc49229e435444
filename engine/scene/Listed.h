#pragma once
#include "engine/scene/World.h"

#include <utility>

/// A component whose running ones a service goes through each frame, without searching the scenes.
template <class T> class Listed : public Component
{
public:
    /// Each keeps its place while it runs. Free places are null.
    static const std::vector<T*>& GetRunning() { return running; }

protected:
    void OnEnabled() override
    {
        if (std::exchange(run, World::run) != World::run)  // nobody is left of the last one
        {
            running.clear();
            freePlaces.clear();
        }
        if (freePlaces.empty())
        {
            freePlaces.push_back(running.size());
            running.push_back(nullptr);
        }
        place = freePlaces.back();
        freePlaces.pop_back();
        running[place] = static_cast<T*>(this);
    }
    void OnDisabled() override
    {
        running[place] = nullptr;
        freePlaces.push_back(place);
    }

private:
    static inline std::vector<T*> running;
    static inline std::vector<std::size_t> freePlaces;
    static inline int run = 0;  // that these belong to
    std::size_t place = 0;
};
