#pragma once
#include "engine/models/Model.h"

#include <memory>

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
    /// Each file holds {"slots": {...}, "recipes": {...}}; recipes may use those of other files.
    void Read(const std::vector<DataNode>& files, const PaintBook& paintBook);

    /// Slots that the object does not fill hold what the data says.
    Prop Make(const std::string& recipeName, const Slots& slots = {});

private:
    struct Product
    {
        Model model;
        PaintWords words;
    };
    const Product* Find(const std::string& recipeName);

    const PaintBook* paints = nullptr;
    RecipeBook recipes;
    Slots usualSlots;
    std::map<std::string, std::unique_ptr<Product>> products;
};
