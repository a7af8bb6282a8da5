/*
 * Provides the common ground for the popup tests: a stage with the real views, rewards model and
 * wallets, around which fakes stand in for the backend and the neighbouring features. The
 * constructor binds the fakes, then the real slots, and initializes the container, so tests start
 * with everything resolvable. A test drives the popups through _stage, answers requests through
 * _api, and reads from _neighbours->Calls what the popups asked for. Promises stay open until the
 * test settles them, which lets it look at the states in between.
 */
#pragma once

#include <string>
#include <vector>

#include "api/init/records.h"
#include "base/enum_name.h"
#include "base/promise_utils.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/uncollected_rewards_view_model.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/trade/uncollected_orbs_diamond_trade_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::rewards {

// The features that the popups send the player to. Records what was asked of them.
struct PopupNeighbours final : Object,
                               IShowRewardPackRevealCommand,
                               analytics::IInteractionAnalyticsModel,
                               app::IServerTimeProvider,
                               charms::IUncollectedRewardsViewModelFactory,
                               marketing::IRewardedAdsService,
                               marketing::IShowAdsWithRewardsCommand,
                               seasons::IOpenSeasonsViewCommand,
                               shop::IdleOpenShopCommands,
                               wallet::IDiamondTradeAnalyticsModel,
                               wallet::ITradeDiamondCommand,
                               wallet::IUncollectedOrbsDiamondTradeModel {
  using Interfaces = TypeList<IShowRewardPackRevealCommand, IInteractionAnalyticsModel, IServerTimeProvider,
                              IUncollectedRewardsViewModelFactory, IRewardedAdsService, IShowAdsWithRewardsCommand,
                              IOpenSeasonsViewCommand, IOpenShopCommands>;

  // Keeps the payload for the test to inspect. The result is whatever HasContent says, so a test
  // can play the case where there is nothing to reveal.
  bool Execute(std::shared_ptr<const RewardPacksPayload> payload, RewardPackRevealOptions options) override {
    Calls.push_back(options.MaxRewardPacksFlow ? "reveal many" : "reveal");
    Revealed = std::move(payload);
    return HasContent;
  }
  void StartRecording(const std::string& name, std::source_location) override { Calls.push_back("record " + name); }
  void StopRecording() override { Calls.push_back("stop recording"); }
  // The server time is the local Clock, so moving the test's time also moves times that depend on
  // the server.
  utils::ITime& Time() const override { return *Clock; }
  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
  std::shared_ptr<IPromise<>> Refresh() override { return FulfilledPromise(); }
  bool CanShowRewardedAd() const override { return HasAds; }
  bool IsPlacementCapped(const std::string&) const override { return false; }
  Seq<std::shared_ptr<api::ads::IPlacement>> Placements() const override { return AdPlacements; }
  std::shared_ptr<IPromise<marketing::WatchAdResponse>> Execute(const std::string& placement) override {
    Calls.push_back("ad " + placement);
    return FulfilledPromise(marketing::WatchAdResponse::Complete);
  }
  void Execute(app::UIState state, bool closePopups, app::UIState from, std::string location) override {
    // The location follows the origin without a separator, so expected strings must be written
    // that way.
    Calls.push_back(EnumName(state) + " from " + EnumName(from) + location + (closePopups ? ", closing popups" : ""));
  }
  void OpenInTabWithHistory(shop::ShopTab tab, bool closePopups) override {
    Calls.push_back("shop " + EnumName(tab) + (closePopups ? ", closing popups" : ""));
  }
  void LogGetMoreClicked(const std::string&) override {}
  void LogGetMoreClickedFromUrv(const std::string& location) override { Calls.push_back("get more " + location); }
  std::shared_ptr<IPromise<wallet::DiamondTradeStatus>> Execute(std::int64_t cost, bool shouldShowFooter) override {
    Calls.push_back("ask " + std::to_string(cost) + (shouldShowFooter ? " with footer" : ""));
    // Stores the open promise and returns it in one go; the test settles it through Answer.
    // Another call replaces Answer, so an earlier promise has to be settled before that.
    return Answer = Make<Promise<wallet::DiamondTradeStatus>>();
  }
  Task<wallet::DiamondTradeStatus> ExecuteAsync(std::int64_t, CancellationToken,
                                                std::shared_ptr<const views::ViewDefinition>) override {
    // Not a coroutine, so the exception is thrown at the call itself and not when the task is
    // awaited.
    throw Exception("The popup does not ask this way");
  }
  Offers GetTradingCostsForOrbs() const override { return OrbOffers; }
  std::shared_ptr<IPromise<>> Trade(int actionId) override {
    Calls.push_back("trade " + std::to_string(actionId));
    // Held open like Answer, so a test can look at the popup while a trade is under way.
    return Traded = Make<Promise<>>();
  }

  std::vector<std::string> Calls;
  const std::shared_ptr<utils::Time> Clock = Make<utils::Time>();
  std::shared_ptr<const RewardPacksPayload> Revealed;
  // These switches are read at each call, so a test can change them between two openings of a
  // popup.
  bool HasContent = true;  // of the orbs to reveal
  bool HasAds = true;
  std::vector<std::shared_ptr<api::ads::IPlacement>> AdPlacements;
  std::shared_ptr<Promise<wallet::DiamondTradeStatus>> Answer;
  std::shared_ptr<Promise<>> Traded;
  Offers OrbOffers;
};

