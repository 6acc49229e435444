#pragma once
#include "engine/base/Entity.h"

#include <memory>
#include <vector>

/// The quest that steps are run for.
struct QuestArguments
{
    std::string storyID, questID;
};

/// A step: one thing that a story does at some moment of a quest. Lists in data mix all kinds.
class BaseQuestExecution : public Entity
{
public:
    virtual bool CanExecute(const QuestArguments&) const { return true; }
    virtual void Execute(const QuestArguments& args) = 0;
};
using QuestSteps = std::vector<std::unique_ptr<BaseQuestExecution>>;

namespace QuestExecutionRunner
{
/// One after the other, at once. What takes longer, such as a walk, goes on by itself.
void RunQuestExecutions(const QuestSteps& steps, const QuestArguments& args);
}  // namespace QuestExecutionRunner
