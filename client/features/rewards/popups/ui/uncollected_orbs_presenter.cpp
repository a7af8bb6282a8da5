/*
 * Runs the uncollected orbs popup from the first fetch to the close. Initialize starts Load, and
 * ShowOrbs fills the view and subscribes to its events once the list is there. After that, presses
 * start the coroutines Collect or OpenWithDiamonds, and every refresh builds a new view model from
 * the live list and the current offers. The popup can close during any wait, so the coroutines ask
 * HasPlayerLeft before they touch the view again, while the work on balances goes on without it.
 */
#include "client/features/rewards/popups/ui/uncollected_orbs_presenter.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/rewards/packs/reward_packs_sorter_util.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallet_service.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::rewards {
namespace {

constexpr errors::CataloguedError kErrorLoadingRewards{"ERROR_UNCOLLECTED_ORBS_GET_REWARDS_FAILED"};
constexpr std::size_t kOrbsToOpenByRarity = 1;

}  // namespace

void UncollectedOrbsPresenter::Initialize() {
  // Set before Load starts, so that a fetch which ends at once is not followed by a late spinner.
  SetLoader(true);
  _uiState.UpdateState(app::UIState::UncollectedRewards, true);
  Spawn(Load());
  _interactions.StartRecording(monitoring::Interaction::UncollectedOrbs);
}

Task<> UncollectedOrbsPresenter::Load() {
  try {
    // The token binds this wait to the popup, unlike the waits for a collection or a trade.
    // Nothing has been spent yet, so a failure after the player has left is not reported.
    co_await ToTask(_rewards.GetUncollectedRewards(), Token());
  } catch (...) {
    if (HasPlayerLeft()) co_return;
    SetLoader(false);
    // There is nothing to show without the list, so answering the error closes the popup.
    _errors.Report(kErrorLoadingRewards().CloneWithException(std::current_exception()),
                   {this, &UncollectedOrbsPresenter::CloseView});
    co_return;
  }
  if (!HasPlayerLeft()) ShowOrbs();
}

void UncollectedOrbsPresenter::ShowOrbs() {
  // Must come before MakeViewModel, which reads the filtered list of the helper.
  _collection.SetFilteringBySourceType(_orbsWalletService.RewardSources());
  View().Configure(MakeViewModel());
  View().ClosePressed += {this, &UncollectedOrbsPresenter::CloseView};
  View().CollectAllPressed += {this, &UncollectedOrbsPresenter::CollectAll};
  View().CollectOneRewardPackPressed += {this, &UncollectedOrbsPresenter::CollectOneRewardPack};
  View().ShowDiamondConfirmationPopup += {this, &UncollectedOrbsPresenter::OnTradeAsked};
  View().OpenShop += {this, &UncollectedOrbsPresenter::OnOpenShop};
  View().OddsInfoPressed += {this, &UncollectedOrbsPresenter::OnOddsInfoPressed};
  _wallets.DisplayBalanceChanged += {this, &UncollectedOrbsPresenter::OnDisplayBalanceChanged};
  // The loader is still on here, so an update that arrives before the next line is ignored by
  // OnOrbsUpdated.
  _rewards.Updated += {this, &UncollectedOrbsPresenter::OnOrbsUpdated};
  SetLoader(false);
  SynchroniseOrbsBalance();
}

// Reads the live list each time, so that an orb which was collected meanwhile cannot be opened again. Leaves out packs
// that the backend sent without content: one of them must not keep the player from the others.
UncollectedOrbsViewModel UncollectedOrbsPresenter::MakeViewModel() const {
  UncollectedOrbsViewModel model{.TradeData = _trades.GetTradingCostsForOrbs(),
                                 .MaxOrbsOpen = _rewards.MaxRewardPacksPerCollect()};
  for (const auto& each : _collection.UncollectedRewards()) {
    // The cast gives null for a reward that is not a pack. The rest is grouped by kind: bronze,
    // gold, bronze with the ids 1, 4, 5 becomes bronze 1, 5 and gold 4.
    const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(each->Item);
    if (pack && pack->Value) model.UncollectedRewards[pack->Value->AssetId].push_back({each, pack->Value});
  }
  return model;
}

