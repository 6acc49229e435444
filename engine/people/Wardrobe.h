#pragma once
#include "engine/base/Future.h"
#include "engine/models/Model.h"
#include "engine/people/Skeleton.h"

/// Somebody ready to be drawn: shared meshes and own colours. Parts that clothes hide are null.
struct Person
{
    BodySize size;
    std::array<const Model*, static_cast<size_t>(BodyPart::Count)> standing{};
    std::array<const Model*, static_cast<size_t>(BodyPart::Count)> seated{};  // skirts fold
    std::vector<Paint> paints;
    Slots colors;
};

/// Turns looks into meshes. People who wear the same share them, whatever their colours and sizes,
/// so a crowd costs no more building than its clothes.
class Wardrobe
{
public:
    Wardrobe() = default;
    ~Wardrobe();

    void Read(const DataNode& data, const PaintBook& paintBook);

    BodySize SizeOf(const PersonLook& look) const;

    /// Begins to make the clothes beside the running game. True when nobody has to wait for them any more.
    bool Order(const PersonLook& look);

    /// People in clothes that somebody has worn before take next to no time.
    Person Dress(const PersonLook& look);

    /// A face by name, to be drawn in the place of the head. Unknown names give the smile.
    const Model* Face(const std::string& name) const;
    const Joints& BodyJoints() const { return joints; }
    bool HasPiece(const std::string& name) const { return pieces.count(name) > 0; }

private:
    struct Piece
    {
        std::map<BodyPart, Recipe> recipes;
        std::vector<BodyPart> hides;
    };

    Piece ReadPiece(const DataNode& data);

    /// Faces are meshes of their own, so that people can blink and laugh.
    void ReadFaces(const DataNode& faceData, const DataNode& featureData);

    /// Meshes that are made or in the making, by part of the body. Those that clothes hide are null.
    using Outfit = std::array<const std::shared_future<Model>*, static_cast<size_t>(BodyPart::Count)>;
    struct Outfits
    {
        Outfit standing, seated;
    };
    Outfits OrderOutfits(const PersonLook& look);
    const std::shared_future<Model>* OrderPart(BodyPart part, const std::vector<std::string>& wear);
    Model BuildPart(BodyPart part, const std::vector<std::string>& wear) const;
    std::vector<Solid> Neighbours(BodyPart part) const;

    const PaintBook* paints = nullptr;
    PaintWords words;  // one list for all parts, so that one row of paints colours a whole person
    Slots usualColors;
    Joints joints;
    std::map<std::string, Piece> pieces;
    std::map<std::string, float> stepLengths;
    std::map<std::string, Model> faces;
    std::map<std::string, std::shared_future<Model>> parts;
};
