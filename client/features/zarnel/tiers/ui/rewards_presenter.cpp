/*
 * Runs the tab in which the player sees the reward tiers, collects milestones and buys the next
 * one for diamonds. Initialize first fetches the price, then fills the view and connects it to the
 * models. Later changes of balances, rewards or frenzy go through
 * RefreshTradeDataAndUpdateRewardTiers, which updates the view at once or fetches a new price
 * first. Collecting and buying can go on after the player has left, so they ask HasPlayerLeft
 * after a wait before they touch the view. _rewardsBeingCollected and _unlockMilestoneInProgress
 * keep a reward or a purchase from being started twice.
 */
#include "client/features/zarnel/tiers/ui/rewards_presenter.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/parse_number.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/topbar_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/diamond_trade_buttons_view_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/boosted_reward_data.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

using api::shared::RewardSourceType;
using app::UIState;
using rewards::RewardType;
using rewards::UncollectedRewardsUtilities;
using wallet::CurrencyType;

constexpr int kLeaderboardUsers = 3;

// Returns a copy, which callers may sort or change without touching the model; empty while the
// model has no tiers.
rewards::RewardTierList TiersIn(rewards::ITierRewardsModel& model) {
  const auto tiers = model.RewardTiers().Value();
  return tiers ? *tiers : rewards::RewardTierList();
}

// The milestone's rewards, and those that a boost adds to it.
std::set<int> RewardIdsOf(const rewards::RewardMilestone& milestone) {
  std::set<int> ids;
  for (const auto& each : milestone.Rewards) ids.insert(each->Id);
  // The cast gives null both without an extra reward and with one of another kind; then no ids are
  // added.
  if (const auto boost = std::dynamic_pointer_cast<BoostedRewardData>(milestone.MilestoneExtraReward)) {
    for (const auto& each : boost->BoostedRewards) ids.insert(each->Id);
  }
  return ids;
}

}  // namespace

// Connects just the intro event. The other handlers wait for InitAsRewardList, so that they find a
// view that is already set up.
void RewardsPresenter::Initialize() {
  _uiState.UpdateState(UIState::Rewards, true);
  View().IntroAnimationSeen += {this, [this] { _extraTiers.SetIntroAnimationViewed(); }};
  Spawn(RefreshMilestoneUnlockTradeData());
}

void RewardsPresenter::Dispose() { _uiState.UpdateState(UIState::Rewards, false); }

void RewardsPresenter::OnTransitionInFinished() {
  View().PlayUnveilingMusic();
  // Without a user there is no own row to show yet; LeaderboardUpdated brings the widget up to
  // date later.
  if (_leaderboard.User()) UpdateLeaderboardWidget();
}

// A tab cannot close by itself, so it closes the seasons screen.
void RewardsPresenter::CloseView() {
  if (!HasPlayerLeft()) View().Close();
}

Task<> RewardsPresenter::RefreshMilestoneUnlockTradeData() {
  if (_trade.CanUnlockMilestoneWithDiamonds()) {
    View().ToggleLoadingScreen(true);
    const auto refresh = _trade.RefreshZarnelRewardCost();
    refresh.Ignore();  // without the price, the milestone is not for sale
    // Waits for the end without throwing, so that the list is built after a failed request as
    // well.
    co_await refresh.Ended();
    if (HasPlayerLeft() || refresh.IsCancelled()) co_return;
    View().ToggleLoadingScreen(false);
  }
  InitAsRewardList();
}

