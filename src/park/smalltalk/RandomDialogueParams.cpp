/*
 * Reads a table of dialogue lines into one block for each park and draws random lines from it.
 * Parse goes through the table three columns at a time, finds the marks with FindMark and lets
 * ReadSection gather the situations between them. The getters look for a situation with Nearest
 * and pick one of its lines with Draw.
 */
#include "park/smalltalk/RandomDialogueParams.h"

#include <spdlog/spdlog.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <sstream>

#include "core/texts/Csv.h"
#include "engine/frame/Random.h"
#include "engine/frame/RandomPicks.h"

namespace {

using Rows = std::vector<std::vector<std::string>>;

// Rows may be shorter than the first one, so a missing column reads as empty. That empty string is
// static because a reference to it is returned. The row itself must exist.
const std::string& Cell(const Rows& rows, std::size_t row, std::size_t column) {
    static const std::string none;
    return column < rows[row].size() ? rows[row][column] : none;
}

// Gives rows.size() when the mark is missing, which callers can use as the end of a section.
std::size_t FindMark(const Rows& rows, std::size_t column, std::size_t from, std::string_view mark) {
    while (from < rows.size() && Cell(rows, from, column) != mark) ++from;
    return from;
}

// A name in the second column opens a situation, and the rows below it add their third column to
// it: "IDLE", then "Hi" and "Nice" in the next two rows, give IDLE with two lines. A row before
// the first name is reported and dropped.
std::vector<RandomDialogueTypeParams> ReadSection(const Rows& rows, std::size_t column, std::size_t from,
                                                  std::size_t end) {
    std::vector<RandomDialogueTypeParams> situations;
    for (; from < end; ++from) {
        const std::string& situation = Cell(rows, from, column + 1);
        if (!situation.empty())
            situations.push_back({situation, {}});
        else if (!situations.empty())
            situations.back().Options.push_back(Cell(rows, from, column + 2));
        else
            spdlog::warn("Some weird happen check ur code and file: row {}", from + 1);
    }
    return situations;
}

} // namespace

RandomDialogueParams RandomDialogueParams::Parse(std::string_view table) {
    RandomDialogueParams params;
    const Rows rows = GetCSVFormatted(table);
    if (rows.empty()) {
        spdlog::warn("Something wrong with file, contact dev or smth");
        return params;
    }
    // Columns 0, 3 and 6 begin blocks 0, 1 and 2. The first row sets the width, so it must reach
    // as far as the last block.
    for (std::size_t column = 0; column < rows.front().size(); column += 3) {
        // Added before the marks are looked for, so that a block without them still takes its
        // place and later ones keep the index of their park.
        RandomDialogueLevelParams& block = params.LevelParams.emplace_back();
        const std::size_t visitors = FindMark(rows, column, 1, "VISITOR");
        if (visitors == rows.size()) {
            spdlog::warn("Block {} of the dialogue table has no \"VISITOR\" and stays empty",
                         params.LevelParams.size());
            continue;
        }
        // Without this mark the visitors' section runs to the last row, and the employees' begins
        // past the end and stays empty.
        const std::size_t workers = FindMark(rows, column, visitors, "WORKER");
        block.VisitorOptions = ReadSection(rows, column, visitors + 1, workers);
        block.EmployeeOptions = ReadSection(rows, column, workers + 1, rows.size());
    }
    return params;
}

RandomDialogueParams RandomDialogueParams::Load(const std::filesystem::path& file) {
    std::stringstream table;
    // A file that can't be opened adds nothing, so Parse then gets an empty text.
    table << std::ifstream(file).rdbuf();
    return Parse(table.str());
}

// The member pointer chooses between the lines of visitors and employees. The result points into
// LevelParams, or is null when no park knows the situation.
const RandomDialogueTypeParams* RandomDialogueParams::Nearest(int park, std::string_view situation,
                                                              Options options) const {
    const RandomDialogueTypeParams* nearest = nullptr;
    int least = 0;
    for (std::size_t i = 0; i < LevelParams.size(); ++i) {
        const auto& known = LevelParams[i].*options;
        const auto found = std::find_if(known.begin(), known.end(),
                                        [&](const RandomDialogueTypeParams& its) { return its.Type == situation; });
        const int distance = std::abs(static_cast<int>(i) - park);
        // At equal distance the earlier park stays: for park 2, block 1 wins over block 3.
        if (found == known.end() || (nearest && distance >= least)) continue;
        nearest = &*found;
        least = distance;
    }
    return nearest;
}

static std::string Draw(const RandomDialogueTypeParams* from, Random& random) {
    return from ? PickAny(random, "DialogueLine", from->Options) : "";
}

std::string RandomDialogueParams::GetVisitorLine(int park, std::string_view situation, Random& random) const {
    const auto* lines = Nearest(park, situation, &RandomDialogueLevelParams::VisitorOptions);
    // General lines are used only when no park at all has the situation, so a fitting line from a
    // far park goes before a general one from this park.
    return Draw(lines ? lines : Nearest(park, "GENERAL", &RandomDialogueLevelParams::VisitorOptions), random);
}

std::string RandomDialogueParams::GetEmployeeLine(int park, std::string_view situation, Random& random) const {
    return Draw(Nearest(park, situation, &RandomDialogueLevelParams::EmployeeOptions), random);
}
