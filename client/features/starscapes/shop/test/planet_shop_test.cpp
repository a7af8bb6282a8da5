/*
 * Plays the planet shop against a scripted backend: the tests queue answers, tap the real buttons
 * and then check balances, requests and the view that follows. A recording view manager takes the
 * place of the real one in the three commands that lead out of the shop, so their target and
 * payload can be read from it. Purchases are answered after a delay where a test has to act
 * between the tap and the response. The expected balances follow from the prices and rewards of
 * the Crown or from the prepared answer.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/shop/ui/starscapes_planet_shop_view.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

// The Crown has two stars, and 1,000 coins for whoever completes it. Its first star has two planets: 22, which brings
// coins, and 23, which brings gems and an orb. The player has 200 gems.
class PlanetShopTest : public testing::Test {
 protected:
  // The user has to be in InitData before the stage starts, which the tests do themselves.
  // OnlyInto limits the recorder to these commands, so the shop itself still opens on the stage.
  PlanetShopTest() {
    auto& container = _stage.Container();
    container.Instance(_map).As<views::IQuellstarViewManager>().OnlyInto<OpenStarscapesSectorCommand>();
    container.Instance(_map).As<views::IQuellstarViewManager>().OnlyInto<ShowCompleteConstellationPopupCommand>();
    container.Instance(_map).As<views::IQuellstarViewManager>().OnlyInto<ShowTemporalConstellationCommand>();
    _stage.InitData["user"] = Json::Parse(R"({"balance": 0, "currencies": [{"type": "gems", "value": 200}]})");
  }

  // By default the Crown has a second star, 25, that stays pending. Buying 22 and 23 then
  // completes star 21 but not the constellation. Without star 25, the second purchase completes
  // both.
  void OpenCrown(const std::string& otherStars = R"(, {"id": 25, "status": "pending", "planets": []})") {
    _stage.Backend().Answer(StarscapesStage::kConstellation, {.Body = R"({"constellations": [{"admin_id": 20,
        "rewards": [{"type": "coins", "value": 1000}], "stars": [{"id": 21, "status": "pending", "planets": [
            {"id": 22, "cost": 40, "status": "pending", "rewards": [{"type": "coins", "value": 100}]},
            {"id": 23, "cost": 50, "status": "pending", "rewards": [{"type": "gems", "value": 5},
                {"type": "reward_pack", "value": {"reward_pack_id": 1, "asset_id": "gold", "amount": 1}}]}]})" +
                                                                      otherStars + "]}]}"});
    _stage.StartWithMap();
    _stage.Await(Sectors().LoadSector(2));
    _stage.Await(Sectors().LoadConstellation(20));
    OpenShop(Sectors().CurrentConstellation()->Stars()[0], TemporalConstellationType::Regular);
  }
  // Returns when the shop's view is there, so a test can use its buttons right away.
  void OpenShop(const std::shared_ptr<Star>& star, TemporalConstellationType type) {
    _stage.Container().Resolve<ShowPlanetShopCommand>()->Execute(star, type);
    _stage.WaitForView(*ViewDefinitions::StarscapeNonLinearPlanetShop);
  }

  // The next purchase leaves the player these balances.
  void AnswerPurchase(int gems, int coins, double seconds = 0) {
    // The version grows with each prepared answer, from 101 on, so a later answer is never older
    // than an earlier one.
    const Json user = JsonObject{{"update_version", ++_version},
                                 {"balance", coins},
                                 {"currencies", JsonArray{JsonObject{{"type", "gems"}, {"value", gems}}}}};
    // Each call serves one purchase. Two calls before two taps are used in that order.
    _stage.Backend().AnswerOnce(StarscapesStage::kPurchase,
                                {.Body = Json(JsonObject{{"user", user}}).ToString(), .Seconds = seconds});
  }
  // The pack is the one that planet 23 brings, so the orb counter is expected to reach 1.
  void AnswerOrb() {
    _stage.Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": [{"id": 1,
        "source": "starscapes", "item": {"type": "reward_pack", "value": {"reward_pack_id": 1, "asset_id": "gold",
            "amount": 1}}}]})"});
  }

  StarscapesSectorModel& Sectors() { return _stage.Get<StarscapesSectorModel>(); }
  // Call it while a shop is open, since it takes the first view without a check.
  StarscapesPlanetShopView& View() { return *_stage.All<StarscapesPlanetShopView>().front(); }
  // The index is the card's place in the shop, not the planet's ID: 0 is planet 22 and 1 is planet
  // 23.
  Part BuyButton(int planet) {
    return {"StarscapesPlanetShopView/PlanetItemView[" + std::to_string(planet) + "]/_purchaseButton"};
  }
  Part CloseButton() { return View().CloseButton; }
  bool IsInShop() { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::StarscapesPlanetShop); }
  std::size_t Purchases() { return _stage.Backend().Sent(StarscapesStage::kPurchase).size(); }
  // Reads what the counter displays, which can differ from the server's balance while a purchase
  // is under way.
  template <class Wallet>
  std::int64_t Shown() {
    return _stage.Get<Wallet>().DisplayBalance().Value();
  }

  StarscapesStage _stage;
  const std::shared_ptr<views::RecordingViewManager> _map = Make<views::RecordingViewManager>();
  int _version = 100;
};

// Two purchases overlap here. The shop may leave only when both are answered and shown.
TEST_F(PlanetShopTest, SellsEachPlanetOnceHoweverFastTheTapsFollow) {
  OpenCrown();
  AnswerOrb();
  // 200 gems less 40 for planet 22 leave 160, and its reward makes 100 coins.
  AnswerPurchase(160, 100, /*seconds=*/1);
  _stage.Tap(BuyButton(0));
  EXPECT_FALSE(_stage.CanTap(BuyButton(1)));
  EXPECT_FALSE(_stage.CanTap(CloseButton()));

  // A change of the displayed gems switches the cards on again during the first purchase. The next
  // tap on card 0 therefore reaches the presenter, which has to drop it because planet 22 is
  // already being bought.
  _stage.Get<wallet::IGemWalletModel>().IncrementDisplayBalance(1);
  _stage.Tap(BuyButton(0));
  // 160 gems less 50 for planet 23 plus the 5 it brings make 115.
  AnswerPurchase(115, 100, /*seconds=*/2);
  _stage.Tap(BuyButton(1));
  EXPECT_EQ(Purchases(), 2u);

  // The first answer was due after 1 second and the second after 2, so one purchase is still open
  // now.
  _stage.Wait(1.8f);
  EXPECT_FALSE(_stage.CanTap(BuyButton(0)));
  EXPECT_FALSE(_stage.CanTap(CloseButton())) << "the second purchase isn't shown yet";
  EXPECT_EQ(_map->Opened, nullptr);
  _stage.WaitUntil([&] { return _map->Opened != nullptr; });
  EXPECT_TRUE(_map->HasOpened(ViewDefinitions::StarscapesSectorView));
  const auto back = _map->PayloadAs<StarscapesSectorViewPayload>();
  // Star 21 is complete but star 25 isn't, so the way out is the sector, with the Crown to be
  // opened in it.
  EXPECT_EQ(back.Sector, Sectors().CurrentSector());
  EXPECT_EQ(back.ConstellationToOpen, 20);
  EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), 100);
  EXPECT_EQ(Shown<wallet::IGemWalletModel>(), 115) << "the won gems are in the backend's balance already";
  EXPECT_EQ(Shown<wallet::IUncollectedOrbWalletModel>(), 1);
  EXPECT_EQ(Purchases(), 2u);
}

