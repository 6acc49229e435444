/*
 * Encodes RGB pixels as PNG straight into a file stream and reports success only if both the
 * encoder and the closed stream had no error.
 */
#include "engine/render/PictureFile.h"

#include "engine/base/Log.h"

#include <fstream>

#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>

bool SavePicture(const std::string& file, glm::ivec2 size, const std::vector<uint8_t>& pixels)
{
    std::ofstream output(file, std::ios::binary);
    const auto write = [](void* output, void* bytes, int count)
    { static_cast<std::ofstream*>(output)->write(static_cast<const char*>(bytes), count); };
    // PNG starts with the top row, these pixels with the bottom one. The switch is global to stb
    // and stays on.
    stbi_flip_vertically_on_write(true);
    const bool isMade = stbi_write_png_to_func(write, &output, size.x, size.y, 3, pixels.data(), size.x * 3) != 0;
    output.close();  // only now a full disk is noticed
    if (isMade && output)
        return true;
    LogError("{}: the picture cannot be written", file);
    return false;
}
