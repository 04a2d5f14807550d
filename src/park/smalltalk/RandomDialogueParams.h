#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

class Random;

// What people may say in one situation.
struct RandomDialogueTypeParams {
    std::string Type; // "IDLE", "GENERAL", "WORKING", or a kind of station: "SLIDE"
    std::vector<std::string> Options;
};

struct RandomDialogueLevelParams {
    std::vector<RandomDialogueTypeParams> VisitorOptions, EmployeeOptions;
};

// The chatter of one language, in blocks for the parks in their order. Translators keep it as a spreadsheet, three
// columns a block: marks ("VISITOR", "WORKER"), situations, and below each its lines.
class RandomDialogueParams {
public:
    std::vector<RandomDialogueLevelParams> LevelParams;

    static RandomDialogueParams Parse(std::string_view table);
    static RandomDialogueParams Load(const std::filesystem::path& file);

    // Empty when nobody has anything to say. Lines of the park nearest to this one come first.
    std::string GetVisitorLine(int park, std::string_view situation, Random& random) const;
    std::string GetEmployeeLine(int park, std::string_view situation, Random& random) const;

private:
    using Options = std::vector<RandomDialogueTypeParams> RandomDialogueLevelParams::*;
    const RandomDialogueTypeParams* Nearest(int park, std::string_view situation, Options options) const;
};
