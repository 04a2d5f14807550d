#include "engine/content/Services.h"

#include <gmock/gmock.h>

#include <fstream>

#include "core/Process.h"
#include "support/PassingFolder.h"

using testing::HasSubstr;

namespace {

struct Pump {
    static constexpr double Pressure = 3;
};
struct Water {
    virtual ~Water() = default;
    virtual double Pressure() const = 0;
};
struct Fountain : Water { // made with what its constructor takes
    explicit Fountain(const Pump& pump) : pressure(pump.Pressure) {}
    double Pressure() const override { return pressure; }
    double pressure;
};
struct Pond : Component {
    const Water* water = nullptr;
    void Construct(const Water& given) { water = &given; }
    static constexpr auto Inject = &Pond::Construct;
};

const ServiceKind<Pump> pumpKind;
const ServiceKind<Fountain, Water> fountainKind;
const ServiceKind<Pond> pondKind;

struct ServicesTest : testing::Test {
    PassingFolder folder;
    Process process{folder.path};
    Scene& scene = process.scenes.Add("Garden");
    void Write(const std::string& content) { std::ofstream(folder.path / "Garden.json") << content; }
};

} // namespace

TEST_F(ServicesTest, ASceneHasWhatItsTemplateNames) {
    Write(R"({ "components": { "Services": { "_made": { "Pump": {}, "Fountain": {} } } },
               "children": { "Corner": { "components": { "Pond": {} } } } })");
    FillScene(scene, "Garden");
    const Pond& pond = scene.container.Get<Pond>();
    EXPECT_TRUE(pond.IsActive());
    EXPECT_EQ(pond.water, &scene.container.Get<Fountain>());
    EXPECT_EQ(pond.water->Pressure(), 3);
}

TEST_F(ServicesTest, AConstructorTakesOnlyWhatWasMadeBefore) {
    Write(R"({ "components": { "Services": { "_made": { "Fountain": {}, "Pump": {} } } } })");
    try {
        FillScene(scene, "Garden");
        FAIL() << "it was made of nothing";
    } catch (const std::exception& refused) {
        EXPECT_THAT(refused.what(), HasSubstr("nobody bound"));
        EXPECT_THAT(refused.what(), HasSubstr("Needs also give what comes later"));
    }
}

TEST_F(ServicesTest, ANameThatNobodyHasIsRefusedWithItsPlace) {
    Write("{ \"components\": { \"Services\": { \"_made\": {\n\"Pump\": {},\n\"Punp\": {} } } } }");
    try {
        FillScene(scene, "Garden");
        FAIL() << "it was taken";
    } catch (const std::exception& refused) {
        EXPECT_THAT(refused.what(), HasSubstr("Garden.json:3"));
        EXPECT_THAT(refused.what(), HasSubstr("Punp"));
    }
}
