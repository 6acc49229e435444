#include "engine/models/ModelShop.h"

#include "engine/data/DataNode.h"

void ModelShop::Read(const std::vector<DataNode>& files, const PaintBook& paintBook)
{
    paints = &paintBook;
    for (const DataNode& file : files)
    {
        file.AllowOnly({"slots", "recipes"});
        usualSlots.merge(file["slots"].Texts());
        ReadRecipeBook(file["recipes"], recipes);
    }
    for (const DataNode& file : files)
        for (const auto& [name, recipe] : file["recipes"].Fields())
            CheckRecipe(recipe, recipes, paintBook, usualSlots);
}

const ModelShop::Product* ModelShop::Find(const std::string& recipeName)
{
    std::unique_ptr<Product>& product = products[recipeName];
    if (product)
        return product.get();

    const auto recipe = recipes.find(recipeName);
    if (recipe == recipes.end())
        return nullptr;
    Assembly assembly;
    Assemble(recipe->second, recipes, assembly);
    product = std::make_unique<Product>();
    product->model = BuildModel(assembly, *paints, product->words);
    return product.get();
}

Prop ModelShop::Make(const std::string& recipeName, const Slots& slots)
{
    const Product* product = Find(recipeName);
    if (!product)
        return {};
    Slots choices = slots;
    choices.insert(usualSlots.begin(), usualSlots.end());  // keeps what the object has chosen

    Prop prop{&product->model, {}, product->model.texts};
    for (const std::string& words : product->words.words)
        prop.paints.push_back(paints->Mix(words, choices));
    for (SignText& text : prop.texts)
    {
        text.words = FillSlots(text.words, choices);
        text.color = paints->Mix(text.paint, choices).color;
    }
    return prop;
}
