#include "engine/content/Templates.h"

#include <gmock/gmock.h>

#include <fstream>

#include "engine/frame/Clock.h"
#include "engine/motion/Animations.h"
#include "engine/scene/Scenes.h"
#include "engine/world/models/Recipes.h"

namespace {

enum class Taste { Sweet, Sour };
BOOST_DESCRIBE_ENUM(Taste, Sweet, Sour)

struct Tap : Component {
    int _litres = 1;
    Taste _taste = Taste::Sweet;
    Ref<Tap> _next;
    Color _color{1};
};
BOOST_DESCRIBE_STRUCT(Tap, (), (_litres, _taste, _next, _color))

struct TemplatesTest : testing::Test {
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "templates-test";
    Clock clock;
    PhaseList phases;
    Container process;
    Scenes scenes{clock, phases, process};
    Object& root = scenes.Add("Park").Root();
    Kinds kinds;
    Templates templates{folder, kinds};

    TemplatesTest() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        kinds.Add<Tap>();
        Write("Base", R"({
            // the one all build on
            "components": { "Tap": { "_litres": 2, "_color": "#FF000080" } },
            "children": { "Spare": { "components": { "Tap": {} }, "position": [1, 2, 3] } },
        })");
    }
    void Write(const std::string& name, const std::string& text) { std::ofstream(folder / (name + ".json")) << text; }
    std::string Complaint(const std::string& text) {
        Write("Bad", text);
        Templates fresh(folder, kinds);
        try {
            fresh.Instantiate("Bad", root);
        } catch (const std::exception& e) {
            return std::string(e.what()).substr(folder.string().size() + 1);
        }
        return "accepted";
    }
};

TEST_F(TemplatesTest, BuildsOnAnotherAndFindsItsNeighbours) {
    Write("Bar", R"({ "base": "Base", "components": { "Tap": { "_taste": "Sour", "_next": "Spare" } } })");
    Object& made = templates.Instantiate("Bar", root);
    EXPECT_FALSE(made.IsActive());
    const Tap& tap = *made.Find<Tap>();
    EXPECT_EQ(tap._litres, 2);
    EXPECT_EQ(tap._taste, Taste::Sour);
    EXPECT_EQ(tap._next.Get(), made.FindPath("Spare")->Find<Tap>());
    EXPECT_EQ(made.FindPath("Spare")->LocalPosition(), Vec3(1, 2, 3));
    EXPECT_NEAR(tap._color.a, 0.5, 0.01);
}

TEST_F(TemplatesTest, RefusesWhatIsWrongAndTellsWhere) {
    const std::pair<const char*, const char*> cases[] = {
        {"{\n \"components\": { \"Tap\": {\n \"_liters\": 2 } } }",
         "Bad.json:3: /components/Tap/_liters: unknown field '_liters'"},
        {"{\n \"components\": { \"Tub\": {} } }",
         "Bad.json:2: /components/Tub: unknown kind 'Tub': no ContentKind names it"},
        {"{ \"components\": { \"Tap\": { \"_litres\": 2.5 } } }",
         "Bad.json:1: /components/Tap/_litres: needs a whole number"},
        {"{ \"components\": { \"Tap\": { \"_taste\": \"Salty\" } } }",
         "Bad.json:1: /components/Tap/_taste: unknown term 'Salty': there is Sweet, Sour"},
        {"{ \"components\": { \"Tap\": { \"_litres\": 2,\n\"_litres\": 3 } } }",
         "Bad.json:2: '_litres' is given twice"},
        {"{ \"components\": { \"Tap\": { \"_next\": \"../Nobody\" } } }",
         "Bad.json:1: /components/Tap/_next: no Tap at '../Nobody'"},
        {"{ \"children\": { \"A\": {\n\"base\": \"Nothing\" } } }", "Bad.json:2: /children/A/base: no such template"},
        {"{ \"base\": \"Base\", \"components\": { \"Tap\": { \"_next\": \".\" } }, \"hue\": 1 }",
         "Bad.json:1: /hue: unknown field 'hue'"},
        {"{ \"base\": \"Bad\" }", "Bad.json: builds on itself"},
        {"{ \"components\": ", "Bad.json:1: incomplete JSON"},
        {"{ \"components\": {} }, // one brace too early\n\"children\": {} }", "Bad.json:1: extra data"},
    };
    for (const auto& [text, complaint] : cases) EXPECT_EQ(Complaint(text), complaint) << text;
}

