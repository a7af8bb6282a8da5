/*
 * Tests the respin model and the tutorials of the respin and the wheel against the fixture's fake
 * flags, store and journeys. The first suite switches the feature on and records each state that
 * RespinUpdate reports; a test takes and clears the record, so each expectation covers the steps
 * since the one before. The second suite tells from the opened view whether the wheel was
 * explained. Composition::Reset checks in both what must not outlast the session.
 */
#include "api/bonuses/records.h"
#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/daily_spin/daily_spin_tutorials.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/daily_spin/supreme_spin_tutorial_configuration.h"
#include "client/features/daily_spin/test/daily_spin_fixture.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_wheel_rewards_model.h"
#include "client/features/tutorials/initialise_tutorials_command.h"

namespace qs::daily_spin {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using wallet::CurrencyType;
using enum DailyRespinState;

// Begins with a comma because it is appended to the other fields of a wheel. An hour is left, so
// the free spin is not due.
constexpr const char* kCoolingDown = R"(, "time_left": 3600)";

class DailyRespin : public DailySpinFixture {
 protected:
  DailyRespin() {
    Start();
    Respin().RespinUpdate += [this](DailyRespinState state) { _states.push_back(state); };
    _flags->Enabled.insert({"feature_show_diamonds_tab_in_shop", "daily_respin_with_diamonds"});
    _store->SellsDiamonds = true;
    // Raised after the flags and the store have changed, so that the model works out anew whether
    // the feature is on.
    _store->CatalogsLoaded();
  }

  IDailyRespinModel& Respin() { return Get<IDailyRespinModel>(); }
  static std::string Offer(int respins) {
    return R"(, "unlock_currency": {"available_spins": )" + std::to_string(respins) + R"(, "cost": {"amount": 300}})";
  }
  // Plays the end of a purchase without a backend. The multipliers 3, 5 and 0 can then be looked
  // up by id, where id 2 gives 5.
  void Unblock(int respinsLeft, bool waits) {
    auto offer = std::make_shared<api::bonuses::UnlockCurrency>();
    offer->AvailableSpins = respinsLeft;
    using Fake = FakeDailySupremeSpinWheelRewardsModel;
    Respin().RespinUnblocked(
        offer,
        std::make_shared<RespinData>(RespinData{
            .RespinPrizes = Fake::FullWheel(), .Multipliers = Fake::SupremeWheel({3, 5, 0}), .SelectedIndex = 3}),
        waits);
  }
  std::vector<DailyRespinState> TakeStates() { return std::exchange(_states, {}); }

