#include "client/features/zarnel/zarnel_strikes_model.h"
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
 protected:
  static constexpr std::int64_t kCoins = 500;

  EngagementJourney() {
    GetBackend().AddTo("/init", [this](const Request&) {
      const char* flow = _isFlowOn ? "enabled" : "disabled";
      const JsonArray flags{JsonObject{{"name", "engagement_flow"}, {"value", flow}},
                            JsonObject{{"name", "engagement_flow_v2"}, {"value", flow}}};
      const JsonObject experiment{{"experiment_name", "out_of_coins_free_spins_v3"},
                                  {"value", _givesFreeCoins ? "enabled" : "disabled"}};
      return JsonObject{{"settings", JsonObject{{"feature_flags", flags}}}, {"ab_testing", JsonArray{experiment}}};
    });
    LeaveCoins(kCoins);
  }

  void LeaveCoins(std::int64_t amount) { GetFeature<OutOfCoins>().LeaveOnly(amount); }
  void LetBonusWait() { GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 1}}); }

  // Chooses a higher bet than the one that the game suggests for his coins.
  void BetTooMuch() {
    OpenGameByTaps(1);
    _stage.WaitForView(*ViewDefinitions::Game);
    Tap("IncreaseBetButton");
    _stage.Wait(1);
    if (_stage.Shows("A high bet")) Tap("_okButton");  // it warns only once
    Tap("SpinButton");
  }

  // Both count from the next start on.
  bool _isFlowOn = true;
  bool _givesFreeCoins = false;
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
  EXPECT_EQ(GetPlayer().Balance("coins"), kCoins + 65'000);
  ExpectBackendsBalance();
}

TEST_F(EngagementJourney, AsksAgainAfterAShopVisitWithoutAPurchase) {
  LeaveCoins(5'000);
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

TEST_F(EngagementJourney, PaysTheFreeCoinsOnceInTheLobbyWithAndWithoutTheFlow) {
  StartToLobby();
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
    EXPECT_EQ(CountRequests("POST /bonuses/collect"), payments);

    _isFlowOn = false;
    _givesFreeCoins = true;
    LeaveCoins(kCoins);
    SoftRestart();
  }
}

// Their screen is not built, but their rewards can wait.
struct AvailableStrikes final : Object, zarnel::IZarnelStrikesModel {
  bool IsAvailable() const override { return true; }
  std::shared_ptr<missions::Mission> ZarnelStrikesMission() const override { return nullptr; }
  bool AsyncRewardsInProgress() const override { return false; }
  void AsyncPopupShown() override {}
};

class OutOfCoinsPopupOf;

// What can help a player who tries a spin that he can't pay, and the popup that tells him so.
struct Help {
  const char* Name;
  void (*Offer)(OutOfCoinsPopupOf& player);
  const views::CataloguedView& Popup;
  const views::CataloguedView& PopupOfTheFlow;

  friend std::ostream& operator<<(std::ostream& out, const Help& each) { return out << each.Name; }
};

class OutOfCoinsPopupOf : public EngagementJourney, public testing::WithParamInterface<Help> {
 public:
  using EngagementJourney::_givesFreeCoins;
  using EngagementJourney::GetFeature;
  using EngagementJourney::LeaveCoins;
  using EngagementJourney::LetBonusWait;

  void LetCoinsWait(const char* source) {
    GetFeature<Rewards>().Grant(source, "1", JsonObject{{"id", 1}, {"type", "coins"}, {"value", 1'000}});
  }
};

TEST_P(OutOfCoinsPopupOf, Help) {
  _stage.Container().Instance(Make<AvailableStrikes>()).As<zarnel::IZarnelStrikesModel>().Override();
  GetParam().Offer(*this);
  _isFlowOn = false;
  StartToLobby();
  BetTooMuch();
  _stage.WaitForView(*GetParam().Popup);

  _isFlowOn = true;
  SoftRestart();
  BetTooMuch();
  _stage.WaitForView(*GetParam().PopupOfTheFlow);
}

const Help kHelps[] = {
    {"Nothing", [](OutOfCoinsPopupOf& player) { player.GetFeature<OutOfCoins>().SetHelps(false); },
     ViewDefinitions::OutOfCoinsPopup, ViewDefinitions::OutOfCoinsPopupWithFreeCoins},
    {"PrizeWheel", [](OutOfCoinsPopupOf&) {}, ViewDefinitions::OutOfCoinsPopupWithToken,
     ViewDefinitions::OutOfCoinsPopupWithFreeCoins},
    {"FreeCoins", [](OutOfCoinsPopupOf& player) { player._givesFreeCoins = true; },
     ViewDefinitions::OutOfCoinsPopupWithFreeCoins, ViewDefinitions::OutOfCoinsPopupWithFreeCoins},
    {"LowerBet", [](OutOfCoinsPopupOf& player) { player.LeaveCoins(5'000); }, ViewDefinitions::OutOfCoinsPopup,
     ViewDefinitions::OutOfCoinsPopupWithLowerBet},
    {"BonusGame", [](OutOfCoinsPopupOf& player) { player.LetBonusWait(); }, ViewDefinitions::OutOfCoinsPopup,
     ViewDefinitions::OutOfCoinsPopupWithBonusReady},
    {"Milestone", [](OutOfCoinsPopupOf& player) { player.LetCoinsWait("zarnel_milestone"); },
     ViewDefinitions::OutOfCoinsPopup, ViewDefinitions::OutOfCoinsPopupWithMilestoneRewards},
    {"Strike", [](OutOfCoinsPopupOf& player) { player.LetCoinsWait("zarnel_strike_objective"); },
     ViewDefinitions::OutOfCoinsPopup, ViewDefinitions::OutOfCoinsPopupWithZarnelStrikes},
    {"Orb",
     [](OutOfCoinsPopupOf& player) {
       const JsonObject orb{{"asset_id", "reward_pack_gold"}, {"name", "Rare Orb"}, {"amount", 1}};
       player.GetFeature<Rewards>().Grant("spin_to_win", "",
                                          JsonObject{{"id", 1}, {"type", "reward_pack"}, {"value", orb}});
     },
     ViewDefinitions::OutOfCoinsPopup, ViewDefinitions::OutOfCoinsPopupWithOrbs},
};

INSTANTIATE_TEST_SUITE_P(, OutOfCoinsPopupOf, testing::ValuesIn(kHelps),
                         [](const auto& each) { return std::string(each.param.Name); });

}  // namespace
}  // namespace qs::sandbox
