/*
 * Checks what is offered to a player who cannot pay for a spin: the shop, a prize wheel or free
 * coins. Most tests set up the backend first, since the client learns at its start which help is
 * available, and a later offer therefore needs SoftRestart(). PlayTheWheel() ends with the view of
 * the prize, where coins or a free spin are taken. The remaining checks concern automatic play and
 * the use of the won free spin.
 */
#include "sandbox/backend/out_of_coins.h"

#include "base/text.h"
#include "client/features/slots/services/free_spin_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/input_system.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas_group.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class OutOfCoinsJourney : public Journey {
 protected:
  static constexpr const char* kSpinWheel = "View_OOC_Wheel/Fit/Spin";

  // The first spin of the wheel wins nothing but another one.
  void PlayTheWheel() {
    Tap("PrizeWheel/Claim");
    Tap(kSpinWheel);
    Tap(kSpinWheel);
    _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopupWin);
  }
};

TEST_F(OutOfCoinsJourney, SendsAPlayerWithoutCoinsToTheShop) {
  // 500 coins remain, too few for a bet, while the client can still start and open a game.
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  StartToLobby();
  OpenGameByTaps(7);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  Tap("SpinButton");
  WaitForWords("Not enough coins");
  Tap("OutOfCoinsPopup/Panel/Shop");
  WaitForWords("Best value");
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::OutOfCoinsPopup));
}

TEST_F(OutOfCoinsJourney, EndsAutoSpinThatHasOnlyBegun) {
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  StartToLobby();
  auto& player = _stage.Get<slots::IUnifiedPlayer>();
  // Shared by both ways to start automatic play. It also closes the popup, so that the steps after
  // it can reach the game.
  const auto expectItsEnd = [&] {
    _stage.WaitForView(*ViewDefinitions::OutOfCoinsPopup);
    EXPECT_FALSE(player.IsAutoPlaying());
    _stage.PressBack();
    _stage.Wait(2);
  };
  OpenGameByTaps(2);  // a native game
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  Tap("TolvarNativeView/Auto");
  expectItsEnd();
  // The button must offer to start again, and not to stop.
  EXPECT_EQ(_stage.TextOf("TolvarNativeView/Auto"), "Auto");
  Tap("TolvarNativeView/Home");
  ReachLobby();

  OpenGameByTaps(7);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  auto& input = _stage.Engine().Get<InputSystem>();
  // The position is read before the press, so that both events meet the same point.
  const Vector2 spin = _stage.Find("SpinButton").Rect().Position().Flat();
  input.PressPointer(0, spin);
  // Holding the button is what starts automatic play here; a short tap would make a single spin.
  _stage.Wait(2);
  input.ReleasePointer(0, spin);
  expectItsEnd();
}

TEST_F(OutOfCoinsJourney, OffersTheWheelIfOnlyTheRollingOfferWaitsUnseen) {
  // Takes away the other sources of help, the bonus game and the uncollected rewards, so that
  // nothing but the rolling offer is left to stand before the wheel.
  GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}});
  for (const Json& each : GetFeature<Rewards>().Uncollected()) {
    if (each["source"] != "rolling_offer_objective") GetFeature<Rewards>().Take(each["source"].As<std::string>());
  }
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  StartToLobby();
  OpenGameByTaps(7);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  Tap("SpinButton");
  WaitForWords("prize wheel");
}

