#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// The player's coins pay the bet that the game suggests, and he chooses the next higher one.
class EngagementJourney : public Journey {
 protected:
  static constexpr int kGame = 1;
  static constexpr std::int64_t kCoins = 5'000;

  EngagementJourney() {
    GetBackend().AddTo("/init", [](const Request&) {
      const JsonObject flag{{"name", "engagement_flow"}, {"value", "enabled"}};
      return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
    });
    EXPECT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - kCoins));
  }

  void TryToSpin() {
    OpenGameByTaps(kGame);
    _stage.WaitForView(*ViewDefinitions::Game);
    Tap("IncreaseBetButton");
    WaitForWords("A high bet");
    Tap("_okButton");
    Tap("SpinButton");
  }
};

TEST_F(EngagementJourney, LeadsFromAGameToTheBonusThatIsReady) {
  StartToLobby();
  TryToSpin();
  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithBonusReady);
  WaitForWords("Your bonus is ready to play.");
  Tap("OutOfCoinsPopup_BonusReady/Help");
  _stage.WaitForView(*ViewDefinitions::HoldAndSpinBonusView);
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);
  _stage.Wait(2);
  EXPECT_EQ(GetPlayer().Balance("coins"), kCoins + 65'000);
  ExpectBackendsBalance();
}

TEST_F(EngagementJourney, AsksAgainAfterAShopVisitWithoutAPurchase) {
  GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}});
  StartToLobby();
  TryToSpin();
  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithLowerBet);
  Tap("OutOfCoinsPopup_LowerBet/Shop");
  _stage.WaitForView(*ViewDefinitions::ShopView);
  _stage.Wait(1);
  _stage.PressBack();
  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithLowerBet);
  Tap("OutOfCoinsPopup_LowerBet/Help");
  _stage.Wait(2);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::OutOfCoinsPopupWithLowerBet));
  EXPECT_TRUE(CanTap("SpinButton"));
}

}  // namespace
}  // namespace qs::sandbox