// The flag does more than mirror the spinner: while it is set, OnOrbsUpdated leaves the view
// alone.
void UncollectedOrbsPresenter::SetLoader(bool isShown) {
  _isLoading = isShown;
  View().SetLoadingSpinnerVisibility(isShown);
  View().SetInputInteractability(!isShown);
}

void UncollectedOrbsPresenter::SynchroniseOrbsBalance() {
  _orbsWallet.SetCanSynchronizeDisplayBalance(true);
  _orbsWallet.SynchronizeDisplayBalance();
}

// Opens the rarest orbs first, because there can be more than may be collected at once.
void UncollectedOrbsPresenter::CollectAll(Vector3 buttonPosition) {
  const UncollectedOrbsViewModel model = MakeViewModel();
  std::vector<UncollectedRewardPack> orbs;
  for (const auto& each : model.UncollectedRewards) orbs.insert(orbs.end(), each.second.begin(), each.second.end());
  // A stable sort keeps orbs of one kind in the order of the list. Two supernovas 2 and 6, gold 4
  // and bronze 1 and 5 become 2, 6, 4, 1, 5.
  std::ranges::stable_sort(orbs, std::greater(), [](const UncollectedRewardPack& orb) {
    return RewardPacksSorterUtil::GetPriority(orb.RewardPack->AssetId);
  });
  // The check protects the erase, which needs a maximum between 0 and the number of orbs. With a
  // maximum of 4 the list above ends after 1.
  if (model.OpenMaxOrbsAllowed()) orbs.erase(orbs.begin() + model.MaxOrbsOpen, orbs.end());
  _isOpenMaxFlow = true;
  Spawn(Collect(std::move(orbs), buttonPosition));
}

void UncollectedOrbsPresenter::CollectOneRewardPack(std::string orbId, Vector3 buttonPosition) {
  // A kind that has no orbs left gives an empty list, and Collect then does nothing. The list is
  // copied, because the model is gone after this line.
  std::vector orbs = MakeViewModel().UncollectedRewards[orbId];
  if (orbs.size() > kOrbsToOpenByRarity) orbs.erase(orbs.begin() + kOrbsToOpenByRarity, orbs.end());
  Spawn(Collect(std::move(orbs), buttonPosition));
}

Task<> UncollectedOrbsPresenter::Collect(std::vector<UncollectedRewardPack> orbs, Vector3 buttonPosition) {
  if (orbs.empty()) co_return;
  // Set before the request, so that closing the popup while it runs fetches the list again.
  _mustFetchOrbsAgain = true;
  SetLoader(true);
  UncollectedRewardsCollectionResult result;
  try {
    const auto rewards = Seq(std::move(orbs)).Select(&UncollectedRewardPack::UncollectedReward);
    // Waits without the token: the collection goes on when the popup closes, and its result is
    // still handled below.
    result = co_await ToTask(_collection.Collect(rewards, buttonPosition, false));
  } catch (...) {
    if (!HasPlayerLeft()) SetLoader(false);  // the helper has told the player
    co_return;
  }
  if (!HasPlayerLeft()) View().SetInputInteractability(true);  // the spinner stays until the reveal replaces the popup
  if (!result.IsRewardPackPayloadAvailable()) co_return;

  // Comes before the check for the player, because the counter must be right even if the popup has
  // closed.
  SynchroniseOrbsBalance();
  if (HasPlayerLeft()) co_return;
  _storedBalances.InvokeBalanceValuesChange(wallet::StoredWalletBalanceViewType::UncollectedRewards);
  if (_reveal.Execute(result.Payload, {.MaxRewardPacksFlow = _isOpenMaxFlow})) co_return;
  // The orbs held nothing that the player can still use.
  _storedBalances.ResetStoredBalanceValues(wallet::StoredWalletBalanceViewType::UncollectedRewards);
  // The loader has to go first, since OnOrbsUpdated does nothing while it is on.
  SetLoader(false);
  OnOrbsUpdated();
}

