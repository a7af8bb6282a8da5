/*
 * Fills the rank widget from the battle pass and keeps its notification up to date. It subscribes
 * first and then loads in the background: refresh the status if the view asks for it, choose the
 * ranks to show, fetch the badge and configure the view. Each wait is followed by a check that the
 * widget has not been closed. A missing pass or rank disables the button, while a failed badge
 * download opens the reload popup.
 */
#include "client/features/starscapes/ranks/ui/starscapes_rank_widget_presenter.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/seasons/battle_passes/battle_pass.h"
#include "client/features/seasons/battle_passes/battle_passes_model.h"
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"
#include "client/features/starscapes/assets/starscapes_template_asset.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/ranks/ui/rank_error_popup.h"

namespace qs::starscapes {

void StarscapesRankWidgetPresenter::Initialize() {
  // The subscriptions precede the load, so a rank reached or a reward collected while it is
  // waiting is not missed.
  _battlePasses.BattlePassNewStarscapesRankReached += {this, &StarscapesRankWidgetPresenter::OnNewRankReached};
  _uncollectedRewards.Updated += {this, &StarscapesRankWidgetPresenter::CountUncollectedRewards};
  View().RanksButtonClicked += {this, [this] { _openRanks.Execute(); }};
  Spawn(Load());
  // The player has opened orbs there, and comes back.
  if (_home.IsStarscapesRanksViewOpen()) _openRanks.Execute();
}

Task<> StarscapesRankWidgetPresenter::Load() {
  // Taken before the first wait, so that the check afterwards refers to this opening of the
  // widget.
  const CancellationToken closed = Token();
  if (View().IsServiceUpdateNeeded) {
    try {
      co_await _battlePasses.GetStatus();
    } catch (...) {
      // A failure after closing is of no interest to the player, so it ends here without a report.
      if (closed.IsCancelled()) co_return;
      _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()));
      co_return;
    }
  }
  // Closing can also coincide with a successful refresh, and then there is no view left to fill.
  if (!closed.IsCancelled()) co_await Configure();
}

Task<> StarscapesRankWidgetPresenter::Configure() {
  const CancellationToken closed = Token();
  const auto pass = FindStarscapesBattlePass(_battlePasses);
  if (!pass) co_return ShowNoRank("No Starscapes Battle Pass found.");
  const bool isRankLevelUp = _battlePasses.IsRankLevelUp();  // not on the map, which has just fetched the new rank
  // Has to come before View().Configure, which reads the unlocked state to choose the progress
  // text and the animation.
  if (isRankLevelUp) View().CompleteLevel(*pass);
  const ShownRanks ranks = ChooseShownRanks(*pass, isRankLevelUp);
  if (!ranks.Current) co_return ShowNoRank("No Starscapes Battle Pass Level found.");
  const auto badge = _assets.GetRankAsset(ranks.Current->AssetId);
  badge.Ignore();
  // Waits for the end of the download, whatever the outcome. The checks below then tell cancelled,
  // failed and successful apart, and the result is read only after them.
  co_await badge.Ended();
  if (closed.IsCancelled() || badge.IsCancelled()) co_return;
  // Passes the token on, because the popup waits another frame, in which the screen can still
  // close.
  if (badge.IsFailed()) co_return co_await OpenRankErrorPopup(_viewManager, _home, closed);
  View().Configure(ranks, *pass, badge.Result()->Template);
  // Counted again here because the notification is part of the badge. Updates that came before the
  // badge existed had nothing to show.
  CountUncollectedRewards();
}

void StarscapesRankWidgetPresenter::ShowNoRank(const char* reason) {
  Log::Warn(this, reason);
  // This also hides the loading spinner, which would otherwise keep turning.
  View().SetRanksButtonActive(false);
}

void StarscapesRankWidgetPresenter::OnNewRankReached() {
  // Only records the unlocked state. The texts and the animation change with the next Configure.
  if (const auto pass = FindStarscapesBattlePass(_battlePasses)) View().CompleteLevel(*pass);
}

void StarscapesRankWidgetPresenter::CountUncollectedRewards() {
  View().UpdateUncollectedRewards(
      static_cast<int>(std::ranges::count_if(_uncollectedRewards.UncollectedRewards(), [](const auto& each) {
        // Rewards from other sources and those already collected do not count, so they cannot
        // light the notification.
        return each->Source == rewards::RewardSourceType::BattlePass && !each->Collected;
      })));
}

}  // namespace qs::starscapes
