/*
 * Runs the rewards tab with its real presenter against fakes for the features around it. A test
 * sets the balance with SetPoints, calls Open and then Arrive, and reads the rows, the price and
 * the loading panel from the view. What the tab asks of its neighbours lands as short strings in
 * one shared log, which TakeCalls empties. Many requests stay pending until the test answers them
 * through the stored promise or completion source, so it can check the state in between and choose
 * the order of the answers.
 */
#pragma once

#include <gmock/gmock.h>

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "base/completion_source.h"
#include "base/enum_name.h"
#include "base/promise_utils.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/app/topbar_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/missions/testing/fake_missions_hub.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/testing/idle_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/testing/fake_season_assets.h"
#include "client/features/seasons/tournaments/testing/fake_leaderboard_model.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/zarnel/testing/fake_extra_tiers_frenzy_model.h"
#include "client/features/zarnel/testing/fake_extra_tiers_v2_model.h"
#include "client/features/zarnel/tiers/ui/rewards_presenter.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

// The season's track. The first milestone grants coins with the id 100, and so on.
struct Track final : Object, rewards::FakeTierRewardsModel {
  Track() {
    const auto tiers = std::make_shared<rewards::RewardTierList>();
    // Gives a tier with index 0, id 10 and milestones 100, 200, 300, and one with index 1, id 11
    // and milestones 400, 500.
    for (const std::vector<int>& points : {std::vector{100, 200, 300}, {400, 500}}) {
      const auto tier = std::make_shared<rewards::RewardTier>();
      tier->TierIndex = static_cast<int>(tiers->size());
      // The id differs from the index, so code that mixes up the two shows up in a test.
      tier->Id = 10 + tier->TierIndex;
      // The second tier starts at 300, the points of the first tier's last milestone.
      tier->From = tier->TierIndex * 300;
      for (const int each : points) {
        const auto reward = std::make_shared<rewards::Reward>(rewards::samples::Coins(1, each));
        tier->Milestones.push_back(
            std::make_shared<rewards::RewardMilestone>(rewards::RewardMilestone{each, {reward}}));
      }
      tiers->push_back(tier);
    }
    // The track does not follow the wallet: this stays the first tier until a test sets another,
    // whatever SetPoints does.
    ServerTier.Set(tiers->front());
    LastTier.Set(tiers->back());
    // Published last, when both tiers are complete.
    Ladder.Set(tiers);
  }

  bool IsTierFiveUnlocked() const override { return false; }
  bool HasAdditionalTiers() const override { return false; }
  std::shared_ptr<rewards::RewardTier> GetTierByAmount(std::int64_t points) const override {
    // A threshold still belongs to the tier that it ends: 300 gives the first tier and 301 the
    // second. Amounts beyond 500 give the second too.
    return Ladder.Value()->at(points <= 300 ? 0 : 1);
  }
  // Finds exact thresholds only: 400 gives a milestone, 450 gives null.
  std::shared_ptr<rewards::RewardMilestone> GetMilestoneByAmount(std::int64_t points) const override {
    for (const auto& each : GetTierByAmount(points)->Milestones) {
      if (each->RequiredQSPoints == points) return each;
    }
    return nullptr;
  }
};

struct SeasonArt final : Object, seasons::FakeSeasonAssets {};