Task<> UncollectedOrbsPresenter::OpenWithDiamonds(wallet::OrbDiamondTradeActionData offer) {
  // Bound to the popup, because no diamonds are spent before the player confirms.
  const bool isConfirmed = co_await wallet::IsTradeConfirmed(_confirmTrade, offer.Cost, Token(), true);
  if (HasPlayerLeft()) co_return;
  // Turns the loader on for a confirmed trade and leaves it off after a refusal.
  SetLoader(isConfirmed);
  if (!isConfirmed) co_return;

  // Neither step is cancelled with the popup: the diamonds are spent, so the orb must arrive.
  try {
    co_await ToTask(_trades.Trade(offer.ActionId));
  } catch (...) {
    if (!HasPlayerLeft()) SetLoader(false);
    _errors.Report(errors::DiamondCurrencyErrors::ErrorRetrievingOrb().CloneWithException(std::current_exception()),
                   {this, &UncollectedOrbsPresenter::CloseView});
    co_return;
  }
  try {
    co_await ToTask(_rewards.GetUncollectedRewards());
  } catch (...) {
    // The orb is bought, and the client fetches it again by itself.
  }
  // Refreshes the view directly, because the loader is still on and OnOrbsUpdated would skip it.
  // The balances below are brought up to date with or without the popup.
  if (!HasPlayerLeft()) View().RefreshView(MakeViewModel());
  _wallets.SynchroniseDisplayBalance(wallet::CurrencyType::Diamonds);
  _orbsWallet.SynchronizeDisplayBalance();
  if (!HasPlayerLeft()) SetLoader(false);
}

// Not while the popup loads: what it waits for will show the orbs.
void UncollectedOrbsPresenter::OnOrbsUpdated() {
  if (!HasPlayerLeft() && !_isLoading) View().RefreshView(MakeViewModel());
}

// Shows whether the player can still pay for the orbs on offer.
void UncollectedOrbsPresenter::OnDisplayBalanceChanged(wallet::CurrencyType currency, std::int64_t) {
  if (!HasPlayerLeft() && currency == wallet::CurrencyType::Diamonds) View().RefreshView(MakeViewModel());
}

void UncollectedOrbsPresenter::OnOpenShop(shop::ShopTab tab, std::string orbId) {
  _tradeAnalytics.LogGetMoreClickedFromUrv(orbId);
  // The second argument keeps the popups open, so the player can return from the shop to the orbs.
  _shop.OpenInTabWithHistory(tab, false);
}

void UncollectedOrbsPresenter::OnOddsInfoPressed() {
  std::vector<int> orbIds;
  // Passes the ids of the orbs on offer now, not of those that the player holds.
  for (const auto& each : _trades.GetTradingCostsForOrbs()) orbIds.push_back(each.second.OrbId);
  _viewManager.OpenView(views::ViewDefinitions::OrbOddsInformationView, {.Payload = views::Payload(std::move(orbIds))});
}

void UncollectedOrbsPresenter::CloseView() {
  // Only needed after a collection was started. A popup that was just looked at, or whose first
  // fetch failed, closes without another request.
  if (_mustFetchOrbsAgain) _refresh.Execute();
  ClosablePresenter::CloseView();
}

// Undoes both steps of Initialize. They happen before the list arrives, so this also fits a popup
// that never showed an orb.
void UncollectedOrbsPresenter::Dispose() {
  _uiState.UpdateState(app::UIState::UncollectedRewards, false);
  _interactions.StopRecording();
}

}  // namespace qs::rewards
