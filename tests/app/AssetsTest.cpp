#include <gtest/gtest.h>

#include <set>

#include "core/Process.h"

// Reads every object template, so that what is wrong shows here with its file and line, and not in the park. Other
// documents are read whole by whoever needs them, and tested there.
TEST(Assets, EveryTemplateIsRead) {
    Process process(SPLASHVALE_SOURCE_ASSETS);
    Scene& scene = process.scenes.Add("assets");
    int count = 0;
    for (const std::string& name : process.templates.NamesIn("")) {
        const std::string folder = name.substr(0, name.find('/'));
        static const std::set<std::string> NoTemplates{"animations", "config", "icons", "interface", "models", "texts"};
        if (NoTemplates.contains(folder)) continue;
        ++count;
        try {
            process.templates.Instantiate(name, scene.Root()).Destroy();
        } catch (const std::exception& wrong) {
            ADD_FAILURE() << wrong.what();
        }
        process.scenes.Step();
    }
    EXPECT_GT(count, 0);
}