TEST_F(PlanetShopTest, GivesTheButtonsBackWhileAPlanetIsLeft) {
  OpenCrown();
  // The answer leaves 45 gems, 5 short of the 50 that planet 23 costs.
  AnswerPurchase(45, 100);
  _stage.Tap(BuyButton(0));
  _stage.WaitUntil([&] { return _stage.CanTap(CloseButton()); });
  EXPECT_FALSE(_stage.CanTap(BuyButton(1))) << "too few gems are left";
  // 45 and 5 make exactly the price, which is enough.
  _stage.Get<wallet::IGemWalletModel>().IncrementDisplayBalance(5);
  EXPECT_TRUE(_stage.CanTap(BuyButton(1)));
  EXPECT_EQ(_map->Opened, nullptr);
  _stage.Tap(CloseButton());
  EXPECT_TRUE(_map->HasOpened(ViewDefinitions::StarscapesSectorView));
}

TEST_F(PlanetShopTest, CelebratesACompletedConstellation) {
  OpenCrown(/*otherStars=*/"");
  // Both answers are prepared before the first tap: 200 - 40 = 160, then 160 - 50 + 5 = 115.
  AnswerPurchase(160, 100);
  AnswerPurchase(115, 100);
  for (const int each : {0, 1}) {
    // The first purchase switches the buttons off, so the second tap has to wait for them.
    _stage.WaitUntil([&] { return _stage.CanTap(BuyButton(each)); });
    _stage.Tap(BuyButton(each));
  }
  _stage.WaitUntil([&] { return _map->Opened != nullptr; });
  EXPECT_TRUE(_map->HasOpened(ViewDefinitions::CompleteConstellationPopup));
  EXPECT_EQ(_map->PayloadAs<std::shared_ptr<Constellation>>(), Sectors().CurrentConstellation());
  EXPECT_EQ(_stage.Logged("starscapes_sector_completed").size(), 1u);

  // Forgets the first popup, so that the next check passes only if the back button opens it again.
  // A completed constellation can't be left past its popup.
  _map->Opened = nullptr;
  _stage.PressBack();
  EXPECT_TRUE(_map->HasOpened(ViewDefinitions::CompleteConstellationPopup));
}

