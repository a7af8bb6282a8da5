#include "client/features/missions/screen/items/global_mission_list_item_view.h"

#include <algorithm>

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/mission_reward_multiplier.h"

namespace qs::missions {

constexpr AnimatorHash kExpand = "Expand";
constexpr AnimatorHash kCollapse = "Collapse";

void GlobalMissionListItemView::Initialize(const std::shared_ptr<ActiveObjective>& objective,
                                           const std::shared_ptr<const MissionRewardMultiplier>& multiplier,
                                           const TemplateRef<GameObject>& iconTemplate,
                                           bool useQuantityForCollectableCards) {
  // Only the texts are set, because SetObjective would also load the icon of the first game.
  SetObjectiveTexts(*objective);
  RewardsScrollView->UseQuantityForCollectables = useQuantityForCollectableCards;
  RewardsScrollView->SetRewards(rewards::WrappedRewardExtension::ToWrappedRewards(objective->Objective->Rewards),
                                multiplier);
  ObjectiveProgress->SetProgress(objective->Progress);
  CallToActionButton->Owner().SetActive(!AreAllGamesLocked(*objective));
  SetCallToActionButton(*objective, *CallToActionButton);
  if (iconTemplate && objective->MissionType == MissionDisplayType::DailyMission) {
    iconTemplate.Create(MissionIconContainer.Get());
  }
  ListGames(*objective);
}

void GlobalMissionListItemView::ListGames(const ActiveObjective& objective) {
  const int count = static_cast<int>(objective.Games.size());
  const auto& texts = *utils::ApplicationFacade::Instance().LocalizationManager;
  GamesCountText->SetText(texts.Translate(SlotsCountLocaleKey, count));
  // Connected before the early return below, so the list with too many games can be opened as
  // well.
  ChooseGamesButton->Clicked += {this, &GlobalMissionListItemView::ToggleExpansion};
  if (count > MaxGamesToDisplay) {
    return GameInstances->SetGameItemViews({&TooManyGamesTemplate.Create(GameItemsContainer.Get())});
  }

  // A copy is reordered, so the objective keeps its own order. The current game moves to the front
  // and the others stay in sequence: A, B, C with C current becomes C, A, B.
  auto games = objective.Games;
  std::ranges::stable_partition(games, &GameInfo::IsCurrentGame);
  std::vector<Handle<GameObject>> items;
  for (const auto& each : games) {
    GameItemView& item = GameItemTemplate.Create(GameItemsContainer.Get());
    item.SetGameValues(objective, each);
    // OnGameSelected is virtual, so a derived item reports its own interactions for games picked
    // from the list too.
    item.GameSelected += {this, [this](int gameId) { OnGameSelected(gameId); }};
    item.ShowZarnelLockedTooltip +=
        {this, [this](int points, RectTransform& pressed) { ShowZarnelLockedTooltip(points, pressed); }};
    items.emplace_back(&item.Owner());
  }
  GameInstances->SetGameItemViews(std::move(items));
}

void GlobalMissionListItemView::ToggleExpansion() {
  const bool wasExpanded = GameInstances->IsExpanded();
  // The triggers are named after the button's own look: it offers to expand a collapsed list.
  if (ChooseGamesButtonAnimator) ChooseGamesButtonAnimator->SetTrigger(wasExpanded ? kExpand : kCollapse);
  GameInstances->SetIsExpanded(!wasExpanded);
  // Raised for opening only, with this item's rectangle rather than the list's.
  if (!wasExpanded) ExpansionHappened(Rect());
}

}  // namespace qs::missions