// Sets up the view, then subscribes, then pushes the current values once. The view comes first
// because the state listener is called as soon as it is added, and the handlers write to the view.
void RewardsPresenter::InitAsRewardList() {
  _collection.SetFilteringBySourceType({RewardSourceType::ZarnelMilestone, RewardSourceType::ZarnelMilestoneBoost});
  _leaderboard.Refresh();
  const MilestoneRewardsViewModel viewModel = MakeViewModel();
  // These points tell which milestone the held price belongs to, so they are remembered only if
  // there is a price to go with them.
  if (viewModel.TradeData.CanTrade()) _currentLockedMilestonePoints = viewModel.TradeData.NextMilestoneZarnelPoints;
  View().SetupView(viewModel);

  _uiState.State().AddListenerAndCallIt({this, &RewardsPresenter::OnStateUpdated});
  const Callback<bool> updateLeaderboard{this, [this](bool) { UpdateLeaderboardWidget(); }};
  _leaderboard.IsAnyTournamentRunning().OnChange += updateLeaderboard;
  _leaderboard.IsGracePeriod().OnChange += updateLeaderboard;
  _leaderboard.LeaderboardUpdated += {this, &RewardsPresenter::UpdateLeaderboardWidget};
  _uncollectedRewards.Updated += {this, &RewardsPresenter::RefreshTradeDataAndUpdateRewardTiers};
  _tierRewards.UncollectedRewardsCount().OnChange += {this, &RewardsPresenter::UpdateUncollectedMilestones};
  _wallets.ServerBalanceChanged += {this, &RewardsPresenter::OnServerBalanceChanged};
  _wallets.DisplayBalanceChanged += {this, &RewardsPresenter::OnDisplayBalanceChanged};
  _timeManager.TimeChanged += {this, &RewardsPresenter::OnTimeChanged};
  _frenzy.IsFrenzyActive().Bind({this, &RewardsPresenter::OnFrenzyActiveChanged});
  _frenzy.HasFrenzyEnded().Bind({this, &RewardsPresenter::FrenzyEndedChanged});

  // A change event does not tell the value that was there before the subscription, so the present
  // values are pushed by hand.
  UpdateUncollectedMilestones(_tierRewards.UncollectedRewardsCount().Value());
  UpdateTopTierJackpot();
  UpdateLeaderboardWidget();

  // Focus is one of the conditions for being in front, so the state is judged again here. A frenzy
  // that ended while the view was hidden was skipped by FrenzyEndedChanged, and gets its turn now.
  View().EnterFocus += {this, [this] {
                          _hasFocus = true;
                          OnStateUpdated(_uiState.State().Value());
                          FrenzyEndedChanged(_frenzy.HasFrenzyEnded().Value());
                        }};
  // Clearing _isInFront as well makes the next return count as coming to the front, which restarts
  // the music and can refresh the rewards.
  View().ExitFocus += {this, [this] { _hasFocus = _isInFront = false; }};
  View().CollectRewardClicked += {this, &RewardsPresenter::OnCollectRewardClicked};
  View().CollectAllRewardsClicked += {this, &RewardsPresenter::OnCollectAllRewardsClicked};
  View().LeaderboardButtonClicked += {this, &RewardsPresenter::OnLeaderboardButtonClicked};
  View().ShowDiamondConfirmationPopup += {this, &RewardsPresenter::OpenDiamondConfirmationPopup};
  View().OpenShop += {this, &RewardsPresenter::OnOpenShop};
  View().InfoButtonClicked += {this, &RewardsPresenter::OnInfoButtonClicked};
  View().BannerInfoButtonClicked += {this, &RewardsPresenter::OnBannerInfoButtonClicked};
}

// Builds the complete model for the first setup; MakeUpdateViewModel has the smaller set that can
// change later. Without a current tier the index is 0, the same as for the first tier.
MilestoneRewardsViewModel RewardsPresenter::MakeViewModel() {
  const auto tier = _tierRewards.CurrentServerTier().Value();
  MilestoneRewardsViewModel viewModel{
      .RewardTiers = TiersIn(_tierRewards),
      .TopTierJackpotDecorator = _topTierJackpot.GetTopTierJackpotDecorator(),
      .LeaderboardWidgetData = GetLeaderboardWidgetData(),
      .ZarnelBalance = _wallets.ServerBalance(CurrencyType::Zarnel),
      .CurrentTierIndex = tier ? tier->TierIndex : 0,
      .TradeData = GetTradeData(),
      .AdditionalTiersData = {_tierRewards.IsTierFiveUnlocked(), _tierRewards.HasAdditionalTiers()},
      .IsV2Enabled = _extraTiers.IsFeatureEnabled(),
      .IntroAnimationSeen = _extraTiers.IsIntroAnimationViewed(),
      .IsFrenzyActive = _frenzy.IsFrenzyActive().Value(),
      .MultiplierValue = _frenzy.RewardMultiplierValue(),
  };
  for (const auto& each : viewModel.RewardTiers) viewModel.TierBadges[each] = _seasonAssets.GetBadgeSprite(each);
  return viewModel;
}

