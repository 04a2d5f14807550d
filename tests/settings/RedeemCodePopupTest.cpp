#include "settings/RedeemCodePopup.h"

#include <gtest/gtest.h>

#include "engine/widgets/TextField.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

struct GiftCode : testing::Test, TestPark {
    GiftCode() { Open(); }
};

TEST_F(GiftCode, CountsAsItIsTypedAndOnce) {
    auto& popup = scene->container.Get<MUI>().GetWindow<RedeemCodePopup>();
    popup.Open();
    const auto type = [this](const char* text) { process->application.Typed.Raise(text); };
    type("\n");
    EXPECT_TRUE(popup.IsOpened.Get());
    type("QUAKK");
    type("\b");
    type("\b");
    type("CK \nand a long line that came along");
    EXPECT_EQ(popup._codeInputField->Text(), "QUACK and a long line th");
    type(std::string(1'000'000, 'x').c_str());
    EXPECT_EQ(popup._codeInputField->Text(), "QUACK and a long line th");
    for (const auto& [typed, gems] : {std::pair{" QUACK", 0}, {"quack", 0}, {"QUACK", 10}, {"QUACK", 10}}) {
        popup.Open();
        popup._codeInputField->SetText("");
        type(typed);
        type("\n");
        EXPECT_EQ(Get<GameStats>().HardBalance().Get(), gems) << typed;
        Pass(1);
    }
    EXPECT_TRUE(popup.IsOpened.Get()) << "it was used";
}
