/*
 * Checks the main screen from opening to closing: what it registers while open, how it expires,
 * and which payment tile it shows. The tests change the fields of _pack, let frames pass or raise
 * ProgressPackUpdated, and compare the views with the calls recorded in _neighbours. Expiry has
 * two stages: a popup opens above the screen, and closing that popup closes the screen.
 */
#include "client/features/missions/progress_pack/screen/test/progress_pack_screen_fixture.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class ProgressPackMainViewTest : public ProgressPackScreenFixture {
 protected:
  std::string Countdown(MissionProgressPackMainView& view) { return view.Timer->Label->GetText(); }
};

TEST_F(ProgressPackMainViewTest, OpensAndCloses) {
  auto& view = OpenPack();
  EXPECT_TRUE(_stage.States().GetActiveStatus(app::UIState::MissionProgressPack));
  // The screen registers its own target for flying diamonds and has to remove it on closing, hence
  // the nullptr below.
  EXPECT_EQ(Flights().GetTarget(ItemType::Diamonds), &*view.DiamondTarget->RectTransform);
  _stage.Tap(view.CloseButton);
  _stage.WaitUntil([&] { return !IsPackOpen(); });
  _stage.Step(3);
  EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::MissionProgressPack));
  EXPECT_EQ(Flights().GetTarget(ItemType::Diamonds), nullptr);
  // The 7 is the pack's id from the fixture, and "lobby" is the payload that OpenPack passes.
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "close 7"));
}

TEST_F(ProgressPackMainViewTest, ExpiresOnceItsTimeIsOver) {
  _pack->IsTimerRunning = false;
  auto& view = OpenPack();
  const std::string full = Countdown(view);
  _pack->TimeLeft = TimeSpan::FromSeconds(-1);
  _stage.Step(3);
  EXPECT_EQ(Countdown(view), full) << "its time does not run yet";

  _pack->IsTimerRunning = true;
  // Zero is the boundary: the label already changes, but the popup needs a time below zero.
  _pack->TimeLeft = TimeSpan();
  _stage.Step(3);
  const std::string none = Countdown(view);
  EXPECT_NE(none, full);
  EXPECT_FALSE(IsOpen(ViewDefinitions::MissionProgressPackExpiredPopup));

  _pack->TimeLeft = TimeSpan::FromSeconds(-1);
  auto& expired = Popup<views::BaseClosableView>(ViewDefinitions::MissionProgressPackExpiredPopup);
  // Past the end, the label stays at what it showed for zero and does not turn negative.
  EXPECT_EQ(Countdown(view), none);
  _stage.Step(5);
  EXPECT_TRUE(IsPackOpen());
  _stage.Tap(expired.CloseButton);
  _stage.WaitUntil([&] { return !IsPackOpen(); });
  _stage.Step(5);
  EXPECT_FALSE(IsOpen(ViewDefinitions::MissionProgressPackExpiredPopup));
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "expired", "close 7"));
}

TEST_F(ProgressPackMainViewTest, ExpiresWhenThePackVanishes) {
  auto& view = OpenPack();
  _pack->Pack = nullptr;
  _pack->ProgressPackUpdated();
  // The click is recorded as "buy", but no "purchase" follows, because the pack is already gone.
  view.PaymentTile().BuyButton->Click();  // before the next frame
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "buy")) << "nobody can buy it any more";
  Popup<views::BaseClosableView>(ViewDefinitions::MissionProgressPackExpiredPopup);
  _stage.PressBack();
  _stage.WaitUntil([&] { return !IsPackOpen(); });
  _stage.Step(5);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "buy", "expired", "close 7"));
}

TEST_F(ProgressPackMainViewTest, CanOpenAfterThePackHasVanished) {
  _pack->Pack = nullptr;
  OpenPack();
  Popup<views::BaseClosableView>(ViewDefinitions::MissionProgressPackExpiredPopup);
  // Without a pack, the opening is recorded with id 0.
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 0 from lobby", "expired"));
}

TEST_F(ProgressPackMainViewTest, GivesVipPlayersTheirOwnPaymentTile) {
  // Opens the pack anew on each call, because the kind of tile is checked on a freshly opened
  // screen.
  const auto hasSkin = [this] { return OpenPack().PaymentTile().Name().starts_with("VipTile"); };
  _services->Skin = GrowTemplate(ComponentType::Of<MissionProgressPackPaymentTileView>(), "VipTile", Growth::Full);
  // The skin is available here, but the player is not a VIP yet, so the ordinary tile is used.
  EXPECT_FALSE(hasSkin());
  _pack->IsVip = true;
  EXPECT_TRUE(hasSkin());
  _services->Skin = GrowTemplate(ComponentType::Of<views::SubView>(), "VipTile", Growth::Full);
  EXPECT_FALSE(hasSkin()) << "a skin without the tile";
}

}  // namespace
}  // namespace qs::missions
