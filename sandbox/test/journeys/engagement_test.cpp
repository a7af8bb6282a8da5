/*
 * Lets a player try a spin that he can't pay and checks which popup offers him help, and where
 * that help leads. The fixture leaves him a few coins, puts rewards or bonuses in his way, and
 * answers "/init" with switches that the tests can change. A change of these switches needs a
 * restart before the client sees it. The last test runs over a table of helps and meets each one
 * twice, first without the flow and then with it.
 */
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/out_of_coins.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// A player whose coins pay no spin, and for whom nothing waits.
class EngagementJourney : public Journey {
 public:
  using Journey::GetFeature;

  // These helpers and GetFeature are public because the lambdas in kHelps call them from outside
  // the class.
  void LeaveCoins(std::int64_t amount) { GetFeature<OutOfCoins>().LeaveOnly(amount); }
  void LetBonusWait() { GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 1}}); }
  // The reward is the same 1,000 coins in both uses. Source and position alone decide whether the
  // popup speaks of a milestone or of strikes.
  void LetCoinsWait(const char* source, const char* position) {
    GetFeature<Rewards>().Grant(source, position, JsonObject{{"id", 1}, {"type", "coins"}, {"value", 1'000}});
  }
  void LetOrbWait() {
    const JsonObject orb{{"asset_id", "reward_pack_gold"}, {"name", "Rare Orb"}, {"amount", 1}};
    GetFeature<Rewards>().Grant("spin_to_win", "", JsonObject{{"id", 1}, {"type", "reward_pack"}, {"value", orb}});
  }

  // Both count from the next start on.
  bool IsFlowOn = true;
  bool HasFreeCoins = false;

 protected:
  static constexpr std::int64_t kCoins = 500;

  // The handler captures the fixture and not the values, so it reads both switches anew at each
  // "/init". A test can therefore set them after the construction and even between two starts.
  EngagementJourney() {
    GetBackend().AddTo("/init", [this](const Request&) {
      const char* flow = IsFlowOn ? "enabled" : "disabled";
      // Both flags get the same value, so the flow is either wholly on or wholly off.
      const JsonArray flags{JsonObject{{"name", "engagement_flow"}, {"value", flow}},
                            JsonObject{{"name", "engagement_flow_v2"}, {"value", flow}}};
      const JsonObject experiment{{"experiment_name", "out_of_coins_free_spins_v3"},
                                  {"value", HasFreeCoins ? "enabled" : "disabled"}};
      return JsonObject{{"settings", JsonObject{{"feature_flags", flags}}}, {"ab_testing", JsonArray{experiment}}};
    });
    // This is just the default. A test that needs another amount calls LeaveCoins again before its
    // start, as the lower bet does with 5,000.
    LeaveCoins(kCoins);
  }

  // Chooses a higher bet than the one that the game suggests for his coins.
  void BetTooMuch() {
    // Returns right after the tap on the spin button. The caller waits for the popup that it
    // expects.
    OpenGameByTaps(1);
    _stage.WaitForView(*ViewDefinitions::Game);
    Tap("IncreaseBetButton");
    _stage.Wait(1);
    if (_stage.Shows("A high bet")) Tap("_okButton");  // it warns only once
    Tap("SpinButton");
  }
};

TEST_F(EngagementJourney, LeadsFromAGameToTheBonusThatIsReady) {
  LetBonusWait();
  StartToLobby();
  BetTooMuch();
  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithBonusReady);
  WaitForWords("Your bonus is ready to play.");
  Tap("OutOfCoinsPopup_BonusReady/Help");
  _stage.WaitForView(*ViewDefinitions::HoldAndSpinBonusView);
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);
  _stage.Wait(2);
  // The bonus starts from the 500 coins of the fixture and pays 65,000, which makes 65,500.
  EXPECT_EQ(GetPlayer().Balance("coins"), kCoins + 65'000);
  ExpectBackendsBalance();
}

TEST_F(EngagementJourney, AsksAgainAfterAShopVisitWithoutAPurchase) {
  // With 5,000 coins instead of 500 the popup suggests a lower bet.
  LeaveCoins(5'000);
  StartToLobby();
  BetTooMuch();
  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithLowerBet);
  Tap("OutOfCoinsPopup_LowerBet/Shop");
  _stage.WaitForView(*ViewDefinitions::ShopView);
  _stage.Wait(1);
  // Leaving the shop without a purchase has to bring back the same popup, and the player has not
  // tapped spin again.
  _stage.PressBack();
  _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithLowerBet);
  Tap("OutOfCoinsPopup_LowerBet/Help");
  _stage.Wait(2);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::OutOfCoinsPopupWithLowerBet));
  EXPECT_TRUE(CanTap("SpinButton"));
}

