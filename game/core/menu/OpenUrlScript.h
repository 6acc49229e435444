#pragma once
#include "engine/scene/Scene.h"

/// Leads a button to a page on the web.
class OpenUrlScript : public Component
{
public:
    void Describe(Description& description) override;

    void OpenUrl();

private:
    std::string link;
};