// The features around the tab. Each request waits until the test answers it.
struct TabNeighbours final : Object,
                             app::ITopbarModel,
                             jackpots::ITopTierJackpotModel,
                             rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand,
                             rewards::IShowRewardPackRevealCommand,
                             rewards::IdleCollectionHelper,
                             seasons::IOpenSeasonsViewCommand,
                             shop::IdleOpenShopCommands,
                             views::IInteractionManager,
                             wallet::IDiamondTradeAnalyticsModel,
                             wallet::ITradeDiamondCommand,
                             IZarnelRewardsTradeModel {
  using Interfaces =
      TypeList<ITopbarModel, ITopTierJackpotModel, IRefreshUncollectedRewardsAndOrbBalanceCommand,
               IShowRewardPackRevealCommand, IUncollectedRewardsCollectionHelper, IOpenSeasonsViewCommand,
               IOpenShopCommands, IDiamondTradeAnalyticsModel, ITradeDiamondCommand, IZarnelRewardsTradeModel>;
  using List = std::vector<std::shared_ptr<rewards::IUncollectedReward>>;

  // What blocks the player.
  collections::IBindableProperty<bool>& IsEnabled() override { return _isEnabled; }
  // Blocking operations and loading processes share one counter, so it is back at 0 only when each
  // start has had its end. Input blocking does not count.
  void StartBlockingOperation() override { ++Blocks; }
  void EndBlockingOperation() override { --Blocks; }
  void BeginLoadingProcess(bool) override { ++Blocks; }
  void EndLoadingProcess() override { --Blocks; }
  void BeginInputBlocking() override {}
  void EndInputBlocking() override {}

  // Rewards.
  std::shared_ptr<IPromise<>> Execute() override {
    Calls.push_back("refresh rewards");
    // Still pending when returned. A second request replaces the stored promise, so a test that
    // wants to answer the first one afterwards has to keep its own copy.
    return Refresh = Make<Promise<>>();
  }
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload>, rewards::RewardPackRevealOptions options) override {
    EXPECT_FALSE(options.OpenOnPopupsUpper);
    Calls.push_back("reveal");
    return true;
  }
  rewards::UncollectedRewardSeq UncollectedRewards() const override { return Waiting; }
  // Copied into a vector, so that the test can look at the filter after the call.
  void SetFilteringBySourceType(Seq<rewards::RewardSourceType> sources) override { Sources = sources.ToVector(); }
  using IdleCollectionHelper::Collect;
  Outcome Collect(rewards::UncollectedRewardSeq rewards, Positions, bool, bool skipsPacks) override {
    EXPECT_FALSE(skipsPacks);
    // Rewards with the ids 100 and 200 are logged as "collect 100 200", in the order in which they
    // were passed. An empty sequence leaves just "collect".
    std::string call = "collect";
    for (const auto& each : rewards) call += ' ' + std::to_string(each->Item->Id);
    Calls.push_back(call);
    return Collection = Make<Promise<rewards::UncollectedRewardsCollectionResult>>();
  }

  // The trade.
  bool CanUnlockMilestoneWithDiamonds() const override { return IsTradeOn; }
  bool HasEnoughDiamondsToUnlock() const override { return true; }
  std::int64_t TradeCost() const override { return Cost; }
  Task<std::int64_t> RefreshZarnelRewardCost() override {
    Calls.push_back("price");
    // Each request gets a source of its own, so an earlier one can still be answered after a newer
    // one has come in.
    return Prices.emplace_back().GetTask();
  }
  Task<> UnlockZarnelMilestone() override {
    Calls.push_back("unlock");
    return Unlocks.emplace_back().GetTask();
  }
  // Answers the latest price request, so there must have been one: back() on an empty deque is
  // undefined. The cost is stored before the result is set, so that code woken by the result
  // already reads the new TradeCost.
  void AnswerPrice(std::int64_t cost) {
    Cost = cost;
    Prices.back().TrySetResult(cost);
  }
  // Fails the latest request with a timeout, under the same precondition as AnswerPrice. The cost
  // drops to 0 first, so no earlier price remains when the failure arrives.
  void RefusePrice() {
    Cost = 0;
    Prices.back().TrySetException(std::make_exception_ptr(TimeoutException()));
  }
  std::shared_ptr<IPromise<wallet::DiamondTradeStatus>> Execute(std::int64_t cost, bool) override {
    // A price of 25 is logged as "ask 25", which lets a test check that the player is asked about
    // the price on show. Answer then stands for the player's decision.
    Calls.push_back("ask " + std::to_string(cost));
    return Answer = Make<Promise<wallet::DiamondTradeStatus>>();
  }
  Task<wallet::DiamondTradeStatus> ExecuteAsync(std::int64_t, CancellationToken,
                                                std::shared_ptr<const views::ViewDefinition>) override {
    // Throwing makes an unexpected use of this overload visible, where a pending task would only
    // stall the test.
    throw Exception("The tab does not ask this way");
  }

  // Other screens.
  void Execute(app::UIState state, bool, app::UIState, std::string) override {
    Calls.push_back("open " + EnumName(state));
  }
  void OpenInTab(shop::ShopTab tab) override { Calls.push_back("shop " + EnumName(tab)); }
  void LogGetMoreClicked(const std::string& location) override { Calls.push_back("get more " + location); }
  void LogGetMoreClickedFromUrv(const std::string&) override {}

  // What the tab does not use.
  collections::IBindableProperty<std::shared_ptr<const jackpots::JackpotWin>>& LastJackpotWinData() override {
    return _win;
  }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator() const override { return nullptr; }
  std::shared_ptr<jackpots::IJackpotTier> GetTopTierJackpotDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return nullptr;
  }
  std::shared_ptr<jackpots::IJackpotGame> GetTopTierJackpotGameDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>&) const override {
    return nullptr;
  }
  bool IsTopTierJackpotWin(const std::shared_ptr<jackpots::IJackpotTier>&) const override { return false; }
  bool IsTopTierConfigured() const override { return false; }
  Task<> Collect(std::shared_ptr<const jackpots::JackpotWin>) override { return Task<>::FromResult(); }

  // RewardsList writes here as well, and the missions fake is built with the same vector. The log
  // therefore shows the order of calls across these fakes, not just within one.
  std::vector<std::string> Calls;
  int Blocks = 0;
  // What UncollectedRewards reports to the tab. The test fills it; a collection does not remove
  // anything from it.
  List Waiting;
  std::vector<rewards::RewardSourceType> Sources;
  std::shared_ptr<Promise<>> Refresh;
  std::shared_ptr<Promise<rewards::UncollectedRewardsCollectionResult>> Collection;
  bool IsTradeOn = false;
  std::int64_t Cost = 0;
  // A deque keeps its elements in place when it grows at the end, so references to earlier sources
  // stay valid.
  std::deque<CompletionSource<std::int64_t>> Prices;
  std::deque<CompletionSource<>> Unlocks;
  std::shared_ptr<Promise<wallet::DiamondTradeStatus>> Answer;

 private:
  collections::MutableBindableProperty<bool> _isEnabled;
  collections::MutableBindableProperty<std::shared_ptr<const jackpots::JackpotWin>> _win;
};