// An id of 0 stands for a tier that is not known.
MilestoneRewardsUpdateViewModel RewardsPresenter::MakeUpdateViewModel() {
  const auto tier = _tierRewards.CurrentServerTier().Value();
  const auto topTier = _tierRewards.TopTier().Value();
  return {
      .UpdatedTiers = TiersIn(_tierRewards),
      .ZarnelBalance = _wallets.ServerBalance(CurrencyType::Zarnel),
      .CurrentTierIndex = tier ? tier->TierIndex : 0,
      .CurrentTierId = tier ? tier->Id : 0,
      .TopTierId = topTier ? topTier->Id : 0,
      .TradeData = GetTradeData(),
      .AdditionalTiersData = {_tierRewards.IsTierFiveUnlocked(), _tierRewards.HasAdditionalTiers()},
      .IsFrenzyActive = _frenzy.IsFrenzyActive().Value(),
  };
}

// Combines the price with the next locked milestone, which is the first one that needs more points
// than the server balance. With a balance of 100 and milestones at 50, 100 and 150, the result is
// 150: a milestone at exactly the balance counts as reached.
ZarnelRewardsTradeData RewardsPresenter::GetTradeData() {
  ZarnelRewardsTradeData data{.IsOffered = _trade.CanUnlockMilestoneWithDiamonds(),
                              .Cost = _trade.TradeCost(),
                              .HasEnoughDiamondsToUnlock = _trade.HasEnoughDiamondsToUnlock()};
  auto tiers = TiersIn(_tierRewards);
  // The search stops at the first match, so the tiers must be in the order of the track. Within a
  // tier, the milestones are taken in the order they have.
  std::ranges::stable_sort(tiers, {}, &rewards::RewardTier::TierIndex);
  const std::int64_t balance = _wallets.ServerBalance(CurrencyType::Zarnel);
  for (const auto& tier : tiers) {
    for (const auto& each : tier->Milestones) {
      if (each->RequiredQSPoints <= balance) continue;
      data.NextMilestoneZarnelPoints = each->RequiredQSPoints;
      return data;
    }
  }
  return data;
}

// The price belongs to one milestone. If it was fetched for the one at 150 and the next locked one
// is now at 200, the view must wait for a new price; otherwise it is updated at once.
void RewardsPresenter::RefreshTradeDataAndUpdateRewardTiers() {
  const auto update = MakeUpdateViewModel();
  if (update.TradeData.IsOffered && update.TradeData.NextMilestoneZarnelPoints != _currentLockedMilestonePoints) {
    Spawn(RefreshTradeCost());
  } else {
    View().UpdateView(update);
  }
}

// The next milestone has another price. Without the price it is not for sale, and the next update asks again.
Task<> RewardsPresenter::RefreshTradeCost() {
  // Updates can start a second fetch while one is running. Only the latest goes on to write the
  // view and end the loading screen; an older one stops after its wait.
  const int thisRefresh = ++_costRefreshes;
  View().ToggleLoadingScreen(true);
  const auto refresh = _trade.RefreshZarnelRewardCost();
  refresh.Ignore();
  co_await refresh.Ended();
  if (HasPlayerLeft() || refresh.IsCancelled() || thisRefresh != _costRefreshes) co_return;
  // Built after the wait, because balance and tiers may have changed meanwhile.
  const auto update = MakeUpdateViewModel();
  _currentLockedMilestonePoints = refresh.IsFailed() ? 0 : update.TradeData.NextMilestoneZarnelPoints;
  View().UpdateView(update);
  EndLoading();
}

