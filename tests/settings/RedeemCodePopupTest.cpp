#include "settings/RedeemCodePopup.h"

#include <gtest/gtest.h>

#include "engine/widgets/TextField.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

struct GiftCode : testing::Test, TestPark {
    GiftCode() { Open(); }
};

TEST_F(GiftCode, CanBePastedAndConfirmedByTheKeyboard) {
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
    popup._codeInputField->SetText("");
    type(" QUACK\r\n");
    type("\n");
    EXPECT_EQ(Get<GameStats>().HardBalance().Get(), 10);
    Pass(1);
    EXPECT_FALSE(popup.IsOpened.Get());
}
