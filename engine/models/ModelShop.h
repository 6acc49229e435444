#pragma once
#include "engine/base/Future.h"
#include "engine/models/Model.h"

/// An object ready to be drawn: a shared model, and its own colours and words.
struct Prop
{
    const Model* model = nullptr;  // null if there is no such recipe
    std::vector<Paint> paints;
    std::vector<SignText> texts;
};

/// Builds each recipe once and keeps it. Models stay where they are as long as the shop lives.
class ModelShop
{
public:
    struct Product
    {
        Model model;
        PaintWords words;
    };

    ModelShop() = default;
    ~ModelShop();

    /// Each file holds {"slots": {...}, "recipes": {...}}; recipes may use those of other files.
    void Read(const std::vector<DataNode>& files, const PaintBook& paintBook);

    /// Begins to build that model beside the running game. True when nobody has to wait for it any more.
    bool Order(const std::string& recipeName, ModelUse use = ModelUse::Seen);

    /// The same for work that goes on with that model on another thread. Not valid if there is no such recipe.
    std::shared_future<Product> GetProduct(const std::string& recipeName, ModelUse use = ModelUse::Seen);

    /// Slots that the object does not fill hold what the data says.
    Prop Make(const std::string& recipeName, const Slots& slots = {}, ModelUse use = ModelUse::Seen);

    /// What is wrong with an object that looks like this: it names a recipe or a paint that nobody knows. Else empty.
    std::string FindFault(const std::string& recipeName, const Slots& slots) const;

private:
    Product Build(const std::string& recipeName, ModelUse use) const;

    const PaintBook* paints = nullptr;
    RecipeBook recipes;
    Slots usualSlots;
    std::map<std::pair<std::string, ModelUse>, std::shared_future<Product>> products;
};