// The list of rewards, as the backend sends it.
struct RewardsList final : Object, rewards::IUncollectedRewardsModel {
  // Holds a reference to a log that it does not own, so the owner of the vector has to outlive the
  // calls made here.
  explicit RewardsList(std::vector<std::string>& calls) : Calls(calls) {}

  // Does not change after a fetch: a test that wants the rewards to count as received sets
  // IsReceived itself.
  bool AnyUncollectedRewardsReceived() const override { return IsReceived; }
  int MaxRewardPacksPerCollect() const override { return 0; }
  // Stays empty. The rewards that a test puts up for collection are in TabNeighbours::Waiting.
  const TabNeighbours::List& UncollectedRewards() const override { return _none; }
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override {
    Calls.push_back("get rewards");
    // Settled at once, unlike the requests in TabNeighbours, so the outcome has to be chosen
    // through CanFetch before the tab asks.
    return CanFetch ? FulfilledPromise() : FailedPromise("no connection");
  }
  std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<rewards::IUncollectedReward>) override { return nullptr; }
  std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t>) override { return nullptr; }

  std::vector<std::string>& Calls;
  bool CanFetch = true;
  bool IsReceived = false;

 private:
  const TabNeighbours::List _none;
};

// The tab with its presenter, on a plain stage.
class RewardsScreenFixture : public testing::Test {
 protected:
  RewardsScreenFixture() {
    // The facade is reached through a global instance, so the texts set by an earlier test would
    // otherwise still be there.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    Container& container = _stage.Container();
    container.Instance(_neighbours).AsAllInterfaces();
    // The Interfaces list above leaves out IInteractionManager, so it needs this registration of
    // its own, made as an override. With it, the tab's blocking calls reach the Blocks counter.
    container.Instance(_neighbours).As<views::IInteractionManager>().Override();
    container.Instance(_list).As<rewards::IUncollectedRewardsModel>();
    container.Instance(_track).As<rewards::ITierRewardsModel>();
    container.Instance(_hub).AsAllInterfaces();
    container.Instance(_leaderboard).As<seasons::ILeaderboardModel>();
    container.Instance(_assets).As<seasons::ISeasonAssetsDownloadManager>();
    container.Instance(_wallets).As<wallet::IWalletsModel>();
    container.Instance(_clock).As<app::ITimeManager>();
    container.Instance(_frenzy).AsAllInterfaces();
    container.Instance(_extraTiers).As<IExtraTiersV2Model>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Bind<ZarnelTiersAnalyticsModel>();
    // This only ties the presenter type to the view. The presenter itself is created in Open, so a
    // test can still prepare the fakes before that.
    _stage.Presenters().Bind<RewardsView, RewardsPresenter>();
  }

