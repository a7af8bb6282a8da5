/*
 * Tests which planet the shop focuses on, the look generated for a planet, and the card that sells
 * it. PlanetFor builds planets through the API reader, so they are filled by Update as from a
 * response. The card's tests open it on a stage, where they tap and read its parts by name and let
 * time pass.
 */
#include <gtest/gtest.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "api/starscapes/records.h"
#include "client/features/starscapes/shop/ui/starscapes_planet_shop_view.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

std::shared_ptr<Planet> PlanetFor(int cost, bool isBought = false) {
  auto planet = Make<Planet>(cost);
  // For a cost of 200 the text is {"rewards": [], "cost": 200, "status": "pending"}.
  planet->Update(*api::Read<api::starscapes::Planet>(R"({"rewards": [], "cost": )" + std::to_string(cost) +
                                                     R"(, "status": ")" + (isBought ? "complete" : "pending") + "\"}"));
  return planet;
}

TEST(PlanetShop, BeginsWithThePlanetThatThePlayerCanBuyNext) {
  const PlanetList planets{PlanetFor(10, /*isBought=*/true), PlanetFor(800), PlanetFor(300), PlanetFor(200)};
  // Pairs of gems and the expected index. With 500 or exactly 300 gems it is the planet for 300,
  // the dearest within reach, with 900 the one for 800, and with 250 the one for 200. With 100
  // nothing is within reach, and index 1 is expected, the first planet not yet bought.
  for (const auto& [gems, focused] : {std::pair(500, 2), {300, 2}, {900, 1}, {250, 3}, {100, 1}}) {
    EXPECT_EQ(ChoosePlanetToFocus(planets, gems), planets[focused]) << gems;
  }
  EXPECT_EQ(ChoosePlanetToFocus({planets[0]}, 500), nullptr);
}

TEST(PlanetLook, LiesWithinTheLimitsOfTheShader) {
  EXPECT_EQ(PlanetLook::Of(7), PlanetLook::Of(7));
  EXPECT_NE(PlanetLook::Of(7), PlanetLook::Of(8));
  const auto expectBetween = [](float value, float low, float high) {
    EXPECT_GE(value, low);
    EXPECT_LE(value, high);
  };
  // Begins below zero, because negative seeds have to keep to the limits too.
  for (int seed = -50; seed < 1000; ++seed) {
    SCOPED_TRACE(seed);
    const PlanetLook look = PlanetLook::Of(seed);
    expectBetween(look.GroundType, 0.01f, 0.99f);
    expectBetween(look.OrbitSpeed, 0.6f, 0.9f);
    expectBetween(look.RootScale, 0.45f, 1.5f);
    expectBetween(look.Turbulence, 0.1f, 0.5f);
    // The lower limit depends on another value: a turbulence of 0.3 asks for a noise scale of at
    // least 0.6.
    expectBetween(look.NoiseScale, 2 * look.Turbulence, 2);
    expectBetween(look.MinInput, -3, 0.7f);
    // The limits are 1 and this bound, whichever way round they lie. A MinInput of -3 gives -2.5,
    // clamped to 0.5, so MaxInput lies in 0.5 to 1. A MinInput of 0.7 gives 1.2, so it lies in 1
    // to 1.2.
    const float bound = std::clamp(look.MinInput + 0.5f, 0.5f, 3.0f);
    expectBetween(look.MaxInput, std::min(bound, 1.0f), std::max(bound, 1.0f));
  }
}

class PlanetCardTest : public testing::Test {
 protected:
  bool ShowsTooltip() { return _stage.Find({_card, "_tooltip"}).IsActive(); }
  Animator& GetAnimator() { return *_stage.Find({_card, "_animator"}).Get<Animator>(); }

  // Has to stand before _card, because members are initialised in order and the card is opened on
  // the stage.
  Stage _stage;
  PlanetItemView& _card = _stage.Open<PlanetItemView>();
};

TEST_F(PlanetCardTest, SellsOnlyWhatThePlayerCanPay) {
  const struct {
    int Cost;
    bool IsBought;
    PlanetViewState State;
    // The player has 100 gems: a price of 100 can just be paid, 101 can't, and a bought planet
    // stays unlocked whatever its cost. The last price also shows the thousands separator.
    const char* Price;
  } cases[] = {
      {100, false, PlanetViewState::AbleToUnlock, "100"},
      {101, false, PlanetViewState::UnableToUnlock, "101"},
      {9999, true, PlanetViewState::Unlocked, "9,999"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Price);
    const auto planet = PlanetFor(each.Cost, each.IsBought);
    _card.ConfigurePlanet(planet);
    _card.SetGems(100);
    EXPECT_EQ(_card.State(), each.State);
    EXPECT_EQ(_stage.TextOf({_card, "_prices0"}), each.Price);
    EXPECT_EQ(_stage.CanTap({_card, "_purchaseButton"}), each.State == PlanetViewState::AbleToUnlock);
    // Switching interactivity off has to win even over a planet that can be paid for.
    _card.SetInteractivity(false);
    EXPECT_FALSE(_stage.CanTap({_card, "_purchaseButton"}));
    _card.Dispose();
    planet->Unlock();  // the card has nothing to do with it any more
    EXPECT_EQ(_card.State(), each.State);
  }
}

TEST_F(PlanetCardTest, ShowsAPurchaseToItsEnd) {
  const auto planet = PlanetFor(100);
  _card.ConfigurePlanet(planet);
  _card.SetGems(100);
  // Asked for before the purchase, so the test can see that the wait is still pending right after
  // Unlock and ends later.
  const auto end = _card.WaitForPurchaseAnimation();
  planet->Unlock();
  EXPECT_TRUE(GetAnimator().GetBool("IsCompleted"));
  EXPECT_FALSE(_stage.CanTap({_card, "_purchaseButton"}));
  EXPECT_FALSE(end.IsDone());
  _stage.WaitUntil([&] { return end.IsDone(); });
}

TEST_F(PlanetCardTest, OffersGemsForAWhile) {
  int clicks = 0;
  _card.BuyGemsButtonClicked += [&] { ++clicks; };
  const Part locked(_card, "_lockedPurchaseButton");
  EXPECT_FALSE(ShowsTooltip());
  _stage.Tap(locked);
  EXPECT_TRUE(ShowsTooltip());
  _stage.Wait(2);
  _stage.Tap({_card, "_buyGemsButton"});
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(ShowsTooltip());
  // The tap on the gems button neither closes the tooltip nor starts its time anew: it is gone 2 +
  // 1.2 = 3.2 seconds after it appeared.
  _stage.Wait(1.2f);
  EXPECT_FALSE(ShowsTooltip());

  _stage.Tap(locked);
  _stage.TapAt({5, 5});
  EXPECT_FALSE(ShowsTooltip()) << "the player touched something else";

  _stage.Tap(locked);
  _stage.Wait(1);
  _card.Owner().SetActive(false);
  _card.Owner().SetActive(true);
  EXPECT_FALSE(ShowsTooltip());
  _stage.Tap(locked);
  // A wait left over from before would be 1 + 2.5 = 3.5 seconds old by now and would have hidden
  // the new tooltip.
  _stage.Wait(2.5f);
  EXPECT_TRUE(ShowsTooltip()) << "the former wait has ended with the card";
}

}  // namespace
}  // namespace qs::starscapes