TEST_F(PlanetShopTest, LeadsBackToASeasonalConstellation) {
  _stage.StartWithMap();
  const auto lyre = _stage.Get<StarscapesSeasonalConstellationsModel>().CurrentConstellation();
  // The shop gets just the star and the type, so the constellation has to be set before it opens.
  _stage.Get<StarscapesSeasonalConstellationsModel>().SetActiveShopConstellation(lyre);
  OpenShop(lyre->Stars()[0], TemporalConstellationType::Seasonal);
  _stage.Tap(CloseButton());
  EXPECT_TRUE(_map->HasOpened(ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup));
  // The recorder doesn't replace the shop, so it is still open for the back button.
  _map->Opened = nullptr;
  _stage.PressBack();
  // Unlike the close button, back closes the shop without running a command that opens another
  // view.
  _stage.WaitUntil([&] { return !IsInShop(); });
  EXPECT_EQ(_map->Opened, nullptr);
}

TEST_F(PlanetShopTest, LeavesAConstellationThatHasEnded) {
  _stage.StartWithMap();
  const auto lyre = _stage.Get<StarscapesSeasonalConstellationsModel>().CurrentConstellation();
  _stage.Get<StarscapesSeasonalConstellationsModel>().SetActiveShopConstellation(lyre);
  OpenShop(lyre->Stars()[0], TemporalConstellationType::Seasonal);
  // With its end moved to its start, the constellation is over while the shop is still open.
  lyre->ChangeActiveTimePeriod(lyre->ActiveFrom(), lyre->ActiveFrom());
  // The tap finds the constellation over before a request is sent, so no answer is prepared.
  _stage.Tap(BuyButton(0));
  EXPECT_TRUE(_map->HasOpened(ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup));
  EXPECT_EQ(Purchases(), 0u);
}

TEST_F(PlanetShopTest, CountsTheRewardsOfAPlayerWhoHasLeft) {
  OpenCrown(/*otherStars=*/"");
  AnswerOrb();
  AnswerPurchase(160, 100, /*seconds=*/3);
  // The last planet completes the Crown: 100 coins from planet 22 and 1,000 from the constellation
  // make 1,100.
  AnswerPurchase(115, 1100, /*seconds=*/4);
  _stage.Tap(BuyButton(0));
  // Switches the cards on again, so that the second planet can be bought before the first answer.
  _stage.Get<wallet::IGemWalletModel>().IncrementDisplayBalance(1);
  _stage.Tap(BuyButton(1));
  _stage.PressBack();
  _stage.WaitUntil([&] { return !IsInShop(); });
  // The first answer takes 3 seconds, so the player is gone before anything is counted.
  EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), 0);
  // Long enough for both answers, which now change the counters without a view.
  _stage.Wait(5);
  EXPECT_EQ(Shown<wallet::ICoinWalletModel>(), 1100) << "no popup follows that could count the constellation's";
  EXPECT_EQ(Shown<wallet::IGemWalletModel>(), 115);
  EXPECT_EQ(Shown<wallet::IUncollectedOrbWalletModel>(), 1);
  EXPECT_EQ(_map->Opened, nullptr);
}

