#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class EngagementJourney : public Journey {
 protected:
  static constexpr int kGame = 1;
  static constexpr std::int64_t kCoins = 5'000;

  EngagementJourney() {
    GetBackend().AddTo("/init", [](const Request&) {
      const JsonObject flag{{"name", "engagement_flow"}, {"value", "enabled"}};
      return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
    });
    LeaveCoins(kCoins);
  }

  void LeaveCoins(std::int64_t amount) {
    EXPECT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - amount));
  }
  void UseUpTheBonus() { GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}}); }

  // His coins pay the bet that the game suggests, and he chooses the next higher one.
  void BetTooMuch() {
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
  BetTooMuch();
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
  UseUpTheBonus();
  StartToLobby();
  BetTooMuch();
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

TEST_F(EngagementJourney, PaysTheFreeCoinsOnceInTheLobby) {
  UseUpTheBonus();
  LeaveCoins(500);
  StartToLobby();
  EXPECT_FALSE(CanTap("FreeCoins/Claim"));
  OpenGameByTaps(kGame);
  _stage.WaitForView(*ViewDefinitions::Game);
  Tap("SpinButton");
  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithFreeCoins);
  Tap("OutOfCoinsPopup_FreeCoins/Help");
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);
  Tap("FreeCoins/Claim");
  _stage.Wait(5);
  EXPECT_EQ(GetPlayer().Balance("coins"), 50'500);
  ExpectBackendsBalance();
  EXPECT_FALSE(CanTap("FreeCoins/Claim"));
  EXPECT_EQ(CountRequests("POST /bonuses/collect"), 1u);
}

}  // namespace
}  // namespace qs::sandbox
