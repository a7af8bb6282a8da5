/*
 * Shows one game of an objective and turns clicks on its two buttons into events for the owning
 * list item. SetGameValues sets everything in one pass, except for the icon, which arrives later
 * through LoadGameIcon.
 */
#include "client/features/missions/screen/items/game_item_view.h"

#include "client/core/utils/currency_format_util.h"
#include "client/features/missions/screen/items/load_game_icon.h"

namespace qs::missions {
namespace {

void SetAllShown(const RefList<GameObject>& objects, bool isShown) {
  for (const auto& each : objects) each->SetActive(isShown);
}

}  // namespace

void GameItemView::SetGameValues(const ActiveObjective& objective, const std::shared_ptr<GameInfo>& game) {
  Spawn(LoadGameIcon(game->GameIcon(), GameIcon, MissionArtworkSpinner, MissionArtworkLoadingFailed));
  GameName->SetText(game->GameName);
  const int points = game->ZarnelRequired;
  TargetValue->SetText(utils::CurrencyFormatUtil::Format(points, effects::CollectionItemType::Zarnel, false, false));
  // Without a template for this asset name the container gets no icon.
  if (const auto& icon = MissionAssets->GetIconTemplate(objective.MissionAssetName)) {
    icon.Create(MissionIconContainer.Get());
  }
  SetAllShown(LockedObjects, game->IsLocked);
  SetAllShown(UnlockedObjects, !game->IsLocked);
  SetAllShown(CurrentGameHighlight, game->IsCurrentGame);
  // The handlers copy the id and the points, so they don't keep the game alive.
  PlayButton->Clicked += {this, [this, id = game->GameId] { GameSelected(id); }};
  LockedButton->Clicked += {this, [this, points] { ShowZarnelLockedTooltip(points, LockedButton->Rect()); }};
}

}  // namespace qs::missions
