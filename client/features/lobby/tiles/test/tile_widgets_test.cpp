/*
 * Tests the parts of a tile one by one on a bare stage, without the client or a network: the
 * template pool, the jackpot bar with its tickers and bolt-ons, the link effect, and the two slot
 * meta views. Inputs come from the fakes and from scripted random numbers, so the expected texts,
 * seeds and positions are exact. Time passes only when a test steps or waits on the stage, which
 * is also when the views poll their data.
 */
#include <gmock/gmock.h>

#include "client/features/lobby/tiles/jackpot_bar_view.h"
#include "client/features/lobby/tiles/template_pool.h"
#include "client/features/lobby/tiles/test/tile_fakes.h"
#include "client/features/lobby/tiles/ui/quellstar_effect.h"
#include "client/features/lobby/tiles/ui/slot_meta_view.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/stage.h"

namespace qs::lobby {
namespace {

using testing::ElementsAre;

// Turns a row of objects into flags, so that one comparison also catches an object that is wrongly
// left on.
std::vector<bool> ActiveOf(const RefList<GameObject>& objects) {
  std::vector<bool> active;
  for (const auto& each : objects) active.push_back(each->IsActive());
  return active;
}

TEST(TemplatePool, ReusesTheLastReturnedInstanceOfTheSameTemplate) {
  Stage stage;
  const auto pool = Make<TemplatePool>();
  const auto original = Make<GameObject>("Tile");
  GameObject& elsewhere = stage.Canvas().AddChild("Elsewhere");
  // Handles turn false once their object is destroyed, which the last check relies on.
  const Handle first = &pool->GetItemFromPool(*original, stage.Canvas());
  const Handle second = &pool->GetItemFromPool(*original, stage.Canvas());
  // The second instance is returned twice on purpose: it must be handed out once, and the next
  // request must get the first.
  for (const auto& each : {first, second, second}) pool->PutItemBackInPool(*each);
  EXPECT_FALSE(first->IsActive());

  // Idle tiles are waiting in the pool, but a different original must not receive one of them.
  EXPECT_EQ(pool->GetItemFromPool(*Make<GameObject>("Footer"), elsewhere).Name().substr(0, 6), "Footer");
  EXPECT_EQ(&pool->GetItemFromPool(*original, elsewhere), second.Get());
  EXPECT_EQ(&pool->GetItemFromPool(*original, elsewhere), first.Get());
  EXPECT_TRUE(first->IsActive() && first->Parent() == &elsewhere);

  const Handle foreign = &stage.Canvas().AddChild("Foreign");
  pool->PutItemBackInPool(*foreign);
  pool->PutItemBackInPool(*first);
  // At this point one instance is idle and the other still in use; Dispose has to take both.
  pool->Dispose();
  stage.Step();
  EXPECT_FALSE(first || second || foreign);
}

class JackpotBarTest : public testing::Test {
 protected:
  JackpotBarTest() {
    // Three tickers make it visible whether values are lined up with the first or the last of
    // them.
    bar.JackpotTickerViews = {bar.JackpotTickerViews[0], bar.JackpotTickerViews[1],
                              &Instantiate(*bar.JackpotTickerViews[0], &bar.Owner())};
  }

  std::vector<std::string> Shown() const {
    std::vector<std::string> shown;
    for (const auto& each : bar.JackpotTickerViews) {
      // The prefix shows the loading state next to the text, which can be left over from an
      // earlier value.
      shown.push_back((each->Loading->IsActive() ? "loading " : "") + each->Texts[1]->GetText());
    }
    return shown;
  }

