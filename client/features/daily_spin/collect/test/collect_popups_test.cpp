/*
 * Drives both collect popups on a test stage, from opening to closing. Won makes the reward that a
 * popup gets as its payload, so it has to run before Open. The reward's callback counts into
 * _steps, which shows whether and how often the wheel's popup was told to go on. For the orb
 * popup, OrbNeighbours stands in for collecting and revealing: it holds a pending promise and the
 * reveal's callback until the test settles them.
 */
#include "base/promise_utils.h"
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_collect_view.h"
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_orb_collect_view.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/daily_spin/respin/testing/respin_fixture.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_return_bonus_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/testing/idle_collection_helper.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::daily_spin {
namespace {

using rewards::RewardPacksPayload;
using rewards::UncollectedRewardsCollectionResult;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using wallet::CurrencyType;

// Collects and reveals rewards for the popup. The test decides when, and whether there is anything to reveal.
struct OrbNeighbours final : Object, rewards::IShowRewardPackRevealCommand, rewards::IdleCollectionHelper {
  using Interfaces = TypeList<IShowRewardPackRevealCommand, IUncollectedRewardsCollectionHelper>;
  using IdleCollectionHelper::Collect;

  // Keeps the callback instead of running it, so the test can end the reveal at a moment of its
  // choice. On false the callback is not kept, and the presenter has to run its own.
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload> payload,
               rewards::RewardPackRevealOptions options) override {
    EXPECT_TRUE(options.OpenOnPopupsUpper && options.ShouldHideCollectablesButton);
    if (!HasSomethingToReveal) return false;
    OnRevealed = std::move(options.OnRewardPackRevealCompleted);
    return true;
  }
  // Every call hands out a new pending promise, and Collection refers to the latest one. The
  // counter adds up over calls, so a double collection shows as a doubled number.
  Outcome Collect(rewards::UncollectedRewardSeq rewards, Positions, bool, bool skipRewardPackCollection) override {
    EXPECT_FALSE(skipRewardPackCollection);
    Collected += rewards.ToVector().size();
    return Collection = Make<Promise<UncollectedRewardsCollectionResult>>();
  }

  bool HasSomethingToReveal = true;
  std::size_t Collected = 0;
  // Null until Collect has run, so a test must press the button before it answers.
  std::shared_ptr<Promise<UncollectedRewardsCollectionResult>> Collection;
  Action OnRevealed;
};

class CollectPopupsTest : public RespinFixture {
 protected:
  CollectPopupsTest() {
    _stage.Container().Instance(_orbs).AsAllInterfaces();
    _stage.Container().Instance(_returnBonus).As<IDailySupremeSpinReturnBonusModel>();
    app::BindSlot(_stage.Container(), "DailySpinCollectInstaller");
    // The coins need a target to fly to. The whole canvas takes the place of the counter.
    Get<effects::ICollectionAnimationModel>().RegisterTarget(effects::CollectionItemType::Coins,
                                                             _stage.Canvas().Rect());
  }

  // The callback captures the fixture and counts the times that the reward lets the visit go on.
  std::shared_ptr<DailySupremeSpinCollectedReward> Won(std::int64_t coins) {
    _reward = std::make_shared<DailySupremeSpinCollectedReward>(coins, 0, Action([this] { ++_steps; }));
    return _reward;
  }
  // Passes on whatever _reward holds now. The back press comes first, so each test that goes on
  // with the view also relies on the popup ignoring it.
  template <class View>
  View& Open(const views::CataloguedView& definition) {
    auto& view = _stage.OpenView<View>(definition, {.Payload = views::Payload(_reward)});
    _stage.PressBack();  // does nothing
    _stage.Wait(1);
    return view;
  }
  DailySupremeSpinCollectView& OpenCoins() {
    return Open<DailySupremeSpinCollectView>(ViewDefinitions::DailySupremeSpinCollectPopup);
  }
  // The return bonus has paid these packs.
  DailySupremeSpinOrbCollectView& OpenOrbs(const std::vector<std::string>& assetIds) {
    Won(100);
    // The fake model lives as long as the fixture, so without this the packs of an earlier loop
    // pass would be collected again.
    _returnBonus->Uncollected.clear();
    for (const std::string& each : assetIds) {
      _reward->ReturnBonusRewards.push_back(rewards::samples::Pack(each));
      // The same pack goes into both lists: the popup shows the reward's list, and the presenter
      // collects the model's.
      _returnBonus->Uncollected.push_back(rewards::samples::Uncollected(_reward->ReturnBonusRewards.back()));
    }
    return Open<DailySupremeSpinOrbCollectView>(ViewDefinitions::DailySupremeSpinOrbCollectPopup);
  }
  bool IsOpen(const views::CataloguedView& definition) { return _stage.Views().IsViewOpen(*definition); }

  struct ReturnBonus final : Object, FakeDailySupremeSpinReturnBonusModel {};

  const std::shared_ptr<OrbNeighbours> _orbs = Make<OrbNeighbours>();
  const std::shared_ptr<ReturnBonus> _returnBonus = Make<ReturnBonus>();
  std::shared_ptr<DailySupremeSpinCollectedReward> _reward;
  int _steps = 0;
};

TEST_F(CollectPopupsTest, FliesTheCoinsBeforeTheVisitGoesOn) {
  Won(25000);
  auto& view = OpenCoins();
  EXPECT_EQ(_stage.TextOf(view.Amount), "25,000");
  EXPECT_FALSE(view.SupremeSpinRewards->IsActive());
  SetBalances(1000, 300);
  view.CollectButton->Click();
  // The first click has switched the button off, so Calls below holds one claim and not two.
  view.CollectButton->Click();
  EXPECT_FALSE(view.CollectButton->Interactable);
  EXPECT_THAT(_respin->Calls, ElementsAre("RewardCollectionClaimed"));
  EXPECT_EQ(_steps, 0);
  LandCoins();
  EXPECT_EQ(_steps, 1);
  EXPECT_EQ(_reward->State(), CollectedState::DailySpin);
  // Only a supreme spin is logged on collecting, and this one was a daily spin.
  EXPECT_THAT(_analytics->Events, IsEmpty());

  // The alarm starts when the coins land and runs for 750 ms. After 0.7 s the popup is still
  // there, and after 1.7 s in all it is gone.
  _stage.Wait(0.7f);
  EXPECT_TRUE(IsOpen(ViewDefinitions::DailySupremeSpinCollectPopup));
  _stage.Wait(1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DailySupremeSpinCollectPopup));
}