  RewardsView& Open() {
    _view = &_stage.Open<RewardsView>();
    auto& templates = _view->RewardsContainer->TierTemplates->Tiers;
    // The templates have to be in place before the presenter is created below, since the ladder is
    // built from them.
    templates.Clear();
    // The bound is inclusive, so each index up to TierFiveIndex has a template. GetTemplateForTier
    // has no default to fall back on for an index outside the list.
    for (int i = 0; i <= TierConstants::TierFiveIndex; ++i) {
      templates.Add().Set(GrowTemplate(*ComponentType::Find("RewardsTierContainerView"), "Tier"));
    }
    // A request to close is only logged. The view stays open until the test calls Close.
    _view->CloseRequested += [this] { _neighbours->Calls.push_back("close"); };
    _stage.Presenters().CreatePresenter(*_view);
    return *_view;
  }
  // The presenter goes while its view still exists, because DestroyPresenter takes the view; the
  // object is destroyed after that. The neighbours live on in the fixture, so a test can answer a
  // pending request after the tab has gone. The view must not be used again before another Open.
  void Close() {
    _view->Dispose();
    _stage.Presenters().DestroyPresenter(*_view);
    Destroy(_view->Owner());
    _stage.Step();
  }

  // The player comes to the tab, or returns to it.
  void Arrive() {
    // Each call makes a new object, so a return to the tab sets a different pointer even though
    // the content is equal.
    _stage.States().Properties.Set(
        std::make_shared<app::StateProperties>(app::StateProperties{.Layer = app::UILayer::Screen}));
  }
  void SetPoints(std::int64_t points) { _wallets->SetServerBalance(wallet::CurrencyType::Zarnel, points); }
  // Moves the log out and leaves it empty, so the next check sees only later calls. The vector
  // itself stays where it is, which keeps the references of the other fakes valid.
  std::vector<std::string> TakeCalls() { return std::exchange(_neighbours->Calls, {}); }
  bool IsLoading() const { return _view->LoadingPanel->IsActive(); }

  // The rows in the order of their milestones, which lack the last one of each tier.
  std::vector<GameObject*> Rows() const {
    std::vector<GameObject*> rows;
    for (const auto* each : _view->RewardsContainer->Owner().GetAllInChildren<RewardItemView>(Search::All)) {
      // The header of a tier is a RewardItemView too; the collect button tells the rows from the
      // headers.
      if (each->Owner().FindChild("_collectButton")) rows.push_back(&each->Owner());
    }
    return rows;
  }
  // Counts across the tiers: the track has rows for 100, 200 and 400, so row 2 is the milestone at
  // 400. An index beyond the last row throws.
  Button& CollectButton(std::size_t row) const { return *Rows().at(row)->FindChild("_collectButton")->Get<Button>(); }
  // The price on the row of the next locked milestone; empty if it is not for sale.
  std::string ShownPrice() const {
    // Returns the first active price, so it relies on the ladder showing the trade on one row at a
    // time.
    for (const auto* each : Rows()) {
      const auto& trade = *each->FindChild("_diamondTradeButtonsItemView");
      if (trade.IsActive()) return trade.Get<wallet::DiamondTradeButtonsItemView>()->UnlockCost->GetText();
    }
    return "";
  }

  views::ViewStage _stage;
  Handle<RewardsView> _view;
  // Declared before the list and the missions hub, whose initializers take its log: members are
  // initialized in the order of their declaration.
  const std::shared_ptr<TabNeighbours> _neighbours = Make<TabNeighbours>();
  const std::shared_ptr<RewardsList> _list = Make<RewardsList>(_neighbours->Calls);
  const std::shared_ptr<Track> _track = Make<Track>();
  const std::shared_ptr<missions::FakeMissionsHub> _hub = Make<missions::FakeMissionsHub>(_neighbours->Calls);
  const std::shared_ptr<seasons::FakeLeaderboardModel> _leaderboard = Make<seasons::FakeLeaderboardModel>();
  const std::shared_ptr<SeasonArt> _assets = Make<SeasonArt>();
  const std::shared_ptr<wallet::FakeWalletsModel> _wallets = Make<wallet::FakeWalletsModel>();
  const std::shared_ptr<app::FakeClocks> _clock = Make<app::FakeClocks>();
  const std::shared_ptr<FakeExtraTiersFrenzyModel> _frenzy = Make<FakeExtraTiersFrenzyModel>();
  const std::shared_ptr<FakeExtraTiersV2Model> _extraTiers = Make<FakeExtraTiersV2Model>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

}  // namespace qs::zarnel
