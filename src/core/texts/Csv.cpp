#include "core/texts/Csv.h"

namespace {
bool IsBreak(char c) { return c == '\r' || c == '\n'; }
} // namespace

std::vector<std::vector<std::string>> GetCSVFormatted(std::string_view text) {
    std::vector<std::vector<std::string>> rows;
    std::size_t i = 0;
    while (i < text.size()) {
        auto& row = rows.emplace_back();
        for (bool isRowOver = false; !isRowOver;) {
            std::string& field = row.emplace_back();
            bool isQuoted = false;
            for (; i < text.size(); ++i) {
                if (text[i] == '"')
                    isQuoted = !isQuoted;
                else if (!isQuoted && (text[i] == ',' || IsBreak(text[i])))
                    break;
                else
                    field += text[i];
            }
            isRowOver = i >= text.size() || text[i] != ',';
            if (i < text.size()) ++i;
            if (isRowOver && i < text.size() && i > 0 && IsBreak(text[i - 1]) && IsBreak(text[i])) ++i;
        }
    }
    return rows;
}