 private:
  std::vector<DailyRespinState> _states;
};

TEST_F(DailyRespin, IsOnOnlyWithItsFlagsAndDiamondsForSale) {
  EXPECT_TRUE(Respin().IsFeatureEnabled().Value());
  const auto flags = _flags->Enabled;
  // Walks a copy, since erasing from the set under iteration would invalidate the loop. Each round
  // lacks exactly one flag, and the full set is restored before the next.
  for (const std::string& each : flags) {
    _flags->Enabled.erase(each);
    _store->CatalogsLoaded();
    EXPECT_FALSE(Respin().IsFeatureEnabled().Value()) << each;
    _flags->Enabled = flags;
  }
  _store->SellsDiamonds = false;
  _store->CatalogsLoaded();
  EXPECT_FALSE(Respin().IsFeatureEnabled().Value());
}

TEST_F(DailyRespin, IsOnOfferAfterTheFreeSpin) {
  EXPECT_FALSE(Respin().HasRespin());
  EXPECT_EQ(Respin().RespinCost(), 0);
  Receive("[" + Wheel(Offer(2)) + "]");
  EXPECT_TRUE(Respin().HasRespin());
  EXPECT_FALSE(Respin().IsRespinAvailable()) << "the free spin is due";
  Respin().ShowRewardCollection();
  // The offer exists but the free spin comes first, so there is no respin to announce after the
  // collection.
  EXPECT_THAT(TakeStates(), ElementsAre(NotAvailable));

  Receive("[" + Wheel(Offer(2) + kCoolingDown) + "]");
  EXPECT_TRUE(Respin().IsRespinAvailable());
  EXPECT_EQ(Respin().RespinLeft(), 2);
  EXPECT_EQ(Respin().RespinCost(), 300);
  // New bonus data changes what the getters return but raises no RespinUpdate.
  EXPECT_THAT(TakeStates(), IsEmpty());
}

TEST_F(DailyRespin, FollowsTheVisitToTheWheel) {
  Receive("[" + Wheel(Offer(2) + kCoolingDown) + "]");
  // No multiplier is known before a respin has been unblocked.
  EXPECT_EQ(Respin().TryGetMultiplierForId(1), std::nullopt);
  Respin().ShowRewardCollection();
  Respin().RewardCollectionClaimed();
  EXPECT_THAT(TakeStates(), ElementsAre(RespinAvailableWaitingForCollection, RespinAvailable));

  Unblock(1, false);
  // One more respin is left, yet it is not on offer while the paid one waits to be spun.
  EXPECT_TRUE(Respin().IsRespinReady() && !Respin().IsRespinAvailable());
  EXPECT_EQ(Respin().RespinData()->Amount(), 400);
  // The selected prize is 400 and the largest multiplier 5, and 400 * 5 = 2000.
  EXPECT_EQ(Respin().RespinData()->MaxAmount(), 2000);
  EXPECT_EQ(Respin().TryGetMultiplierForId(2), 5);
  // An unknown id gives no value, which differs from a multiplier of 0.
  EXPECT_EQ(Respin().TryGetMultiplierForId(9), std::nullopt);
  Respin().ShowRespinMultipliersIfEnabled(true);
  Respin().ShowRespinMultipliersIfEnabled(false);
  // Unblock reports the first state and the two calls the others. Switching the multipliers off
  // leads back to the offer, because one respin is left.
  EXPECT_THAT(TakeStates(), ElementsAre(RespinReady, RespinReadyMultiplierEnabled, RespinAvailable));

  Respin().ShowRewardCollection();
  // Buys the last respin while the previous reward is still being collected, so the model must
  // first pass through the waiting form of RespinReady. With none left, the next collection ends
  // in NotAvailable.
  Unblock(0, true);
  Respin().SpinRewardCollected();
  Respin().ShowRewardCollection();
  Respin().SpinRewardCollected();
  EXPECT_THAT(TakeStates(), ElementsAre(RespinAvailableWaitingForCollection, RespinReadyWaitingForCollection,
                                        RespinReady, NotAvailableWaitingForCollection, NotAvailable));

  Unblock(1, false);
  Composition::Reset(_stage.Container());
  // The reset drops a respin that was unblocked but not spun, together with its prizes.
  EXPECT_FALSE(Respin().IsRespinReady() || Respin().RespinData());
  EXPECT_EQ(Respin().RespinLeft(), 0);
}

TEST_F(DailyRespin, HasATooltipThatIsShownOnce) {
  auto& tutorial = Get<IDailyRespinTutorial>();
  _journeys->Add("diamonds_respin", {{}});
  tutorial.Startup();
  EXPECT_FALSE(tutorial.HasNoActiveJourney() || tutorial.ShowTutorialStep());
  tutorial.AdvanceRespinTooltip();
  // Although the advance is refused, the next Startup must not bring the tooltip back. After the
  // reset it does come back, as the journey has not moved on.
  _journeys->Refuse();
  tutorial.Startup();  // as in each lobby
  EXPECT_TRUE(tutorial.HasNoActiveJourney());
  Composition::Reset(_stage.Container());
  tutorial.Startup();
  EXPECT_FALSE(tutorial.HasNoActiveJourney());
  tutorial.AdvanceRespinTooltip();
  _journeys->Advance();
  EXPECT_TRUE(tutorial.HasNoActiveJourney());
}

class DailyWheelTutorial : public DailySpinFixture {
 protected:
  void LoadJourneys() { _stage.Container().Resolve<tutorials::IInitialiseTutorialsCommand>()->Execute().Result(); }
  bool HasExplained() {
    Get<IDailySupremeSpinTutorial>().ShowDailyTutorialIfIsFirstTime();
    // Clears the record while reading it, so the next call sees only a view that it opened itself.
    return std::exchange(_views->Opened, nullptr) != nullptr;
  }
};

TEST_F(DailyWheelTutorial, ExplainsTheWheelUntilItsStepIsClaimed) {
  Start();
  LoadJourneys();
  EXPECT_FALSE(HasExplained()) << "there is no journey";

  _journeys->Add("daily_supreme_spin", {{}, {}});
  LoadJourneys();  // after the feature has become available, as at the start
  Get<IDailySupremeSpinTutorial>().ShowDailyTutorialIfIsFirstTime();
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::DailySupremeSpinTutorialSpin));
  EXPECT_TRUE(_views->PayloadAs<tutorials::JourneysTutorialViewModel>().IsTutorialTriggered);
  // Forgets the record but leaves the tutorial open, so anything found by the next check would be
  // a second opening.
  _views->Opened = nullptr;
  EXPECT_FALSE(HasExplained()) << "it is still open";

  const auto claim = Get<IDailySupremeSpinTutorial>().Claim();
  // Lets the journey move on after the claim has been made. One step is left, but the wheel is
  // explained at the first step only.
  _journeys->Advance();
  EXPECT_FALSE(HasExplained()) << "the journey is at its second step";
}

TEST_F(DailyWheelTutorial, KnowsTheTiersAndTheOdds) {
  Start("disabled");
  _journeys->Add("daily_supreme_spin", {{}});
  _tiers->IsOn = true;
  EXPECT_FALSE(HasExplained()) << "the feature is off";
  JoinExperiment("enabled_multiplier");
  Get<IDailySupremeSpinTutorial>().ShowDailyTutorialIfIsFirstTime();
  // With the tiers on, another view opens than in the test above.
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::DailySupremeSpinTutorialSpinTier));

  auto& tutorial = Get<IDailySupremeSpinTutorial>();
  EXPECT_FALSE(tutorial.TryGetSupremeSpinTutorialConfiguration());
  Model().SupremeSpinTutorialUpdated({.MultiplierProbabilities = {{5, 0.3}}});
  EXPECT_EQ(tutorial.TryGetSupremeSpinTutorialConfiguration()->MultiplierProbabilities.size(), 1u);
  tutorial.ResetTutorialConfiguration();
  EXPECT_FALSE(tutorial.TryGetSupremeSpinTutorialConfiguration());

  // Sets a configuration again, as otherwise the check after the reset would pass on the one
  // already cleared.
  Model().SupremeSpinTutorialUpdated({});
  Composition::Reset(_stage.Container());
  EXPECT_FALSE(tutorial.TryGetSupremeSpinTutorialConfiguration());
  EXPECT_TRUE(tutorial.HasNoActiveJourney()) << "another account may have none";
}

}  // namespace
}  // namespace qs::daily_spin