// The top tier's row has lost its state while it was hidden.
void RewardsPresenter::EndLoading() {
  View().ToggleLoadingScreen(false);
  UpdateTopTierJackpot();
}

// Many states change while the player stays in the tab, for example when a banner shows.
void RewardsPresenter::OnStateUpdated(std::shared_ptr<const app::StateProperties> state) {
  const bool isInTutorial = _uiState.GetLocationOfLayer(app::UILayer::Tutorial) == UIState::Tutorial;
  const bool isCovered = !state || state->Layer != app::UILayer::Screen || !View().IsShown();
  // The old value is exchanged before the returns below, so _isInFront is right even when nothing
  // else is done. The work is for the moment of coming to the front, not for each change of state
  // while the tab stays there.
  const bool wasInFront = std::exchange(_isInFront, _hasFocus && !isInTutorial && !isCovered);
  if (wasInFront || !_isInFront || _unlockMilestoneInProgress) return;
  View().RestartIdleMusic();
  // Refreshes for one of two reasons: an earlier step has asked for it through the flag, or the
  // model holds no received rewards.
  if (!_shouldUpdateUncollectedRewards && !_uncollectedRewards.AnyUncollectedRewardsReceived()) return;
  _shouldUpdateUncollectedRewards = false;
  Spawn(RefreshUncollectedRewards());
}

// Fetches rewards and balance behind the loading screen. It does not throw: a failure is reported
// here, with CloseView as the callback, so callers can go on after it and need only ask whether
// the player has left.
Task<> RewardsPresenter::RefreshUncollectedRewards() {
  View().ToggleLoadingScreen(true);
  try {
    co_await ToTask(_refreshRewards.Execute());
  } catch (...) {
    if (HasPlayerLeft()) co_return;
    _errors.Report(errors::QsError::GenericNetworkError().CloneWithException(std::current_exception()),
                   {this, &RewardsPresenter::CloseView});
    co_return;
  }
  if (HasPlayerLeft()) co_return;
  EndLoading();
  UpdateLeaderboardWidget();
}

// The next locked milestone is worked out from the server balance of Zarnel, so this is the
// balance to follow for it.
void RewardsPresenter::OnServerBalanceChanged(CurrencyType currency, std::int64_t) {
  if (currency == CurrencyType::Zarnel) RefreshTradeDataAndUpdateRewardTiers();
}

// Whether the diamonds suffice is judged by the display balance, so for diamonds that one is
// followed.
void RewardsPresenter::OnDisplayBalanceChanged(CurrencyType currency, std::int64_t) {
  if (currency == CurrencyType::Diamonds) RefreshTradeDataAndUpdateRewardTiers();
}

Task<> RewardsPresenter::CollectMilestone(std::shared_ptr<rewards::RewardMilestone> milestone, int tierId,
                                          Vector3 buttonPosition) {
  // A function and not a list, because CollectRewards may have to search again after a refresh.
  // The ids are read anew each time.
  const auto find = [this, milestone] {
    const std::set<int> ids = RewardIdsOf(*milestone);
    auto rewards = GetCollectableRewards();
    // After a restart, the milestone does not know any more what a frenzy has added to it.
    std::erase_if(rewards, [&, points = std::to_string(milestone->RequiredQSPoints)](const auto& each) {
      // A reward stays if it is linked to the milestone's points, such as "150" for the milestone
      // at 150, or if its item is one of the milestone's own or boosted rewards.
      return each->LinkedId != points && (!each->Item || !ids.contains(each->Item->Id));
    });
    return rewards;
  };
  const bool isCollected = co_await CollectRewards(find, buttonPosition);
  // Nothing was collected, so the item must be collectable again.
  if (!isCollected && !HasPlayerLeft()) View().ToggleCollectionOnItem(*milestone, tierId, true);
}

