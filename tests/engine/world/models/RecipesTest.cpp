/*
 * Writes small JSON recipes into a temporary folder, has them made into meshes and looks at their
 * colours, triangles and error texts. The fixture starts with an emptied folder and a palette of
 * four colours. A test writes its recipes and asks for one by name, and what that one includes is
 * found in the same folder. The last test makes the models of the game's own assets instead.
 */
#include "engine/world/models/Recipes.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/content/Templates.h"

namespace {

struct RecipesTest : testing::Test {
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "recipes";
    Kinds kinds;
    Templates templates{folder, kinds};
    Recipes recipes{templates};

    // The tests share one path, so what an earlier one left is removed first. Templates is already
    // built by then and has to cope with files that come later.
    RecipesTest() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "models");
        Write("palette", R"({ "red": "#FF0000", "white": "#FFFFFF", "glass": "#FFFFFF80", "water": "#0000FF" })");
    }
    void Write(const std::string& name, const std::string& text) {
        std::ofstream(folder / "models" / (name + ".json")) << text;
    }
    std::string ErrorOf(const std::string& name, const std::string& text) {
        Write(name, text);
        try {
            recipes.Get(name);
        } catch (const std::exception& error) {
            return error.what();
        }
        return "";
    }
};

TEST_F(RecipesTest, WhatIncludesAModelChoosesItsTints) {
    Write("Part", R"({ "shapes": [{ "kind": "Box", "color": "tint1" }, { "kind": "Box", "color": "tint2" }] })");
    // The list answers the part's tints in order: tint1 becomes plain red, stored as tint 0, and
    // tint2 becomes tint3 of the whole, still open to whoever shows it.
    Write("Whole", R"({ "shapes": [{ "kind": "Include", "recipe": "Part", "tints": ["red", "tint3"] }] })");
    const Mesh& mesh = *recipes.Get("Whole");
    EXPECT_EQ(mesh.vertices.front().color, Bytes4(255, 0, 0, 255));
    EXPECT_EQ(mesh.vertices.front().tint, 0);
    EXPECT_EQ(mesh.vertices.back().tint, 3);
}

TEST_F(RecipesTest, WhatIsCalmComesNearerToItsGround) {
    Write("Part", R"({ "shapes": [{ "kind": "Box", "color": "red" }, { "kind": "Box", "color": "tint1" }] })");
    Write("Whole", R"({ "calm": 0.4, "ground": "white", "shapes": [{ "kind": "Include", "recipe": "Part" }] })");
    const Mesh& mesh = *recipes.Get("Whole");
    // Red moves 0.4 of the way to white: green and blue go from 0 to 0.4 * 255 = 102.
    EXPECT_EQ(mesh.vertices.front().color, Bytes4(255, 102, 102, 255));
    EXPECT_EQ(mesh.vertices.back().color, Bytes4(255)); // whoever shows it chooses
}

TEST_F(RecipesTest, AllSidesLookOutwardsAlsoInAMirrorAndWithRounderEdges) {
    const std::string pair = R"("shapes": [{ "kind": "Mirror", "shapes": [
        { "kind": "Box", "at": [3, 1, 0], "turn": [10, 20, 30], "edge": 0.1, "color": "red" } ] }] })";
    Write("Pair", "{ " + pair);
    Write("RoundPair", R"({ "roundness": 3, )" + pair);
    for (const auto& [name, triangles] : {std::pair("Pair", 88), std::pair("RoundPair", 216)}) {
        const Mesh& mesh = *recipes.Get(name);
        ASSERT_EQ(mesh.Triangles(), triangles);
        for (std::size_t i = 0; i < mesh.solid.size(); i += 3) {
            const Vec3 a = mesh.vertices[mesh.solid[i]].position, b = mesh.vertices[mesh.solid[i + 1]].position,
                       c = mesh.vertices[mesh.solid[i + 2]].position;
            // The cross product of two sides has to point away from the middle of the box.
            // Mirroring reverses the order of the corners, so without a swap the copy would look
            // inwards. The sign of x tells which box a corner belongs to, which needs both to stay
            // clear of x = 0.
            EXPECT_GT(glm::dot(glm::cross(b - a, c - a), a - Vec3(a.x > 0 ? 3 : -3, 1, 0)), 0);
        }
    }
}

TEST_F(RecipesTest, ACloseUpIsRounderInTheSameColours) {
    Write("Ball", R"({ "shapes": [{ "kind": "Ball", "radius": 1, "color": [["red", "white"]] }] })");
    Write("Doll", R"({ "shapes": [{ "kind": "Include", "recipe": "Ball" }] })");
    // A share and not a count, because a finer ball has more vertices of each colour.
    const auto redShareOf = [](const Mesh& mesh) {
        const auto red = std::ranges::count(mesh.vertices, Bytes4(255, 0, 0, 255), &Vertex::color);
        return static_cast<double>(red) / static_cast<double>(mesh.vertices.size());
    };
    // The detail asked for the doll has to reach the ball it includes.
    const auto plain = recipes.Get("Doll"), closeUp = recipes.Get("Doll", 4);
    EXPECT_GT(closeUp->Triangles(), 10 * plain->Triangles());
    EXPECT_NEAR(redShareOf(*closeUp), redShareOf(*plain), 0.01);
}

