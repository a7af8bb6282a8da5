/*
 * Checks the wheel's widgets without shop, store or backend: the view that spins and lands, the
 * pictures on its segments, the comparison of prizes and the table of odds. Each test builds its
 * rings from sample rewards and reads the result from the scene, such as angles, child objects and
 * cell texts. Timing is checked by letting the stage run to just before and just after the
 * expected moment.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_rewards_odds_info_popup.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_view.h"
#include "engine/testing/stage.h"

namespace qs::zarnel {
namespace {

using rewards::samples::Coins;
using rewards::samples::Gems;
using testing::ElementsAre;

// Amounts are shortened with a localised letter, so the texts must be in place before a test
// formats one. The facade is shared state and is cleared after each test, so that nothing leaks
// into the next.
class ZarnelWheelViewTest : public testing::Test {
 protected:
  ZarnelWheelViewTest() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager = localisation::MakeTexts({{"COMPONENT:DIGIT_FORMATTING_THOUSANDS_LETTER", "K"}})});
  }
  ~ZarnelWheelViewTest() override { utils::ApplicationFacade::Clear(); }

  using Reward = std::shared_ptr<api::shared::IReward>;
  using Ring = ZarnelWheelRings::Ring;

  // The chance is passed as text and parsed as a decimal, so small values such as 0.00005 enter
  // the ring exactly.
  static void Add(Ring& ring, const char* chance, Reward reward) {
    ring.push_back(std::make_shared<api::shared::RandomisedReward>(
        api::shared::RandomisedReward{.Chance = Decimal::Parse(chance), .Reward = std::move(reward)}));
  }
  static Ring RingOf(const std::vector<Reward>& rewards) {
    Ring ring;
    for (const auto& each : rewards) Add(ring, "0.1", each);
    return ring;
  }
  static Reward Boost(int seconds) {
    api::shared::AllocatedItem item;
    item.SecondsToExpire = seconds;
    return rewards::samples::Item(std::move(item));
  }

  Stage _stage;
};

TEST_F(ZarnelWheelViewTest, SpinsOnceByTapOrByItself) {
  for (const bool isTapped : {true, false}) {
    auto& wheel = _stage.Open<ZarnelWheelView>();
    int spins = 0;
    wheel.OnSpinButtonClick += [&] { ++spins; };
    // A wheel that may not spin ignores the timed spin: five seconds later there is still no
    // click.
    wheel.CanSpin = false;
    wheel.InitiateTimedSpin();
    _stage.Wait(5);
    EXPECT_EQ(spins, 0);
    wheel.CanSpin = true;
    wheel.InitiateTimedSpin();
    if (isTapped) _stage.Tap(wheel.SpinButton);
    // The tap counts at once, while the timed spin has not fired yet, so the count is 1 or 0.
    // After the wait it is 1 in both passes, and the further tap no longer adds to it.
    EXPECT_EQ(spins, isTapped);
    _stage.Wait(5);
    _stage.Tap(wheel.SpinButton);
    EXPECT_EQ(spins, 1);
    Destroy(wheel.Owner());
  }
}

TEST_F(ZarnelWheelViewTest, LandsOnThePrizeInItsOwnDirection) {
  for (const float speed : {-200.0f, 150.0f}) {
    SCOPED_TRACE(speed);
    auto& wheel = _stage.Open<ZarnelWheelView>();
    wheel.ConfigureZarnelWheel({.Outer = RingOf({Coins(500), Coins(800), Coins(500), Coins(900)})});
    auto& ring = *wheel.SingleTierMovement;
    ring.RotationSpeed = speed;
    bool isUpToSpeed = false;
    std::vector<std::int64_t> won;
    // This event marks the end of the run-up and not the landing. With the default of 4 seconds it
    // is missing after 3.9 and there after 4.4.
    wheel.WheelSpinFinished += [&] { isUpToSpeed = true; };
    wheel.WheelTargetReached += [&](const ZarnelWheelView::Rewards& rewards) {
      for (const auto& each : rewards) won.push_back(dynamic_cast<const api::shared::IValueReward&>(*each).Value);
    };
    wheel.StartSpin();
    _stage.Wait(3.9f);
    EXPECT_FALSE(isUpToSpeed);
    _stage.Wait(0.5f);
    EXPECT_TRUE(isUpToSpeed);

    // The first reward picks the segment: 900 is at index 3, which gives 72 + 3 * 36 = 180
    // degrees. The other two are not on the wheel but are still handed over on landing.
    wheel.SetTargetRewards({Coins(900), Coins(1), Coins(2)});
    const float target = 72 + 3 * 36;
    _stage.Step();
    // The ring jumps to the target and makes one more full turn from there. After one step it is
    // slightly off the target, and the sign of the difference shows the direction.
    const float turned = ring.WheelRoot->LocalEuler().Z - target;
    EXPECT_EQ(turned > 0, speed > 0) << turned;
    // The landing takes 2 seconds, so the prizes are still missing after about 1.8 and have
    // arrived after about 2.2.
    _stage.Wait(1.8f);
    EXPECT_TRUE(won.empty());
    _stage.Wait(0.4f);
    EXPECT_NEAR(ring.WheelRoot->LocalEuler().Z, target, 0.01f);
    EXPECT_THAT(won, ElementsAre(900, 1, 2));
    Destroy(wheel.Owner());
  }
}

TEST_F(ZarnelWheelViewTest, ShowsTheLargerAmountsWithTheRicherPictures) {
  auto& wheel = _stage.Open<ZarnelWheelView>();
  const auto icons = std::make_shared<ValueRewardIconConfig>();
  // The richest picture comes first in the config.
  for (const char* each : {"Heap", "Pile"}) icons->Icons.Add().Set(std::make_shared<GameObject>(each));
  wheel.CoinIcons = icons;
  // Returns the name of the last object in the icon slot, or an empty text if the slot has none.
  const auto iconOf = [](const ZarnelWheelSegmentItem& segment) {
    const auto* const view = segment.Owner().GetInChildren<rewards::CurrencyRewardView>();
    const auto& slot = view->IconSlotTransform->Owner();
    return slot.ChildCount() ? slot.Children().back()->Name() : "";
  };
  wheel.ConfigureZarnelWheel({.Outer = RingOf({Coins(500), Coins(800), Coins(500), Coins(900)}), .Inner = {}});
  std::vector<std::string> shown;
  for (int i = 0; i < 4; ++i) shown.push_back(iconOf(*wheel.SingleTierSegments[i]));
  // The different amounts are ranked 900, 800, 500. The first takes "Heap", the second "Pile", and
  // 500 shares "Pile" because there is no third picture.
  EXPECT_THAT(shown, ElementsAre("Pile", "Pile", "Pile", "Heap"));

  auto& other = _stage.Open<ZarnelWheelSegmentItem>();
  wheel.ConfigureRewardSegmentItem(other, Coins(1000), *wheel.RewardViews);
  EXPECT_EQ(iconOf(other), "Heap") << "an amount that is not on the wheel";

  auto& wrong = _stage.Open<ZarnelWheelView>();
  wrong.ConfigureZarnelWheel({.Outer = RingOf({Coins(500), Boost(1)})});
  EXPECT_FALSE(wrong.SingleTierSegments[0]->Owner().GetInChildren<rewards::CurrencyRewardView>());
}

TEST_F(ZarnelWheelViewTest, TakesEqualPrizesForOneSegment) {
  using rewards::samples::Box;
  using rewards::samples::Pack;
  // Packs are compared by name, whatever they contain, and boxes by their amount. Boosts need the
  // same duration. A currency other than coins and gems does not even equal itself, and null
  // equals no prize.
  const struct {
    Reward First, Second;
    bool AreEqual;
  } cases[] = {
      {Coins(5), Coins(5), true},
      {Coins(5), Gems(5), false},
      {Gems(5), Gems(6), false},
      {Boost(60), Boost(60), true},
      {Boost(60), Boost(90), false},
      {Pack("a"), Pack("a", {Coins(1)}), true},
      {Pack("a"), Pack("b"), false},
      {Box(20), Box(20, false), true},
      {Box(20), Box(30), false},
      {rewards::samples::Currency("diamonds"), rewards::samples::Currency("diamonds"), false},
      {Coins(5), nullptr, false},
  };
  for (const auto& each : cases) {
    // The distance from the start of the array names the failing case by its index.
    EXPECT_EQ(ZarnelWheelRewardExtensions::IsEqual(each.First, each.Second), each.AreEqual) << &each - cases;
  }
}

TEST_F(ZarnelWheelViewTest, ListsTheOddsByTypeAndChance) {
  using rewards::samples::Box;
  using rewards::samples::Pack;
  ZarnelWheelRings rings;
  // The two entries of 500 coins add up to 0.05 + 0.1 = 15%, which puts them above the 20000 coins
  // with 12%. Both packs end up under the fallback name with 20%, and Box(30, false) gets no row
  // despite its 50%.
  Add(rings.Outer, "0.05", Coins(500));
  Add(rings.Outer, "0.12", Coins(20000));
  Add(rings.Outer, "0.1", Coins(500));
  Add(rings.Inner, "0.3", Gems(5));
  Add(rings.Inner, "0.00005", Box(20));
  Add(rings.Inner, "0.5", Box(30, false));
  Add(rings.Inner, "0.2", Boost(3600));
  Add(rings.Inner, "0.1", Pack("rare"));
  Add(rings.Inner, "0.1", Pack("epic"));
  auto& popup = _stage.Open<ZarnelWheelRewardsOddsInfoPopup>();
  popup.ConfigureRewardsOddsInfo(rings);
  EXPECT_FALSE(popup.SingleTierContainer->Owner().IsActive());
  const auto rows = popup.TwoTierContainer->Rows->GetAllInChildren<ZarnelWheelOddsInfoItem>();
  // Only two rows have content, but the table is filled up to its minimum of ten.
  ASSERT_EQ(rows.size(), 10u);
  const auto cells = [&](int row) {
    std::vector<std::string> texts;
    for (const auto& each : rows[row]->Cells) texts.push_back(each->GetText());
    return texts;
  };
  EXPECT_THAT(cells(0), ElementsAre("500", "15.00%", "5", "30.00%", "01:00:00", "20.00%", "Unknown RewardPack",
                                    "20.00%", "20", "<0.01%"));
  EXPECT_THAT(cells(1), ElementsAre("20K", "12.00%", "", "", "", "", "", "", "", ""));

  ZarnelWheelRings many;
  // Twelve different amounts exceed the minimum of ten, so the table grows to twelve rows. The
  // inner ring is empty, which selects the container for a single tier.
  for (int i = 0; i < 12; ++i) Add(many.Outer, "0.01", Coins(i));
  popup.ConfigureRewardsOddsInfo(many);
  EXPECT_EQ(popup.SingleTierContainer->Rows->GetAllInChildren<ZarnelWheelOddsInfoItem>().size(), 12u);
}

}  // namespace
}  // namespace qs::zarnel