// Shows a count of 0 before the answer is there, and puts the real count back if nothing was
// collected.
Task<> RewardsPresenter::CollectAll(Vector3 buttonPosition) {
  View().OnUncollectedRewardsUpdated(0);
  const bool isCollected = co_await CollectRewards([this] { return GetCollectableRewards(); }, buttonPosition);
  if (!isCollected && !HasPlayerLeft()) UpdateUncollectedMilestones(_tierRewards.UncollectedRewardsCount().Value());
}

// Leaves out rewards whose collection is still running, so that collecting a milestone and then
// everything does not send the same reward twice.
RewardsPresenter::UncollectedRewards RewardsPresenter::GetCollectableRewards() const {
  return _collection.UncollectedRewards()
      .Where([this](const auto& each) { return !_rewardsBeingCollected.contains(each->UncollectedRewardId); })
      .ToVector();
}

// Shared by the single milestone and the collection of everything; `find` decides which rewards
// are meant. Returns false if there is nothing to collect or the collection fails, and the callers
// then restore what the view shows.
Task<bool> RewardsPresenter::CollectRewards(std::function<UncollectedRewards()> find, Vector3 buttonPosition) {
  auto rewards = find();
  // While another collection runs, an empty result can simply mean that its rewards were left out,
  // so a refresh is made only when none is running.
  if (rewards.empty() && _rewardsBeingCollected.empty()) {
    // The player can reach a milestone before the list of rewards has it.
    co_await RefreshUncollectedRewards();
    if (!HasPlayerLeft()) rewards = find();
  }
  if (rewards.empty()) co_return false;
  _hubAnalytics.LogMissionsHubZarnelMilestoneCollected(_hub.IsFeatureEnabled() ? "mission_hub" : "topbar");
  // Marked before the request is awaited, or a second click during the wait would find the same
  // rewards.
  for (const auto& each : rewards) _rewardsBeingCollected.insert(each->UncollectedRewardId);
  const bool hasPacks = std::ranges::any_of(
      rewards, [](const auto& each) { return rewards::TypeOf(each->Item) == RewardType::RewardPack; });
  std::vector<std::shared_ptr<rewards::IReward>> points;
  // The points can reach the milestone that is for sale.
  if (UncollectedRewardsUtilities::TryGetRewardsOfType(rewards, RewardType::Zarnel, points)) View().HideTradeButton();
  if (hasPacks) _interaction.BeginLoadingProcess(false);
  _topbar.StartBlockingOperation();
  {
    // Undoes the block, the marks and the loading process after success and failure alike. The
    // inner scope ends before the items are switched off below, and the guard is gone before the
    // local `rewards` that it refers to.
    const ScopeGuard end(Action(&_container, [&] {
      _topbar.EndBlockingOperation();
      for (const auto& each : rewards) _rewardsBeingCollected.erase(each->UncollectedRewardId);
      if (hasPacks) _interaction.EndLoadingProcess();
    }));
    try {
      const auto result = co_await ToTask(_collection.Collect(rewards, buttonPosition, false));
      if (result.IsRewardPackPayloadAvailable()) {
        // Makes OnStateUpdated fetch the rewards again when the tab next comes to the front, for
        // instance after the reveal. It is set even if the player has left.
        _shouldUpdateUncollectedRewards = true;
        if (!HasPlayerLeft()) _reveal.Execute(result.Payload);
      }
    } catch (...) {
      co_return false;  // the helper has told the player
    }
  }
  if (!HasPlayerLeft()) DisableCollectionOnItems(rewards);
  co_return true;
}

void RewardsPresenter::DisableCollectionOnItems(const UncollectedRewards& rewards) {
  for (const auto& each : rewards) {
    // LinkedId holds the milestone's points as text. A reward whose text is not a number has no
    // item to switch off here.
    const auto points = TryParseNumber<std::int64_t>(each->LinkedId);
    if (!points) continue;
    const auto tier = _tierRewards.GetTierByAmount(*points);
    const auto milestone = _tierRewards.GetMilestoneByAmount(*points);
    if (tier && milestone) View().ToggleCollectionOnItem(*milestone, tier->Id, false);
  }
}