TEST_F(TemplatesTest, NullTakesAwayAndKeepsAPlace) {
    Write("Row",
          R"({ "components": { "Tap": {} }, "children": { "First": {}, "Second": null, "Third": {}, "Last": {} } })");
    Write("Own", R"({ "base": "Row", "components": { "Tap": null }, "children": { "Second": {}, "Third": null } })");
    const Object& made = templates.Instantiate("Own", root);
    EXPECT_FALSE(made.Find<Tap>());
    EXPECT_FALSE(templates.HasComponent<Tap>(templates.Get("Own")));
    ASSERT_EQ(made.Children().size(), 3u);
    EXPECT_EQ(made.Children()[1]->name, "Second");
    EXPECT_EQ(Complaint("{ \"components\": { \"Tub\": null } }"),
              "Bad.json:1: /components/Tub: unknown kind 'Tub': no ContentKind names it");
}

TEST_F(TemplatesTest, AFolderBringsItsTemplatesAsChildren) {
    std::filesystem::create_directories(folder / "taps");
    Write("taps/Cold", R"({ "base": "Base", "active": false })");
    Write("taps/Hot", R"({ "base": "Base" })");
    Write("Bath", R"({ "childrenFrom": "taps", "children": {
        "Hot": { "components": { "Tap": { "_litres": 5, "_next": "../Cold" } } }, "Plug": {} } })");
    const Object& bath = templates.Instantiate("Bath", root);
    std::vector<std::string> names;
    for (const auto& child : bath.Children()) names.push_back(child->name);
    EXPECT_THAT(names, testing::ElementsAre("Cold", "Hot", "Plug"));
    EXPECT_FALSE(bath.Children()[0]->IsActiveItself());
    EXPECT_EQ(bath.Children()[1]->Find<Tap>()->_litres, 5);
    EXPECT_EQ(bath.Children()[1]->Find<Tap>()->_next.Get(), bath.Children()[0]->Find<Tap>());

    Write("taps/Hot", "{\n\"components\": { \"Tap\": {\n\"_liters\": 2 } } }");
    EXPECT_EQ(Complaint(R"({ "children": { "Sink": { "childrenFrom": "taps" } } })"),
              "taps/Hot.json:3: /children/Sink/children/Hot/components/Tap/_liters: unknown field '_liters'");
    EXPECT_EQ(Complaint(R"({ "childrenFrom": 1 })"), "Bad.json:1: /childrenFrom: needs a folder");
}

TEST_F(TemplatesTest, AMistakeInTheBaseIsShownInTheFileOfTheBase) {
    Write("Base", "{\n\"children\": { \"Spare\": {\n\"hue\": 1 } } }");
    EXPECT_EQ(Complaint("{ \"children\": { \"A\": { \"base\": \"Base\" } } }"),
              "Base.json:3: /children/A/children/Spare/hue: unknown field 'hue'");
}

TEST_F(TemplatesTest, TheCheckListsAllMistakesEachOnce) {
    Write("Base", "{ \"components\": { \"Tap\": {\n\"_litres\": \"two\",\n\"_hue\": 1, \"_next\": \"Nobody\" } } }");
    Write("Bar", "{ \"base\": \"Base\",\n\"children\": { \"A\": { \"base\": \"Base\" },\n\"B\": { \"height\": 2 } } }");
    Write("Broken", "{ \"children\": ");
    Animations animations(templates);
    Recipes recipes(templates);
    ContentCheck check{templates, animations, recipes, [](const std::string&) { return true; }};
    check.ReadAll(root);
    std::vector<std::string> found;
    for (const auto& [place, mistake] : check.mistakes) found.push_back(mistake.substr(folder.string().size() + 1));
    EXPECT_THAT(found, testing::UnorderedElementsAre("Bar.json:3: /children/B/height: unknown field 'height'",
                                                     "Base.json:2: /components/Tap/_litres: needs a whole number",
                                                     "Base.json:3: /components/Tap/_hue: unknown field '_hue'",
                                                     "Base.json:3: /components/Tap/_next: no Tap at 'Nobody'",
                                                     "Broken.json:1: incomplete JSON"));
}

} // namespace
