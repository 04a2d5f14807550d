/*
 * Draws each named piece of content into a PNG file of its own. The beginning of a name chooses
 * who draws it: the strip of a service, the strip of the claw, or else the one Gallery that all
 * other names share. Size and margins reach only that Gallery, while `--from` counts only for the
 * strips.
 */
#include <filesystem>
#include <iostream>
#include <sstream>

#include "app/Programs.h"
#include "app/gallery/ClawStrip.h"
#include "app/gallery/Gallery.h"
#include "app/gallery/ServiceStrip.h"

static const std::string Services = "services/", Claw = "claw/";

static constexpr const char* Usage =
    R"(gallery [--out DIR] [--size "1080 2400 [LEFT TOP RIGHT BOTTOM]"] [--after SECONDS] [--from SECONDS] NAME...

Draws content by itself: levels/first/Slide, characters/guests/Mia, models/nature/Palm, animations/Walk, windows ...
`outfits/Walk` shows all sets of outfits on one page, worn by the player in that animation, and `outfits/Pirate/Head`
a piece of one. Each picture is named like its content, in DIR or here. `services/Slide` shows a guest at that station of
the first park that has one, in twelve moments that are SECONDS apart, the first one after `--from`. `claw/0` shows the
claw machine of the candy event likewise, in its first stage, during a grab that begins after `--from`; with -1 there is
none, and the sweets fall into it.
)";

int main(int argc, char** argv) {
    return RunProgram(argc, argv, Usage, [](Arguments& arguments) {
        const std::filesystem::path folder = arguments.TakeValue("--out").value_or(".");
        const double seconds = arguments.TakeNumber("--after", 0.4);
        const double from = arguments.TakeNumber("--from", 0.0);
        std::istringstream numbers(arguments.TakeValue("--size").value_or("720 1280"));
        Vec2 size(0);
        Screen::Margins safe;
        // Numbers that are left out keep what they had: "1080 2400" sets the size and leaves the
        // margins at their defaults. With "1080" alone the height stays 0, which the check below
        // turns down.
        numbers >> size.x >> size.y >> safe.left >> safe.top >> safe.right >> safe.bottom;
        const std::vector<std::string> names = arguments.Rest();
        if (names.empty() || size.x < 1 || size.y < 1) {
            std::cerr << Usage;
            return 2;
        }
        Gallery gallery(size, safe);
        for (const std::string& name : names) {
            // With `--out shots` the name services/Slide becomes shots/services/Slide.png, so the
            // folders within a name have to be made as well.
            const std::filesystem::path file = (folder / name).replace_extension(".png");
            std::filesystem::create_directories(file.parent_path());
            // Only what follows the prefix is handed on: "Slide" of services/Slide, and -1 of
            // claw/-1.
            if (name.starts_with(Services))
                DrawServiceStrip(name.substr(Services.size()), seconds, from).Save(file);
            else if (name.starts_with(Claw))
                DrawClawStrip(std::stoi(name.substr(Claw.size())), seconds, from).Save(file);
            else
                gallery.Draw(name, seconds).Save(file);
            std::cout << file.string() << std::endl;
        }
        return 0;
    });
}