// Turns away a click while a purchase is running, or while the price is 0 because it is being
// fetched again.
void RewardsPresenter::OpenDiamondConfirmationPopup() {
  if (!_unlockMilestoneInProgress && GetTradeData().CanTrade()) Spawn(BuyMilestone());
}

Task<> RewardsPresenter::BuyMilestone() {
  // Kept for comparison after the popup. If the player agrees to 20 and the price is by then 25,
  // or 0 because a refresh is running, nothing is bought.
  const std::int64_t cost = _trade.TradeCost();
  const bool isRaised = _frenzy.IsFrenzyActive().Value();
  if (!co_await wallet::IsTradeConfirmed(_confirmTrade, cost, Token())) co_return;
  // The player may have reached the milestone while he decided; the next one has another price. Or the frenzy is over,
  // and the milestone brings less.
  if (_unlockMilestoneInProgress || _trade.TradeCost() != cost) co_return;
  // Applies only to a purchase that was offered during a frenzy; one that begins during the popup
  // does not stop it.
  if (isRaised && !_frenzy.IsFrenzyActive().Value()) co_return;
  try {
    co_await UnlockMilestone();
  } catch (...) {
    const auto failure =
        errors::DiamondCurrencyErrors::ErrorUnlockingMilestone().CloneWithException(std::current_exception());
    // With the view gone there is nothing left to close, so the failure is then reported silently.
    if (!HasPlayerLeft()) {
      _errors.Report(failure, {this, &RewardsPresenter::CloseView});
    } else {
      _errors.ReportNewRelicHandledException(failure, errors::ErrorSeverity::Silent);
    }
    co_return;
  }
  // Reached only after a successful unlock, which has changed both balances.
  _wallets.SynchroniseDisplayBalance({CurrencyType::Zarnel, CurrencyType::Diamonds});
}

// Pays for the milestone, then fetches the new rewards and the next price. Only a failure of the
// unlock itself reaches BuyMilestone as an error about unlocking.
Task<> RewardsPresenter::UnlockMilestone() {
  // Set before the first wait, so that a second popup confirmed meanwhile finds it and stops. The
  // guard clears it on failure too.
  _unlockMilestoneInProgress = true;
  _interaction.BeginLoadingProcess(false);
  const ScopeGuard end(Action(&_container, [this] {
    _interaction.EndLoadingProcess();
    _unlockMilestoneInProgress = false;
  }));
  co_await _trade.UnlockZarnelMilestone();
  // The milestone is paid and unlocked, whether or not these succeed.
  const auto rewards = ToTask(_uncollectedRewards.GetUncollectedRewards());
  rewards.Ignore();
  co_await rewards.Ended();
  // The rewards are fetched again when the tab next comes to the front.
  if (rewards.IsFailed()) _shouldUpdateUncollectedRewards = true;
  // Awaited inside the guard's scope, so no new purchase can begin until the next price has
  // arrived or failed.
  if (!HasPlayerLeft()) co_await RefreshTradeCost();
}

// Compares ids and needs both tiers: two unknown tiers must not pass for a player in the top tier.
void RewardsPresenter::UpdateTopTierJackpot() {
  const auto tier = _tierRewards.CurrentServerTier().Value();
  const auto topTier = _tierRewards.TopTier().Value();
  View().UpdateTopTierJackpot(tier && topTier && tier->Id == topTier->Id);
}

void RewardsPresenter::UpdateLeaderboardWidget() { View().UpdateLeaderboardWidget(GetLeaderboardWidgetData()); }

LeaderboardWidgetData RewardsPresenter::GetLeaderboardWidgetData() {
  // Without a user the widget gets a default one, and GetLeaderboardUsers gives it an empty list.
  return {.CurrentUser = _leaderboard.User().value_or(seasons::LeaderboardUser()),
          .IsAnyTournamentRunning = _leaderboard.IsAnyTournamentRunning().Value(),
          .IsGracePeriod = _leaderboard.IsGracePeriod().Value(),
          .Users = GetLeaderboardUsers(kLeaderboardUsers)};
}