TEST_F(RecipesTest, WhatLetsLightThroughIsKeptApart) {
    Write("Jar", R"({ "shapes": [{ "kind": "Box", "color": "glass" }, { "kind": "Box", "color": "red" }] })");
    // The boxes differ only in colour, so equal lists mean one box in each.
    EXPECT_EQ(recipes.Get("Jar")->glass.size(), recipes.Get("Jar")->solid.size());
}

TEST_F(RecipesTest, WaterCoversABentShapeOnceAndGrowsDeepEvenly) {
    Write("Bend", R"({ "shapes": [{ "kind": "Water", "outline": {
        "points": [[0, 0], [10, 0], [10, 2], [2, 2], [2, 10], [0, 10]] } }] })");
    const std::vector<WaterVertex>& water = recipes.Get("Bend")->water;
    float area = 0;
    // Three vertices in a row are a triangle, and half the length of the cross product is its
    // area. The outline holds 10 * 2 + 2 * 8 = 36; overlaps would give more and gaps less.
    for (std::size_t i = 0; i < water.size(); i += 3)
        area += glm::length(
                    glm::cross(water[i + 1].position - water[i].position, water[i + 2].position - water[i].position)) /
                2;
    EXPECT_NEAR(area, 36, 0.01);
    // Corners in the same place belong to neighbouring triangles, and unequal values there would
    // show as a seam.
    for (const WaterVertex& a : water)
        for (const WaterVertex& b : water)
            if (glm::distance(a.position, b.position) < 1e-4f) EXPECT_NEAR(a.shore, b.shore, 1e-3f);
}

TEST_F(RecipesTest, SignsFollowTheLanguageAndNothingElseIsMadeAnew) {
    std::string language = "TUBES";
    recipes.words = [&](const std::string&) { return language; };
    Write("Sign", R"({ "shapes": [{ "kind": "Word", "term": "Tubes", "mostWidth": 2, "color": "red" }] })");
    Write("Shop", R"({ "shapes": [{ "kind": "Include", "recipe": "Sign" }] })");
    Write("Ball", R"({ "shapes": [{ "kind": "Ball", "color": "red" }] })");
    // All are made with the short word first, so that there is something to forget. The shop has
    // no word of its own but includes the sign, so it has to be made anew too, while the ball must
    // stay the very same mesh.
    const auto sign = recipes.Get("Sign"), shop = recipes.Get("Shop"), ball = recipes.Get("Ball");
    language = "SCHWIMMRINGE";
    recipes.ForgetWords();
    EXPECT_EQ(recipes.Get("Ball"), ball);
    EXPECT_GT(recipes.Get("Shop")->Triangles(), shop->Triangles());
    EXPECT_LT(recipes.Get("Sign")->Bounds().Half().x, 1.05f) << "it fits its plate";
}

TEST_F(RecipesTest, AnErrorTellsItsLine) {
    // The line is that of the wrong value: one line break before the box makes it 2, two before
    // the include below make it 3.
    EXPECT_THAT(ErrorOf("Color", "{ \"shapes\": [\n{ \"kind\": \"Box\", \"color\": \"rde\" }] }"),
                testing::HasSubstr("Color.json:2: /shapes/0/color: no colour 'rde'"));
    EXPECT_THAT(ErrorOf("Nobody", "{ \"shapes\": [\n\n{ \"kind\": \"Include\", \"recipe\": \"Gone\" }] }"),
                testing::HasSubstr("Nobody.json:3: /shapes/0/recipe: no recipe 'Gone'"));
    EXPECT_THAT(ErrorOf("Itself", R"({ "shapes": [{ "kind": "Include", "recipe": "Itself" }] })"),
                testing::HasSubstr("includes itself"));
}

// Every model of the game can be made, and none is so fine that a park full of them would be slow.
TEST(ModelsTest, AllCanBeMade) {
    const Kinds kinds;
    Templates templates(SPLASHVALE_SOURCE_ASSETS, kinds);
    Recipes recipes(templates);
    for (const std::string& name : templates.NamesIn("models")) {
        // The palette lies in the same folder but holds colours and no shapes.
        if (name == "models/palette") continue;
        const auto mesh = recipes.Get(name.substr(std::string("models/").size()));
        EXPECT_GT(mesh->Triangles(), 0) << name;
        EXPECT_LT(mesh->Triangles(), 12000) << name;
        EXPECT_TRUE(std::ranges::all_of(mesh->vertices, [](const Vertex& v) {
            // One part that is not finite makes the whole dot product not finite.
            return std::isfinite(glm::dot(v.position, v.position)) && std::isfinite(v.normal.x);
        })) << name;
    }
}

} // namespace
