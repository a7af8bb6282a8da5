/*
 * Extends the single-game item with a list of game views that opens below a button. The list's
 * content is created during Initialize, and its animation is left to the GameItemsHolder, which
 * also holds the expanded state that ToggleExpansion reads and flips.
 */
#pragma once

#include "client/features/missions/screen/items/game_item_view.h"
#include "client/features/missions/screen/items/game_items_holder.h"
#include "client/features/missions/screen/items/mission_list_item_view.h"
#include "engine/motion/animator.h"

namespace qs::missions {

// A daily mission's objective for several games. The player can open a list of them.
class GlobalMissionListItemView : public MissionListItemView {
 public:
  static constexpr widgets::LocalizableKey SlotsCountLocaleKey{"GLOBAL_MISSIONS:SLOTS"};

  Ref<GameObject> MissionIconContainer{"_missionIconContainer"};
  TemplateRef<GameItemView> GameItemTemplate{"_gameItemTemplate"};
  // One instance of this takes the place of the whole list, not just of the games beyond the
  // limit.
  TemplateRef<GameObject> TooManyGamesTemplate{"_tooManyGamesTemplate"};
  Ref<GameObject> GameItemsContainer{"_gameItemsContainer"};
  Ref<Button> ChooseGamesButton{"_chooseGamesButton"};
  Ref<Animator> ChooseGamesButtonAnimator{"_chooseGamesButtonAnimator", Presence::Optional};
  Ref<GameItemsHolder> GameInstances{"_gameInstances"};
  // The limit is inclusive: with 4, four games are listed one by one, while five show only the
  // TooManyGamesTemplate.
  Setting<int> MaxGamesToDisplay{"_maxGamesToDisplay", 4};
  Ref<Text> GamesCountText{"_gamesCountText"};

  void Initialize(const std::shared_ptr<ActiveObjective>& objective,
                  const std::shared_ptr<const MissionRewardMultiplier>& multiplier,
                  const TemplateRef<GameObject>& iconTemplate, bool useQuantityForCollectableCards) override;
  void ToggleExpansion();

 private:
  void ListGames(const ActiveObjective& objective);
};

}  // namespace qs::missions
