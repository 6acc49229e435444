/*
 * Reads recipes and their usual slots, then builds one model for each pair of recipe and use that
 * is asked for, on a background thread. GetProduct keeps the result as a shared future, so Order
 * can ask whether it is done, while Make waits for it and mixes the colours and words of one
 * object. Read has to come first, because paints is null until then and the background work reads
 * the recipes without a lock.
 */
#include "engine/models/ModelShop.h"

#include "engine/base/Background.h"
#include "engine/data/DataNode.h"

ModelShop::~ModelShop()
{
    for (const auto& [name, product] : products)
        product.wait();  // it is being built from what is here
}

void ModelShop::Read(const std::vector<DataNode>& files, const PaintBook& paintBook)
{
    paints = &paintBook;
    for (const DataNode& file : files)
    {
        file.AllowOnly({"slots", "recipes"});
        for (const auto& [slot, usual] : file["slots"].Fields())
            if (!usualSlots.emplace(slot, usual.Text()).second)
                usual.Report("is the second usual choice for that slot");
        ReadRecipeBook(file["recipes"], recipes);
    }
    // A recipe may use one from a later file, so the checks wait until the whole book is read.
    for (const DataNode& file : files)
        for (const auto& [name, recipe] : file["recipes"].Fields())
        {
            CheckRecipe(recipe, recipes, paintBook, usualSlots);
            if (DropLoops(name, recipes))
                recipe.Report("is a part of itself");
        }
}

ModelShop::Product ModelShop::Build(const std::string& recipeName, ModelUse use) const
{
    Assembly assembly;
    Assemble(recipes.at(recipeName), recipes, assembly);
    Product product;
    product.model = BuildModel(assembly, *paints, product.words, {.use = use});
    return product;
}

std::shared_future<ModelShop::Product> ModelShop::GetProduct(const std::string& recipeName, ModelUse use)
{
    if (!recipes.contains(recipeName))
        return {};
    // A new entry starts as an invalid future, which marks the first request; later requests share
    // its result.
    std::shared_future<Product>& product = products[{recipeName, use}];
    if (!product.valid())
        product = Background::Run([this, recipeName, use] { return Build(recipeName, use); });
    return product;
}

bool ModelShop::Order(const std::string& recipeName, ModelUse use)
{
    const std::shared_future<Product> product = GetProduct(recipeName, use);
    return !product.valid() || IsDone(product);
}

Prop ModelShop::Make(const std::string& recipeName, const Slots& slots, ModelUse use)
{
    const std::shared_future<Product> ordered = GetProduct(recipeName, use);
    if (!ordered.valid())
        return {};
    // Waits if the build is still running. The reference outlives the local future because
    // products holds the same result.
    const Product& product = ordered.get();
    Slots choices = slots;
    choices.insert(usualSlots.begin(), usualSlots.end());  // keeps what the object has chosen

    Prop prop{&product.model, {}, product.model.texts};
    // Keep this order: the vertices of a mesh name their paint by its index here.
    for (const std::string& words : product.words.words)
        prop.paints.push_back(paints->Mix(words, choices));
    for (SignText& text : prop.texts)
    {
        text.words = FillSlots(text.words, choices);
        text.color = paints->Mix(text.paint, choices).color;
    }
    return prop;
}

std::string ModelShop::FindFault(const std::string& recipeName, const Slots& slots) const
{
    if (!recipes.contains(recipeName))
        return "finds no model \"" + recipeName + '"';
    for (const auto& [slot, choice] : slots)
    {
        const auto usual = usualSlots.find(slot);
        // A slot counts as one for paint if its usual choice is a known paint. Then the object's
        // choice must be one too; other slots take any text.
        const bool isPaint = usual != usualSlots.end() && paints->Knows(usual->second, usualSlots);
        if (usual == usualSlots.end() || (isPaint && !paints->Knows(choice, usualSlots)))
            return "finds no use for " + slot + " \"" + choice + '"';
    }
    return "";
}
