#pragma once

#include "client/features/missions/active_objective.h"
#include "client/features/missions/mission_assets_config.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::missions {

// One of the games in which an objective can be played.
class GameItemView final : public Component {
 public:
  Event<int> GameSelected;                             // with the game's id
  Event<int, RectTransform&> ShowZarnelLockedTooltip;  // the points that unlock it, and where the player pressed

  Ref<GameObject> MissionIconContainer{"_missionIconContainer"};
  Ref<Image> GameIcon{"_gameIcon"};
  Ref<Text> GameName{"_gameName"};
  Ref<Button> PlayButton{"_playButton"};
  Ref<Text> TargetValue{"_targetValue"};
  Ref<Button> LockedButton{"_lockedButton"};
  RefList<GameObject> LockedObjects{"_lockedObjects"};
  RefList<GameObject> UnlockedObjects{"_unlockedObjects"};
  RefList<GameObject> CurrentGameHighlight{"_currentGameHighlight"};
  Asset<MissionAssetsConfig> MissionAssets{"_missionAssetsConfig"};
  Ref<GameObject> MissionArtworkSpinner{"_missionArtworkSpinner"};
  Ref<GameObject> MissionArtworkLoadingFailed{"_missionArtworkLoadingFailed"};

  void SetGameValues(const ActiveObjective& objective, const std::shared_ptr<GameInfo>& game);
};

}  // namespace qs::missions
