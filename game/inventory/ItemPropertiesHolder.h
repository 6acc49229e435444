#pragma once
#include <string>

class SceneObject;

/// A thing that remembers something of itself, wherever it is kept.
class ItemPropertiesHolder
{
public:
    virtual ~ItemPropertiesHolder() = default;
    virtual std::string GetItemProperties() const = 0;
    virtual void SetItemProperties(const std::string& properties) = 0;
    virtual void Destroyed() {}  // it is sold, handed over or thrown away
};

// For all things. Those without a memory have nothing to tell.
std::string GetPropertiesOf(const SceneObject& thing);
void SetPropertiesOf(SceneObject& thing, const std::string& properties);
void DestroyForGood(SceneObject& thing);
