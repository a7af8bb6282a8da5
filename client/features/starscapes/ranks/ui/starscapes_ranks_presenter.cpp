/*
 * Runs the screen of all ranks and, for each of its rows, the claim of that row's rewards. On
 * opening, the battle pass and its uncollected rewards go to the view at once, and the badges
 * follow as their downloads end. A claim is a coroutine that starts with a click on the row's
 * button and normally ends with ClaimRewardsCompleted, on which the list turns its buttons on
 * again. The view can go away while either kind of coroutine waits.
 */
#include "client/features/starscapes/ranks/ui/starscapes_ranks_presenter.h"

#include <utility>

#include "base/promise_bridge.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/seasons/battle_passes/battle_pass.h"
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"
#include "client/features/starscapes/assets/starscapes_template_asset.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/ranks/ui/rank_error_popup.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/waits.h"

namespace qs::starscapes {

using rewards::UncollectedRewardsUtilities;
using views::ViewLayerNames;

void StarscapesRanksPresenter::Initialize() {
  View().CloseClicked += {this, &StarscapesRanksPresenter::CloseView};
  const auto pass = FindStarscapesBattlePass(_battlePasses);
  // This stands before the return below because Configure hides the spinner even without a pass,
  // and before the badges because SetBadge finds only rows that Configure has created.
  View().Configure(pass, UncollectedRewardsUtilities::FilterBySourceTypes(_uncollectedRewards.UncollectedRewards(),
                                                                          {rewards::RewardSourceType::BattlePass}));
  if (!pass) return;
  for (const auto& each : pass->Levels) Spawn(ShowBadge(each));
}

Task<> StarscapesRanksPresenter::ShowBadge(std::shared_ptr<seasons::BattlePassLevel> level) {
  // Taken before the first wait, so that it can be asked afterwards without touching the
  // presenter. The level is a shared pointer by value for a similar reason: the coroutine keeps it
  // alive while it waits.
  const CancellationToken closed = Token();
  const auto badge = _assets.GetRankAsset(View().GetMappedRankAssetId(level->AssetId));
  badge.Ignore();
  co_await badge.Ended();
  if (closed.IsCancelled() || badge.IsCancelled()) co_return;
  if (!badge.IsFailed()) co_return View().SetBadge(level->Level, badge.Result()->Template);
  // Several badges can fail, but only the first failure opens the popup.
  if (!std::exchange(_hasBadgeFailed, true)) co_await OpenRankErrorPopup(_viewManager, _home, closed);
}

void StarscapesRanksPresenter::CloseView() {
  _home.SetStarscapesRanksViewOpen(false);
  BaseClosablePresenter::CloseView();
}

// During a claim, the close button is off.
void StarscapesRanksPresenter::OnBackButtonPressed() {
  if (View().CloseButton->IsInteractable()) BaseClosablePresenter::OnBackButtonPressed();
}

Task<> StarscapesRankPresenter::Claim() {
  rewards::UncollectedRewardsCollectionResult result;
  try {
    result = co_await ToTask(_collection.Collect(View().UncollectedRewards(), View().GetRewardPositions(),
                                                 /*isSequentialAnimationNeeded=*/true,
                                                 /*skipRewardPackCollection=*/false));
  } catch (...) {
    // The player has already been told why.
    if (HasView()) View().ClaimRewardsCompleted();
    co_return;
  }
  // The row keeps its rewards until no collection animation is running any more.
  co_await WaitUntil([this] { return !_flights.HasActiveCollectionAnimation(); }, Token());
  View().SetUncollectedRewards({});
  if (result.IsRewardPackPayloadAvailable()) {
    _viewManager.AddViewToHistoryOnLayer(ViewLayerNames::Popups);  // the reveal returns to it
    // If the reveal starts, the claim ends without ClaimRewardsCompleted, so this code doesn't
    // turn the list's buttons on again. If it doesn't start, the row completes as it does without
    // a payload.
    if (_reveal.Execute(result.Payload)) co_return;
  }
  View().ClaimRewardsCompleted();
}

}  // namespace qs::starscapes