// The best players. If the player is not among them: the first, the one before him, and himself.
seasons::LeaderboardUsers RewardsPresenter::GetLeaderboardUsers(int amount) {
  if (!_leaderboard.User()) return {};
  const int own = _leaderboard.User()->Place;
  seasons::LeaderboardUsers users;
  std::ranges::copy_if(_leaderboard.TopLeaderboardUsers(), std::back_inserter(users), [&](const auto& each) {
    // With an amount of 3, a player in place 2 gets places 1 to 3, and a player in place 10 gets
    // places 1, 9 and 10.
    if (own <= amount) return each.Place <= amount;
    return each.Place == 1 || each.Place == own - 1 || each.Place == own;
  });
  std::ranges::stable_sort(users, {}, &seasons::LeaderboardUser::Place);
  // Others who share a place must leave room for the player.
  const auto* const row = seasons::LeaderboardExtensions::FindOwn(users, *_leaderboard.User());
  // If the player's row is not in the list, the index is 0 and nothing is removed.
  const auto index = row ? row - users.data() : 0;
  // Removes the rows between the last free position and the player. With places 1, 9, 9 and 10,
  // the player has index 3; the row at index 2 goes, which leaves 1, 9 and 10.
  if (index >= amount) users.erase(users.begin() + amount - 1, users.begin() + index);
  return users;
}

void RewardsPresenter::OnFrenzyActiveChanged(bool isActive) {
  if (!isActive) return;  // FrenzyEndedChanged follows
  RefreshTradeDataAndUpdateRewardTiers();
  ShowFooter(true);
}

// Called when the value changes and again on focus. While the view is hidden it returns before
// FrenzyEndSeen, so the end remains unseen and can be told later.
void RewardsPresenter::FrenzyEndedChanged(bool hasEnded) {
  if (!hasEnded || !View().IsShown()) return;
  const bool isNextRunning = _frenzy.IsFrenzyActive().Value();  // "it is over" would seem to mean this one
  View().ToggleLoadingScreen(true);
  if (!isNextRunning) {
    ShowFooter(false);
    View().ShowFrenzyEndPopup(_frenzy.RewardMultiplierValue());
  }
  _frenzy.FrenzyEndSeen();
  if (isNextRunning) ShowFooter(true);
  RefreshTradeDataAndUpdateRewardTiers();
  EndLoading();
}

void RewardsPresenter::OnTimeChanged(float) {
  const TimeSpan left = _frenzy.FrenzyTicketDuration();
  // A duration below zero is not passed to the view.
  if (_frenzy.IsFrenzyActive().Value() && left >= TimeSpan()) View().SetFrenzyTime(left);
}

void RewardsPresenter::ShowFooter(bool isFrenzyActive) {
  View().SetupFooterSubView(isFrenzyActive, _frenzy.RewardMultiplierValue());
  // Sent after the setup, so that the new footer has the current count.
  UpdateUncollectedMilestones(_tierRewards.UncollectedRewardsCount().Value());
}

void RewardsPresenter::OnInfoButtonClicked() { _viewManager.OpenView(views::ViewDefinitions::RewardsTierInfoPopup); }

void RewardsPresenter::OnBannerInfoButtonClicked() {
  _viewManager.OpenView(views::ViewDefinitions::LeaderboardInfoPopup);
}

void RewardsPresenter::OnLeaderboardButtonClicked(const std::string& location) {
  // Logs where the click came from before the leaderboard replaces this tab.
  _analytics.LogOpenLeaderboardsRequested(location);
  _openSeasons.Execute(UIState::Leaderboard, false);
}

void RewardsPresenter::OnOpenShop(shop::ShopTab tab) {
  _tradeAnalytics.LogGetMoreClicked(wallet::TradingLocations::ZarnelRewardsView);
  _shop.OpenInTab(tab);
}

}  // namespace qs::zarnel