struct Track final : Object, FakeTierRewardsModel {};

// The popups on their layers, with the real rewards model and wallets. The test plays the backend.
class PopupsFixture : public testing::Test {
 protected:
  using Source = RewardSourceType;

  enum class Trade { Fake, Real };

  // With Trade::Real, the test binds the diamond trade itself.
  explicit PopupsFixture(Trade trade = Trade::Fake) {
    // The facade is a single instance shared by the tests of a process, so each fixture puts its
    // own texts in place.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    Container& container = _stage.Container();
    _stage.States().Properties.Set(
        std::make_shared<app::StateProperties>(app::StateProperties{.IsTopbarEnabled = true}));
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(_owners).AsAllInterfaces();
    auto neighbours = container.Instance(_neighbours);
    neighbours.AsAllInterfaces();
    // The Interfaces list of PopupNeighbours leaves out these three. They are bound only here, so
    // that with Trade::Real they are free for the real trade.
    if (trade == Trade::Fake) {
      neighbours.As<wallet::IDiamondTradeAnalyticsModel, wallet::ITradeDiamondCommand,
                    wallet::IUncollectedOrbsDiamondTradeModel>();
    }
    container.Instance(_track).As<ITierRewardsModel>();
    for (const char* each :
         {"DeviceOrientationManager", "TimeManager", "TopbarModel", "WalletInstaller", "UncollectedRewardsModel",
          "CollectionAnimationModel", "RefreshUncollectedRewardsAndOrbBalanceCommand",
          "UncollectedRewardsCollectionHelper", "CollectUncollectedRewardsCommand", "OpenViewBasedOnOrientationCommand",
          "WaitForDisplayAdsRewardsCommand", "RewardsInstaller"}) {
      // Binds the real parts by the name of their slot. A popup that comes to need another one
      // needs its slot in this list.
      app::BindSlot(container, each);
    }
    // Runs before the body of a derived fixture's constructor, so whatever that binds is added to
    // a container already initialized.
    Composition::Initialize(container);
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  // The catalogue entry is dereferenced to get the definition that the view manager compares with.
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }

  // The default source is not Ads, so entries for the ad popups must name theirs.
  static std::shared_ptr<IUncollectedReward> Entry(std::int64_t id, std::shared_ptr<IReward> item,
                                                   Source source = Source::Starscapes) {
    return std::make_shared<api::shared::UncollectedReward>(
        api::shared::UncollectedReward{.UncollectedRewardId = id, .Source = source, .Item = std::move(item)});
  }
  // The ids count from 1.
  static std::vector<std::shared_ptr<IUncollectedReward>> Entries(const std::vector<std::shared_ptr<IReward>>& items) {
    std::vector<std::shared_ptr<IUncollectedReward>> entries;
    // The id is taken from the size before the entry is added: three items get 1, 2 and 3. Tests
    // compare these ids with what a claim sends.
    for (const auto& each : items) entries.push_back(Entry(std::ssize(entries) + 1, each));
    return entries;
  }

  // Fails the latest collect request, so one must have been sent before this is called.
  void RefuseCollect() { _api->Collects.back().TrySetException(std::make_exception_ptr(Exception("no connection"))); }
  // Reads the displayed balance, which can lag behind the real one while rewards are still on
  // their way to the counter.
  std::int64_t CoinCounter() { return Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Coins); }

  // Declared first, so it is built before the fakes and destroyed after them. The fakes are ready
  // when the constructor's body binds them.
  views::ViewStage _stage;
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<HeldRewardsApi> _api = Make<HeldRewardsApi>();
  const std::shared_ptr<RewardOwners> _owners = Make<RewardOwners>();
  const std::shared_ptr<Track> _track = Make<Track>();
  const std::shared_ptr<PopupNeighbours> _neighbours = Make<PopupNeighbours>();
};

}  // namespace qs::rewards