  Stage stage;
  JackpotBarView& bar = stage.Open<JackpotBarView>();
  TestJackpots game;
};

TEST_F(JackpotBarTest, PlaceholdersFillTheLastTickersAndTiersTheFirst) {
  const std::int64_t values[] = {1, 2, 3, 4, 5000};
  const std::string types[] = {"Mini"};
  const auto& logos = *bar.TierViews[1].TierTypeConfiguration;
  bar.InitialisePlaceholderTickers(std::span(values).first(2), types);
  // Two values on three tickers start at index 3 - 2 = 1. The first ticker gets nothing, so its
  // text is left open, and the single type belongs to the ticker at index 1.
  EXPECT_THAT(Shown(), ElementsAre(testing::_, "1", "2"));
  EXPECT_EQ(bar.TierViews[1].Logos[0]->GetSprite(), logos.MiniTierType.Get());
  bar.InitialisePlaceholderTickers(values, types);
  // With more values than tickers the last three are used, and 1 and 2 are dropped.
  EXPECT_THAT(Shown(), ElementsAre("3", "4", "5,000"));

  // A tier without a value yet is placed by its position.
  game.Add("Major", 0, 1);
  game.Add("Grand", 1234, 0);
  bar.InitialiseTickers(game);
  // The tier without a value marks its ticker as loading and leaves the old 4 in place. The third
  // ticker has no tier and keeps its placeholder.
  EXPECT_THAT(Shown(), ElementsAre("1,234", "loading 4", "5,000"));
  EXPECT_EQ(bar.TierViews[1].Logos[0]->GetSprite(), logos.MajorTierType.Get());
}

TEST_F(JackpotBarTest, ShowsTheHighestTiersAndUpdatesOnlyWhileActive) {
  // Positions equal the values here, so ordering by position would begin with 10. The bar goes by
  // value and drops the lowest of the four.
  for (const int value : {20, 40, 10, 30}) game.Add("Mini", value, value);
  bar.InitialiseTickers(game);
  EXPECT_THAT(Shown(), ElementsAre("40", "30", "20"));
  // This is the tier of 10 that was not shown. At 35 it enters in second place and pushes out the
  // 20.
  game.Tiers[2]->Ticker = 35;
  bar.UpdateTickers(&game);
  EXPECT_THAT(Shown(), ElementsAre("40", "35", "30"));

  game.Tiers[2]->Ticker = 50;
  bar.Reset();
  bar.UpdateTickers(&game);
  // The 50 would come first, but after Reset the bar ignores updates.
  EXPECT_THAT(Shown(), ElementsAre("40", "35", "30"));
}

TEST_F(JackpotBarTest, BoltOnsAreHotAboveAnAmountThreshold) {
  using Type = jackpots::NotificationThresholdType;
  JackpotBoltOn& boltOn = *bar.JackpotBoltOns[0];
  boltOn.BaseType = BoltOnType::Multiplier;
  std::vector<Handle<GameObject>> states;
  for (int i = 0; i < 5; ++i) states.push_back(&boltOn.Owner().AddChild("State"));
  boltOn.StateContainers = states;
  TestTier& top = game.Add("Grand", 501);
  const auto statesAt = [&](Type type, std::int64_t threshold) {
    top.Threshold = {"hot", type, threshold};
    bar.UpdateTickers(&game);
    return ActiveOf(boltOn.StateContainers);
  };

  // The value is 501, so a threshold of 501 is reached but not exceeded, and the first state stays
  // on.
  EXPECT_THAT(statesAt(Type::Amount, 501), ElementsAre(true, false, false, false, false));
  // A percentage threshold does not make it hot, although 501 is greater than 50.
  EXPECT_THAT(statesAt(Type::Percentage, 50), ElementsAre(true, false, false, false, false));
  // 501 is above 500, so the fourth state replaces the first.
  EXPECT_THAT(statesAt(Type::Amount, 500), ElementsAre(false, false, false, true, false));
}

TEST_F(JackpotBarTest, FitsANumberOnlyWhenItsLengthOrBoxChanges) {
  JackpotTickerView& ticker = *bar.JackpotTickerViews[0];
  Text& text = *ticker.Texts[0];
  text.Wraps = false;
  ticker.Set(10);
  const float fitted = text.CurrentFontSize();
  // A size that fitting would not leave in place: if it is still 5 after the next Set, no fitting
  // took place.
  text.FontSize = 5;
  // 99 is as long as 10, so the size is not worked out again.
  ticker.Set(99);
  EXPECT_EQ(text.CurrentFontSize(), 5);

  // "99,999" is longer, so the text is fitted anew and comes out smaller than for two digits.
  ticker.Set(99'999);
  EXPECT_THAT(text.CurrentFontSize(), testing::AllOf(testing::Gt(5), testing::Lt(fitted)));
  text.Rect().SetSize(Axis::Horizontal, 1000);
  // No Set follows the change of width; the ticker has to notice the new box by itself while the
  // stage steps.
  stage.Step(2);
  EXPECT_GE(text.CurrentFontSize(), fitted);
}

TEST(LinkEffect, FollowsItsEndHidesBackwardsAndDrawsANewSeedEachCycle) {
  Stage stage;
  auto& effect = stage.Open<QuellstarEffect>();
  auto& bolt = *effect.ZarnelGraphic;
  GameObject& end = effect.Owner().AddChild("End");
  end.Rect().SetLocalPosition({300, 400});
  // With a flat curve at 0 the seed stays exactly at the number drawn for the cycle.
  effect.SeedAnimation = Curve::Constant(0);
  // Used in this order: the first seed, two numbers for the effects at the ends, of which 90 turns
  // the start effect, and the seed of the next cycle.
  stage.Platform().Random->Integers = {1000, 90, 180, 2000};
  effect.SetEndTransform(&end);
  EXPECT_EQ(*bolt.ZarnelSettings->Seed, 1000);
  EXPECT_NEAR(effect.StartEffect->LocalEuler().Z, 90, 0.1);

  // Still inside the first cycle, which ends between here and the next wait, at 2.15 seconds in
  // total.
  stage.Wait(1.9f);
  EXPECT_EQ(*bolt.ZarnelSettings->Seed, 1000);
  EXPECT_NEAR(bolt.UvOffset->Y, 1, 0.001);
  // The bolt stops 16 short of the end's height, 400 - 16 = 384, while the end effect sits on the
  // end itself.
  EXPECT_NEAR((*bolt.EndPointMin - Vector2{300, 384}).Length(), 0, 0.01);
  EXPECT_NEAR((effect.EndEffect->Position() - end.Rect().Position()).Length(), 0, 0.01);
  stage.Wait(0.25f);
  EXPECT_EQ(*bolt.ZarnelSettings->Seed, 2000);

  effect.RandomizeSeedAtTheEnd = false;
  // Long enough for at least one more cycle to end, now without a new seed.
  stage.Wait(3);
  EXPECT_EQ(*bolt.ZarnelSettings->Seed, 2000);
  // One unit to the left of the start is enough to hide the bolt.
  end.Rect().SetLocalPosition({-1, 0});
  stage.Step();
  EXPECT_FALSE(bolt.IsEnabled());
}

class RecordingCountdown final : public widgets::BaseDisplayTimer {
 public:
  // Stays at -1 until SetTime is called, so a test can tell "never set" from zero.
  double Seconds = -1;
  void SetTime(TimeSpan time) override { Seconds = time.TotalSeconds(); }
};

class SlotMetaTest : public testing::Test {
 protected:
  template <class View>
  View& Show() {
    auto& view = stage.Open<View>();
    // The display is attached before Initialise, so that no time the view sends is missed.
    view.Countdown = &countdown;
    view.Initialise(counter);
    return view;
  }

  Stage stage;
  RecordingCountdown& countdown = stage.Canvas().AddChild("Countdown").Add<RecordingCountdown>();
  const std::shared_ptr<TestCounter> counter = std::make_shared<TestCounter>();
};

TEST_F(SlotMetaTest, FollowsTheCounterOnceItHasLoaded) {
  counter->Loading = true;
  auto& view = Show<SlotMetaView>();
  stage.Step(2);
  EXPECT_TRUE(view.LoaderPanel->IsActive() && !view.MainPanel->IsActive());
  // Even after two steps no time has been sent, as the counter is still loading.
  EXPECT_EQ(countdown.Seconds, -1);

  counter->Loading = false;
  counter->Points = 1;
  // The fake does not report its own changes, so the test raises the event.
  counter->ProgressChanged();
  EXPECT_TRUE(!view.LoaderPanel->IsActive() && view.MainPanel->IsActive());
  EXPECT_THAT(ActiveOf(view.ProgressViews), ElementsAre(true, false));
  // No event this time: the remaining time is read on each step.
  counter->Left = TimeSpan::FromSeconds(14);
  stage.Step();
  EXPECT_EQ(countdown.Seconds, 14);
  counter->Left = {};
  stage.Step();
  EXPECT_FALSE(view.TimerPanel->IsActive());

  view.ExtendedTilePosition = {40, 10};
  // A progress of 2 ends at the extended position itself, (40, 10), and not beyond it.
  view.SetExpansionProgress(2);
  EXPECT_FLOAT_EQ(view.Rect().LocalScale().X, 1.2f);
  EXPECT_EQ(view.Rect().LocalPosition(), Vector3(40, 10));
  view.ResetSubscriptions();
  EXPECT_TRUE(counter->ProgressChanged.IsEmpty());
}

TEST_F(SlotMetaTest, TheStaticViewShowsOneMarkerAndABar) {
  auto& view = Show<StaticSlotMetaView>();
  // With no points the first marker is on already; the other view lit its first marker at one
  // point.
  EXPECT_THAT(ActiveOf(view.ProgressViews), ElementsAre(true, false));
  EXPECT_EQ(view.ProgressBar->Progress(), 0.25f);
  counter->Points = 2;
  counter->Left = {};
  counter->ProgressChanged();
  EXPECT_THAT(ActiveOf(view.ProgressViews), ElementsAre(false, true));
  EXPECT_EQ(view.ProgressBar->Progress(), 1);
  // At the maximum of 2 points with no time left, the bar is full and the countdown shows the
  // whole decay time.
  EXPECT_EQ(countdown.Seconds, 60);

  counter->Available = false;
  counter->Left = TimeSpan::FromSeconds(5);
  // The counter is unavailable, so its 5 seconds do not count. The view's own StaticTime decides:
  // a negative one empties the bar, a positive one fills it.
  for (const float fallback : {-5.0f, 30.0f}) {
    view.StaticTime = fallback;
    stage.Step();
    EXPECT_EQ(view.ProgressBar->Progress(), fallback > 0 ? 1 : 0);
    EXPECT_FALSE(view.TimerPanel->IsActive());
  }
}

}  // namespace
}  // namespace qs::lobby
