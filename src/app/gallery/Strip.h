#pragma once
#include <algorithm>

#include "render/Picture.h"

// Square pictures side by side in one, row by row.
class Strip {
public:
    static constexpr int Columns = 4, Rows = 3, Count = Columns * Rows, Side = 420; // pixels of one

    Picture all{Columns * Side, Rows* Side, std::vector<glm::u8vec4>(std::size_t{Columns * Side} * Rows * Side)};

    void Paste(int number, const Picture& one) {
        const int left = number % Columns * Side, top = number / Columns * Side;
        for (int y = 0; y < Side; ++y)
            std::copy_n(one.pixels.begin() + y * Side, Side, all.pixels.begin() + (top + y) * all.width + left);
    }
};