TEST_F(OutOfCoinsJourney, WinsCoinsAndThenAFreeSpinOnThePrizeWheel) {
  GetFeature<OutOfCoins>().OfferWheel();
  StartToLobby();
  PlayTheWheel();
  WaitForWords("75,000");
  Tap("OutOfCoinsWheelPopup/Panel/Coins/Collect");
  _stage.Wait(5);
  // 2,500,000 + 75,000.
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'575'000);
  ExpectBackendsBalance();
  // A wheel that was played may not be claimed again until the backend offers another.
  EXPECT_FALSE(CanTap("PrizeWheel/Claim"));

  GetFeature<OutOfCoins>().OfferWheel();
  SoftRestart();
  PlayTheWheel();
  // Index 5 is game 6, the one that the free spin belongs to.
  EXPECT_EQ(_stage.TextOf("OutOfCoinsWheelPopup/Panel/FreeSpin/Game"), AllGames().at(5).Name);
  auto& freeSpins = _stage.Get<slots::IFreeSpinModel>();
  // The prize is on the screen before the client has loaded the free spin, and Play needs it.
  _stage.WaitUntil([&] { return freeSpins.CurrentFreeSpin() != nullptr; });
  Tap("OutOfCoinsWheelPopup/Panel/FreeSpin/Play");
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(1);
  EXPECT_TRUE(freeSpins.CanApplyFreeSpin());

  const auto isMarkFaint = [this] {
    // An alpha below 1 marks a free spin that does not fit the present bet.
    return _stage.Find("TopBarContainer/FreeSpin/Mark").Get<CanvasGroup>()->Alpha() < 1;
  };
  EXPECT_TRUE(isMarkFaint()) << "the free spin pays no bet above 2,000";
  // The limit itself is still allowed, so a bet of 2,000 has to make the mark solid.
  _stage.Get<slots::IUnifiedPlayer>().SetBet(2000);
  _stage.WaitUntil([&] { return !isMarkFaint(); });
  Tap("TolvarNativeView/Spin");
  _stage.WaitUntil([&] { return freeSpins.CurrentFreeSpin() == nullptr; });
  // One collection for each of the two wheels.
  EXPECT_EQ(CountRequests("POST /bonuses/collect"), 2u);
}

TEST_F(OutOfCoinsJourney, LeavesTheChoiceOfTheGameToThePlayerIfTheFreeSpinIsForAny) {
  GetFeature<OutOfCoins>().OfferWheel();
  GetBackend().Intercept([](const SentRequest&, const auto& serve) {
    ScriptedAnswer answer = serve();
    // Changes the game of the free spin in all answers, from 6 to -1, and leaves the rest as
    // served. The pattern includes the start of the next key, so other places that name game 6
    // stay as they are.
    answer.Body = ReplaceAll(answer.Body, R"("game_id":6,"int)", R"("game_id":-1,"int)");
    return answer;
  });
  StartToLobby();
  PlayTheWheel();
  // The first wheel pays coins and the second a free spin, so this one has to be played to get to
  // the other.
  Tap("OutOfCoinsWheelPopup/Panel/Coins/Collect");
  _stage.Wait(3);

  GetFeature<OutOfCoins>().OfferWheel();
  SoftRestart();
  PlayTheWheel();
  EXPECT_TRUE(_stage.Shows("A free spin"));
  Tap("OutOfCoinsWheelPopup/Panel/FreeSpin/Play");
  _stage.WaitUntil([&] { return IsInLobby(); });
  // Going to the lobby must not use up the free spin, as the player has yet to choose a game.
  EXPECT_TRUE(_stage.Get<slots::IFreeSpinModel>().CurrentFreeSpin());
}

// Another game account can have the other kind of help.
TEST_F(OutOfCoinsJourney, OffersTheKindOfHelpThatTheLastStartNamed) {
  GetFeature<OutOfCoins>().OfferWheel();
  StartToLobby();
  EXPECT_TRUE(CanTap("PrizeWheel/Claim"));
  EXPECT_FALSE(CanTap("FreeCoins/Claim"));

  // The client has the wheel from its first start, so the restart must replace the old kind of
  // help and not add to it.
  GetFeature<OutOfCoins>().OfferCoins();
  SoftRestart();
  EXPECT_FALSE(CanTap("PrizeWheel/Claim"));
  _stage.WaitUntil([&] { return CanTap("FreeCoins/Claim"); }, 10);  // it takes turns with the bonus game
}

}  // namespace
}  // namespace qs::sandbox
