#pragma once

/// How far it is from the sun or moon to the nearest thing, for each spot that they see.
class ShadowMap
{
public:
    explicit ShadowMap(int size);
    ~ShadowMap();
    ShadowMap(const ShadowMap&) = delete;
    ShadowMap& operator=(const ShadowMap&) = delete;

    void Begin() const;
    void Bind(int textureUnit) const;
    int GetSize() const { return size; }

private:
    int size;
    unsigned texture = 0, frame = 0;
};
