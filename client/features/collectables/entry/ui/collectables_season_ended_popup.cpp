/*
 * Shows the end of a season with a detail panel from the season's assets, and leads the player out
 * of the cards when he closes it. ShowDetail runs at once and again when assets have been loaded,
 * because the panel may be missing at first; the view keeps the first panel it gets. The
 * leaderboard decides which panel is asked for and also fills its rows.
 */
#include "client/features/collectables/entry/ui/collectables_season_ended_popup.h"

#include "api/collectables/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

template class qs::KnownComponent<qs::collectables::CollectablesSeasonEndJackpotLeaderboardView>;

namespace qs::collectables {

// Only adds rows and never removes old ones, so a second call would list the winners twice.
void CollectablesSeasonEndJackpotLeaderboardView::SetupView(const CollectablesJackpotLeaderboard& leaderboard) {
  // The player's own row is found by rank, not by name: if CurrentPlayerRank is 3, it is the item
  // with Rank 3.
  for (const auto& each : leaderboard.Items) {
    ItemTemplate.Create(ItemsParent.Get())
        .SetupView({.PlayerName = each->Name,
                    .PlayerRank = each->Rank,
                    .RealPlayer = true,
                    .CurrentPlayer = each->Rank == leaderboard.CurrentPlayerRank});
  }
}

void CollectablesSeasonEndedPopupView::ShowSeasonEndDetail(const GameObject& panel,
                                                           const CollectablesJackpotLeaderboard& leaderboard) {
  // The container's children serve as the mark that a panel is there, so nothing else may be put
  // into it.
  if (!SeasonSpecificDetailContainer->Children().empty()) return;
  GameObject& detail = Instantiate(panel, SeasonSpecificDetailContainer.Get());
  // A panel may lack this component; the leaderboard is then ignored.
  if (auto* winners = detail.Get<CollectablesSeasonEndJackpotLeaderboardView>()) winners->SetupView(leaderboard);
}

void CollectablesSeasonEndedPopupPresenter::Initialize() {
  IgnoreBackButton = true;
  _assets.OnCollectablesAssetsLoaded += {this, &CollectablesSeasonEndedPopupPresenter::ShowDetail};
  View().CloseClicked += {this, &CollectablesSeasonEndedPopupPresenter::OnCloseClicked};
  // Covers assets that are there already; the subscription covers those that arrive later.
  ShowDetail();
}

// The popup counts as seen when it goes away, not when it opens.
void CollectablesSeasonEndedPopupPresenter::Dispose() { _seasonEnd.SetSeasonEndPopUpSeen(); }

void CollectablesSeasonEndedPopupPresenter::ShowDetail() {
  const auto leaderboard = CollectablesJackpotLeaderboard::Of(_collectables.Data());
  const auto panel = _assets.GetAssetItem(leaderboard.Items.empty() ? DetailAssetName : DetailAssetWithLeaderboardName,
                                          CollectablesAssetType::Default);
  // Without the asset nothing is shown yet, and the next load event tries again.
  if (panel) View().ShowSeasonEndDetail(*panel, leaderboard);
}

// Without its history, the layer does not return to another of the cards' screens.
void CollectablesSeasonEndedPopupPresenter::OnCloseClicked() {
  const std::string& layer = views::ViewDefinitions::CollectablesHome->LayerId;
  // This has to come before the close, which could otherwise bring back the view before it.
  _viewManager.ClearHistory(layer);
  _viewManager.CloseCurrentViewOnLayer(layer);
  _uiState.UpdateState(app::UIState::CollectablesHome, false);
  CloseView();
}

}  // namespace qs::collectables
