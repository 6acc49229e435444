#include "engine/render/PictureFile.h"

#include "engine/base/Log.h"

#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

bool SavePicture(const std::string& file, glm::ivec2 size, const std::vector<uint8_t>& pixels)
{
    stbi_flip_vertically_on_write(true);
    const bool isSaved = stbi_write_png(file.c_str(), size.x, size.y, 3, pixels.data(), size.x * 3) != 0;
    if (!isSaved)
        LogError("{}: the picture cannot be written", file);
    return isSaved;
}