TEST_F(CollectPopupsTest, ShowsWhatTheSupremeWheelMadeOfTheCoins) {
  // A respin is on offer, so its hidden button further down is due to the supreme spin and not to
  // a missing offer.
  OfferRespin(1, 200);
  // The presenter reads the reward while the popup opens, so the flag and the multiplier are set
  // before that. The total is 25,000 * 5 = 125,000.
  Won(25000)->IsSupremeSpin = true;
  _reward->Multiplier = 5;
  auto& view = OpenCoins();
  EXPECT_FALSE(view.DailySpinRewards->IsActive());
  EXPECT_EQ(_stage.TextOf(view.SupremeAmount), "25,000");
  EXPECT_EQ(_stage.TextOf(view.MultiplierAmount), "5");
  EXPECT_EQ(_stage.TextOf(view.TotalAmount), "125,000");
  EXPECT_FALSE(view.Respin->RespinElements[0]->IsActive()) << "a respin is for the daily wheel only";
  view.CollectButton->Click();
  EXPECT_THAT(_analytics->Events, ElementsAre("SupremeSpinFinished"));
}

TEST_F(CollectPopupsTest, CollectsTheCoinsOnceARespinWasBought) {
  OfferRespin(1, 200);
  Won(100);
  auto& view = OpenCoins();
  view.Respin->TradeButtons->UnlockButton->Click();
  Confirm();
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  EXPECT_FALSE(view.CollectButton->Interactable) << "the popup would close before the respin is there";
  // A failed purchase leaves the coins uncollected, so the player gets the collect button back.
  _backend->Fail();
  EXPECT_FALSE(view.LoadingPanel->IsActive());
  EXPECT_TRUE(view.CollectButton->Interactable);

  view.Respin->TradeButtons->UnlockButton->Click();
  Confirm();
  AnswerStatus();  // the first request may have changed the price
  AnswerCollect();
  AnswerStatus();
  EXPECT_FALSE(view.LoadingPanel->IsActive());
  // Loading is over, but the bought respin has already started the collection, so the button stays
  // off.
  EXPECT_FALSE(view.CollectButton->Interactable);
  LandCoins();
  // The coins were collected without a tap on the button, so there is no RewardCollectionClaimed
  // here. The respin is told to wait because the view sets NeedsToWaitForCollection.
  EXPECT_THAT(_respin->Calls, ElementsAre("RespinUnblocked, to wait"));
  EXPECT_EQ(_steps, 1);
}

TEST_F(CollectPopupsTest, ReportsNothingWhenItIsClosedEarly) {
  Won(100);
  auto& view = OpenCoins();
  view.CollectButton->Click();
  _stage.Views().CloseView(view);
  _stage.Wait(1);
  // The coins land after the popup has gone, and the reward must not hear of it.
  LandCoins();
  EXPECT_EQ(_steps, 0);
}

