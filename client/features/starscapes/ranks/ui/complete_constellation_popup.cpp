/*
 * Shows a completed constellation and takes the player onward after the claim. The view locks its
 * button and raises an event; the presenter then refreshes the rewards, closes the popup, opens
 * the next view and counts the rewards. The drawing is downloaded alongside, so the claim doesn't
 * wait for it. Both tasks may outlast the popup and check for that before they touch it.
 */
#include "client/features/starscapes/ranks/ui/complete_constellation_popup.h"

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/seasons/battle_passes/battle_passes_model.h"
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/data/sector.h"
#include "client/features/starscapes/models/starscapes_complete_constellation_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::starscapes {

void CompleteConstellationPopupView::Initialize() {
  _claimButton->Clicked += {this, &CompleteConstellationPopupView::OnClaimClicked};
}

void CompleteConstellationPopupView::OnClaimClicked() {
  // Locked before the event is raised, so a second tap can't start another claim.
  _claimButton->Interactable = false;
  ClaimRewardButtonClicked();
}

void CompleteConstellationPopupView::ShowConstellationLoadingState(const Constellation& constellation) {
  // Temporal constellations get no rank widget. For the others it is created at the container's
  // place and added as a subview.
  if (!constellation.IsTemporal()) {
    auto& widget = _rankWidgetTemplate.Create(&_rankWidgetContainerTransform->Owner());
    widget.Rect().SetPosition(_rankWidgetContainerTransform->Position());
    AddSubView(widget);
  }
  _constellationLoader->ShowLoadingState();
  _rewardsListView->SetRewards(constellation.Rewards());
}

void CompleteConstellationPopupPresenter::Initialize() {
  // A rise may have happened before the popup opened or may come while it is open. The first is
  // asked for here, the second is caught by the handler below.
  _isRankLevelUp = _battlePasses.IsRankLevelUp();
  _battlePasses.BattlePassNewStarscapesRankReached += {this, [this] { _isRankLevelUp = true; }};
  View().ClaimRewardButtonClicked += {this, [this] { Spawn(Claim()); }};
  View().ShowConstellationLoadingState(*_constellation);
  Spawn(ShowDrawing());
}

// Without its drawing, the constellation can still be claimed.
Task<> CompleteConstellationPopupPresenter::ShowDrawing() {
  // Taken before the first wait, so that it can tell after the wait whether the popup was closed
  // meanwhile.
  const CancellationToken closed = Token();
  const auto download = _assets.GetStarscapesConstellationConfiguration(*_constellation);
  download.Ignore();
  co_await download.Ended();
  // Result() is read only once the download is known to have succeeded, and the view is used only
  // if it is still open.
  if (download.IsFailed() || download.IsCancelled() || closed.IsCancelled()) co_return;
  View().ShowCompletedConstellation(*_constellation, download.Result());
}

// The refresh is for the orbs. If it fails, the other rewards are counted all the same.
Task<> CompleteConstellationPopupPresenter::Claim() {
  const CancellationToken closed = Token();
  const auto refresh = ToTask(_refreshRewards.Execute());
  refresh.Ignore();
  co_await refresh.Ended();
  // A failed refresh passes this check on purpose. Only a cancelled one, or a closed popup, ends
  // the claim here.
  if (closed.IsCancelled() || refresh.IsCancelled()) co_return;
  CloseView();
  OpenNextView();
  SynchroniseRewards();
}

void CompleteConstellationPopupPresenter::OpenNextView() {
  // The level-up comes in addition to the next view, so there is no return after it.
  if (_isRankLevelUp) _showLevelUp.Execute();
  if (_constellation->IsTemporal()) {
    // IsTemporal() has been checked, because the cast gives null for a constellation of another
    // type.
    return _openConstellation.Execute(std::dynamic_pointer_cast<TemporalConstellation>(_constellation));
  }
  _openSector.Execute({_constellation->GetSector()});
}

// After the claim, or when another popup replaces this one before.
void CompleteConstellationPopupPresenter::SynchroniseRewards() {
  const RewardList rewards = _completion.TakeRewards(_constellation);
  // Without rewards, the balance is left alone and no event is raised.
  if (rewards.empty()) return;
  _collection.SynchroniseRewards(rewards, /*collectAllByType=*/true);
  _gems.SynchronizeDisplayBalance();
  // The event is raised for packs. Coins alone are synchronised without it.
  if (rewards::UncollectedRewardsUtilities::AnyWithType(rewards, rewards::RewardType::RewardPack)) {
    _completion.CompleteConstellationRewardsClaimed();
  }
}

}  // namespace qs::starscapes