TEST_F(PlanetShopTest, DoesNotSellAPlanetAgainToAPlayerWhoReturns) {
  OpenCrown();
  AnswerPurchase(160, 100, /*seconds=*/5);
  _stage.Tap(BuyButton(0));
  _stage.PressBack();
  _stage.WaitUntil([&] { return !IsInShop(); });
  // The new shop's presenter knows nothing of the first purchase. The shop model does, and so the
  // next tap sends no second request.
  OpenShop(Sectors().CurrentConstellation()->Stars()[0], TemporalConstellationType::Regular);
  _stage.Tap(BuyButton(0));
  _stage.Wait(5);
  EXPECT_FALSE(_stage.CanTap(BuyButton(0)));
  EXPECT_EQ(Purchases(), 1u);
  _stage.Tap(CloseButton());
  EXPECT_TRUE(_map->HasOpened(ViewDefinitions::StarscapesSectorView));
}

TEST_F(PlanetShopTest, GoesOnIfTheMapWasLoadedAgainBeforeTheResponse) {
  OpenCrown();
  AnswerPurchase(160, 100, /*seconds=*/5);
  _stage.Tap(BuyButton(0));
  // Planet 22 becomes complete ahead of the response, which starts the animation of its card
  // early.
  Sectors().CurrentConstellation()->Stars()[0]->Planets()[0]->Update(
      *api::Read<api::starscapes::Planet>(R"({"id": 22, "cost": 40, "status": "complete", "rewards": []})"));
  // Brings the counter to 160, the same as the coming answer, so the response itself no longer
  // changes it.
  _stage.Get<wallet::IGemWalletModel>().DecrementDisplayBalance(40);
  // The animation has ended by now, but the request takes 5 seconds and still holds the close
  // button.
  _stage.Wait(4);
  EXPECT_FALSE(_stage.CanTap(CloseButton()));
  // If the shop began to wait for the animation after the response, it would miss the event and
  // never get here.
  _stage.WaitUntil([&] { return _stage.CanTap(CloseButton()); });
}

TEST_F(PlanetShopTest, GoesOnIfTheOrbsOfABoughtPlanetCannotBeCounted) {
  OpenCrown();
  _stage.Backend().Answer("POST /api/rewards/uncollected", {.Status = 400});
  // 200 gems less 50 plus the 5 that planet 23 brings make 155, enough for planet 22 at 40.
  AnswerPurchase(155, 0);
  _stage.Tap(BuyButton(1));
  _stage.WaitUntil([&] { return _stage.CanTap(CloseButton()); });
  // The failed count is logged, not reported, because the purchase itself went through.
  EXPECT_FALSE(_stage.Shows("ERROR_GENERIC"));
  EXPECT_FALSE(_stage.CanTap(BuyButton(1)));
  EXPECT_TRUE(_stage.CanTap(BuyButton(0)));
  // From here on the request succeeds, and the counter catches up after the player has left.
  AnswerOrb();
  _stage.PressBack();
  _stage.WaitUntil([&] { return Shown<wallet::IUncollectedOrbWalletModel>() == 1; });
}

TEST_F(PlanetShopTest, RestartsAfterAFailure) {
  OpenCrown();
  _stage.Backend().Answer(StarscapesStage::kPurchase, {.Status = 400});
  _stage.Tap(BuyButton(0));
  _stage.WaitUntil([&] { return _stage.Shows("ERROR_GENERIC"); });
  // The shop gives its buttons back before it reports the error.
  EXPECT_TRUE(View().CloseButton->Interactable);
  EXPECT_EQ(Shown<wallet::IGemWalletModel>(), 200);
  _stage.Tap("ErrorView/_button");
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; });
  _stage.WaitForLobby();

  // No loaded constellation has a star 99, so loading the shop fails and leads to a second
  // restart.
  OpenShop(Make<Star>(99), TemporalConstellationType::Regular);
  _stage.WaitUntil([&] { return _stage.Shows("ERROR_GENERIC"); });
  _stage.Tap("ErrorView/_button");
  _stage.WaitUntil([&] { return _stage.Restarts() == 2; });
  _stage.WaitForLobby();
}

}  // namespace
}  // namespace qs::starscapes