// Two gold packs are one kind and share a slot as 2X. Of three kinds the first two get a slot
// each, and the third is left out.
TEST_F(CollectPopupsTest, ShowsTwoKindsOfOrbsAtMost) {
  const struct {
    std::vector<std::string> Packs;
    std::vector<std::string> Quantities;
  } cases[] = {
      {{}, {}},
      {{"reward_pack_gold", "reward_pack_gold"}, {"2X"}},
      {{"reward_pack_gold", "reward_pack_silver", "reward_pack_bronze"}, {"1X", "1X"}},
  };
  for (const auto& [packs, quantities] : cases) {
    auto& view = OpenOrbs(packs);
    std::vector<std::string> shown;
    for (const auto& each : view.Rewards) {
      // Configure writes no text into an unused slot, so only active ones are read.
      if (each->Owner().IsActive()) shown.push_back(_stage.TextOf(each->Quantity));
    }
    EXPECT_EQ(shown, quantities);
    _stage.Views().CloseView(view);
    _stage.Wait(1);
  }
}

TEST_F(CollectPopupsTest, GoesOnOnceTheOrbsAreOpened) {
  auto& view = OpenOrbs({"reward_pack_gold", "reward_pack_silver"});
  view.CollectButton->Click();
  view.CollectButton->Click();
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  // Two packs from one collection. If the second click had counted, this would be 4.
  EXPECT_EQ(_orbs->Collected, 2u);

  // Switched off by hand, so that the check after the answer proves that the presenter
  // synchronises the balance.
  Get<wallet::IUncollectedOrbWalletModel>().SetCanSynchronizeDisplayBalance(false);
  _orbs->Collection->Dispatch({std::make_shared<RewardPacksPayload>(_returnBonus->Uncollected)});
  EXPECT_TRUE(Get<wallet::IUncollectedOrbWalletModel>().CanSynchronizeDisplayBalance());
  _stage.Wait(2);
  EXPECT_TRUE(IsOpen(ViewDefinitions::DailySupremeSpinOrbCollectPopup)) << "the screen may have to turn for the reveal";
  EXPECT_EQ(_steps, 0);
  // Stands for the reveal, which takes the popup's place.
  _stage.Views().OpenView(ViewDefinitions::RewardPacksRevealWaitForCollectionAnimation);
  _stage.Wait(2);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DailySupremeSpinOrbCollectPopup));
  EXPECT_EQ(_steps, 0);
  // The popup is closed by now. The callback still works because it holds the reward and not the
  // presenter.
  _orbs->OnRevealed();
  EXPECT_EQ(_reward->State(), CollectedState::ReturnBonus);
  EXPECT_EQ(_steps, 1);
}

// Covers an empty answer, a failed request, and packs with nothing to reveal. Each must let the
// visit go on exactly once and close the popup.
TEST_F(CollectPopupsTest, GoesOnAndClosesWithoutOrbsToOpen) {
  const struct {
    // Called after the click, so that Collection is the promise of the current case.
    std::function<void()> Answer;
    CollectedState State;
    std::vector<std::string> Reports;
  } cases[] = {
      {[this] { _orbs->Collection->Dispatch({}); },
       CollectedState::FailedToCollect,
       {"After collecting did not receive an orb"}},
      {[this] { _orbs->Collection->ReportFail(std::make_exception_ptr(Exception("offline"))); },
       CollectedState::FailedToCollect,
       {"ERROR_ORB_TRADE"}},
      {[this] {
         // Nothing sets this back to true, so a case that needs a reveal has to come before this
         // one.
         _orbs->HasSomethingToReveal = false;
         _orbs->Collection->Dispatch({std::make_shared<RewardPacksPayload>(_returnBonus->Uncollected)});
       },
       CollectedState::ReturnBonus,
       {}},
  };
  for (const auto& [answer, state, expected] : cases) {
    _steps = 0;
    OpenOrbs({"reward_pack_gold"}).CollectButton->Click();
    answer();
    EXPECT_EQ(_reward->State(), state);
    EXPECT_EQ(_steps, 1);
    std::vector<std::string> reports;
    // The exchange empties the list, so each case sees only its own reports.
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) reports.push_back(each.Reported.Description);
    EXPECT_EQ(reports, expected);
    _stage.Wait(1);
    EXPECT_FALSE(IsOpen(ViewDefinitions::DailySupremeSpinOrbCollectPopup));
  }
}

}  // namespace
}  // namespace qs::daily_spin
