/*
 * Connects the tier ladder's view with the models behind it: tiers, uncollected rewards, balances,
 * jackpot, leaderboard and the diamond trade. Input comes in through plain void handlers, and the
 * two collect handlers spawn coroutines, so the caller does not wait for the backend. Because that
 * work is spread over several suspensions, its progress is kept in members (the flags, the locked
 * milestone's points and the set of reward ids), where handlers that run in between can see it.
 * The uncollected count goes back to the player through View().
 */
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/wallet/currency_type.h"
#include "client/features/zarnel/tiers/rewards_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// Forward declarations are enough here, because the class holds these types only by reference or
// names them inside a shared_ptr. A source file that calls their methods needs the full headers.
class ITimeManager;
class ITopbarModel;
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::jackpots {
class ITopTierJackpotModel;
}
namespace qs::missions {
class IMissionsHubAnalyticsModel;
class IMissionsHubModel;
}  // namespace qs::missions
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IShowRewardPackRevealCommand;
class ITierRewardsModel;
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::seasons {
class ILeaderboardModel;
class IOpenSeasonsViewCommand;
class ISeasonAssetsDownloadManager;
}  // namespace qs::seasons
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views
namespace qs::wallet {
class IDiamondTradeAnalyticsModel;
class ITradeDiamondCommand;
class IWalletsModel;
}  // namespace qs::wallet

namespace qs::zarnel {

class IExtraTiersFrenzyModel;
class IExtraTiersV2Model;
class ZarnelTiersAnalyticsModel;

// Keeps the tier ladder up to date, collects its rewards, and sells the next milestone for diamonds. A collection or a
// sale that has begun goes on when the player leaves.
class RewardsPresenter final : public views::BasePresenter<RewardsView> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnTransitionInFinished() override;
  void CloseView() override;

 private:
  using UncollectedRewards = std::vector<std::shared_ptr<rewards::IUncollectedReward>>;

  Task<> RefreshMilestoneUnlockTradeData();
  void InitAsRewardList();
  // The result is what RewardsView::SetupView takes. Its IsFrenzyActive picks the first footer and
  // its MultiplierValue becomes the footer's text.
  MilestoneRewardsViewModel MakeViewModel();
  MilestoneRewardsUpdateViewModel MakeUpdateViewModel();
  ZarnelRewardsTradeData GetTradeData();
  void RefreshTradeDataAndUpdateRewardTiers();
  Task<> RefreshTradeCost();
  void EndLoading();

  void OnStateUpdated(std::shared_ptr<const app::StateProperties> state);
  Task<> RefreshUncollectedRewards();
  // The view hands the count to its footer and drops it while there is none, so a count sent
  // before SetupView is lost.
  void UpdateUncollectedMilestones(int count) { View().OnUncollectedRewardsUpdated(count); }
  void OnServerBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);
  void OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t balance);

  // The milestone is moved into the coroutine's own parameter. It therefore stays alive after this
  // handler has returned, for as long as the collection runs.
  void OnCollectRewardClicked(std::shared_ptr<rewards::RewardMilestone> milestone, int tierId, Vector3 buttonPosition) {
    Spawn(CollectMilestone(std::move(milestone), tierId, buttonPosition));
  }
  Task<> CollectMilestone(std::shared_ptr<rewards::RewardMilestone> milestone, int tierId, Vector3 buttonPosition);
  // This returns without waiting for the collection, so another tap can arrive while the first one
  // is still running. The ids in _rewardsBeingCollected tell which rewards are already taken.
  void OnCollectAllRewardsClicked(Vector3 buttonPosition) { Spawn(CollectAll(buttonPosition)); }
  Task<> CollectAll(Vector3 buttonPosition);
  // The rewards that the backend is not collecting already.
  UncollectedRewards GetCollectableRewards() const;
  // Returns false if the rewards could not be collected.
  Task<bool> CollectRewards(std::function<UncollectedRewards()> find, Vector3 buttonPosition);
  // An ordinary call, so a reference to the list is enough. The coroutines around it take their
  // arguments by value, since a reference could dangle once they have been suspended.
  void DisableCollectionOnItems(const UncollectedRewards& rewards);

  void OpenDiamondConfirmationPopup();
  Task<> BuyMilestone();
  Task<> UnlockMilestone();

  void UpdateTopTierJackpot();
  void UpdateLeaderboardWidget();
  LeaderboardWidgetData GetLeaderboardWidgetData();
  seasons::LeaderboardUsers GetLeaderboardUsers(int amount);

  void OnFrenzyActiveChanged(bool isActive);
  void FrenzyEndedChanged(bool hasEnded);
  void OnTimeChanged(float);
  // The view switches footers by destroying the old one. The new one starts with neither a count
  // nor a remaining time, so both have to be sent again after a switch.
  void ShowFooter(bool isFrenzyActive);

  void OnInfoButtonClicked();
  void OnBannerInfoButtonClicked();
  // The location comes unchanged from the rewards container, by way of the view's event.
  void OnLeaderboardButtonClicked(const std::string& location);
  void OnOpenShop(shop::ShopTab tab);

  bool _hasFocus = true;
  bool _isInFront = false;                      // no popup covers the tab
  // Starts as true, so a new presenter counts as due for a refresh on the first visit.
  bool _shouldUpdateUncollectedRewards = true;  // when the player next comes to the tab
  bool _unlockMilestoneInProgress = false;
  std::int64_t _currentLockedMilestonePoints = 0;  // of the milestone whose price the ladder shows
  int _costRefreshes = 0;
  // The set holds an id once, and rewards without an id share the single nullopt entry. Inserting
  // nullopt, 7 and nullopt again leaves two entries, so removing nullopt clears the mark for both
  // rewards that have no id.
  std::set<std::optional<std::int64_t>> _rewardsBeingCollected;  // by their ids

  // The references are bound while the presenter is constructed, in the order written here and
  // before Initialize can run. They cannot be pointed at another object later.
  Container& _container = Inject<Container>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::ITopbarModel& _topbar = Inject<app::ITopbarModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  jackpots::ITopTierJackpotModel& _topTierJackpot = Inject<jackpots::ITopTierJackpotModel>();
  missions::IMissionsHubModel& _hub = Inject<missions::IMissionsHubModel>();
  missions::IMissionsHubAnalyticsModel& _hubAnalytics = Inject<missions::IMissionsHubAnalyticsModel>();
  seasons::ILeaderboardModel& _leaderboard = Inject<seasons::ILeaderboardModel>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  seasons::ISeasonAssetsDownloadManager& _seasonAssets = Inject<seasons::ISeasonAssetsDownloadManager>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  views::IInteractionManager& _interaction = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::IDiamondTradeAnalyticsModel& _tradeAnalytics = Inject<wallet::IDiamondTradeAnalyticsModel>();
  wallet::ITradeDiamondCommand& _confirmTrade = Inject<wallet::ITradeDiamondCommand>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  IZarnelRewardsTradeModel& _trade = Inject<IZarnelRewardsTradeModel>();
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  IExtraTiersV2Model& _extraTiers = Inject<IExtraTiersV2Model>();
  ZarnelTiersAnalyticsModel& _analytics = Inject<ZarnelTiersAnalyticsModel>();
};

}  // namespace qs::zarnel