TEST_F(EngagementJourney, PaysTheFreeCoinsOnceInTheLobbyWithAndWithoutTheFlow) {
  StartToLobby();
  // The first round has the flow and no experiment, the second one has the experiment and no flow.
  // Both must pay the same coins in the same way.
  for (const std::size_t payments : {1, 2}) {
    EXPECT_FALSE(CanTap("FreeCoins/Claim"));
    BetTooMuch();
    _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWithFreeCoins);
    Tap("OutOfCoinsPopup_FreeCoins/Help");
    _stage.WaitUntil([&] { return IsInLobby(); }, 60);
    Tap("FreeCoins/Claim");
    _stage.Wait(5);
    EXPECT_EQ(GetPlayer().Balance("coins"), kCoins + 50'000);
    ExpectBackendsBalance();
    EXPECT_FALSE(CanTap("FreeCoins/Claim"));
    // The count of requests runs on over the restart, so it is 1 after the first round and 2 after
    // the second. A second payment within a round would show here.
    EXPECT_EQ(CountRequests("POST /bonuses/collect"), payments);

    // Prepares the next round. The switches must be set before the restart, which reads them, and
    // the coins go back to 500 so that 50,500 is right again.
    IsFlowOn = false;
    HasFreeCoins = true;
    LeaveCoins(kCoins);
    SoftRestart();
  }
}

// What can help a player who tries a spin that he can't pay, and the popup that tells him so.
struct Help {
  const char* Name;
  // A plain function pointer is enough since the lambdas in the table capture nothing. The fixture
  // comes as an argument because the table exists before any test does.
  void (*Offer)(EngagementJourney& player);
  const views::CataloguedView& Popup;
  const views::CataloguedView& PopupOfTheFlow;

  // Without this, a failing test would print the parameter as raw bytes.
  friend std::ostream& operator<<(std::ostream& out, const Help& each) { return out << each.Name; }
};

class OutOfCoinsPopup : public EngagementJourney, public testing::WithParamInterface<Help> {};

TEST_P(OutOfCoinsPopup, IsChosenFor) {
  // The help is offered once, before the first start, and has to last over the restart. It must
  // not be used up by the first popup.
  GetParam().Offer(*this);
  IsFlowOn = false;
  StartToLobby();
  BetTooMuch();
  _stage.WaitForView(*GetParam().Popup);

  IsFlowOn = true;
  SoftRestart();
  BetTooMuch();
  _stage.WaitForView(*GetParam().PopupOfTheFlow);
}

// The first view of a row is expected without the flow, the second one with it. The prize wheel
// needs no preparation, because it is what the fixture's defaults lead to. A lower bet, a bonus, a
// milestone, a strike and an orb are told of by the flow alone; without it, they end in the plain
// popup.
const Help kHelps[] = {
    {"Nothing", [](EngagementJourney& player) { player.GetFeature<OutOfCoins>().SetHelps(false); },
     ViewDefinitions::OutOfCoinsPopup, ViewDefinitions::OutOfCoinsPopupWithFreeCoins},
    {"PrizeWheel", [](EngagementJourney&) {}, ViewDefinitions::OutOfCoinsPopupWithToken,
     ViewDefinitions::OutOfCoinsPopupWithFreeCoins},
    {"FreeCoins", [](EngagementJourney& player) { player.HasFreeCoins = true; },
     ViewDefinitions::OutOfCoinsPopupWithFreeCoins, ViewDefinitions::OutOfCoinsPopupWithFreeCoins},
    {"LowerBet", [](EngagementJourney& player) { player.LeaveCoins(5'000); }, ViewDefinitions::OutOfCoinsPopup,
     ViewDefinitions::OutOfCoinsPopupWithLowerBet},
    {"BonusGame", [](EngagementJourney& player) { player.LetBonusWait(); }, ViewDefinitions::OutOfCoinsPopup,
     ViewDefinitions::OutOfCoinsPopupWithBonusReady},
    {"Milestone", [](EngagementJourney& player) { player.LetCoinsWait("zarnel_milestone", "1"); },
     ViewDefinitions::OutOfCoinsPopup, ViewDefinitions::OutOfCoinsPopupWithMilestoneRewards},
    {"Strike", [](EngagementJourney& player) { player.LetCoinsWait("zarnel_strike_objective", "strikes-1"); },
     ViewDefinitions::OutOfCoinsPopup, ViewDefinitions::OutOfCoinsPopupWithZarnelStrikes},
    {"Orb", [](EngagementJourney& player) { player.LetOrbWait(); }, ViewDefinitions::OutOfCoinsPopup,
     ViewDefinitions::OutOfCoinsPopupWithOrbs},
};

// The names become parts of the test names, so they must be unique and hold no spaces or dashes.
INSTANTIATE_TEST_SUITE_P(, OutOfCoinsPopup, testing::ValuesIn(kHelps),
                         [](const auto& each) { return std::string(each.param.Name); });

}  // namespace
}  // namespace qs::sandbox
