#pragma once

#include "client/features/missions/active_objective.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::missions {

// The parts with which every item of the missions screen shows its objective. A template needs only those that its kind
// of item uses.
class MissionListItemProperties : public Component {
 public:
  Ref<Text> ObjectiveNameText{"ObjectiveNameText", Presence::Optional};
  Ref<Image> MissionArtwork{"MissionArtwork", Presence::Optional};
  Ref<GameObject> MissionArtworkSpinner{"MissionArtworkSpinner", Presence::Optional};
  Ref<GameObject> MissionArtworkLoadFailed{"MissionArtworkLoadFailed", Presence::Optional};
  Ref<Button> CallToActionButton{"CallToActionButton", Presence::Optional};
  Ref<Text> TargetValue{"TargetValue", Presence::Optional};  // the points that unlock a game
  Ref<Button> LockedButton{"LockedButton", Presence::Optional};
  Ref<GameObject> ObjectiveDetailPanel{"ObjectiveDetailPanel", Presence::Optional};
  Ref<GameObject> ObjectiveLockedPanel{"ObjectiveLockedPanel", Presence::Optional};
  Ref<CanvasGroup> ContentCanvasGroup{"ContentCanvasGroup", Presence::Optional};
  RefList<GameObject> CurrentGameHighlightedObjects{"CurrentGameHighlightedObjects"};
  Setting<float> DisabledAlpha{"DisabledAlpha", 0.5f};

  void SetObjective(const ActiveObjective& objective);

 protected:
  // Without the icon of the objective's game.
  void SetObjectiveTexts(const ActiveObjective& objective);

  // An objective without games counts as locked.
  static bool AreAllGamesLocked(const ActiveObjective& objective);
  // The fewest points that unlock one of the games; nullopt without games.
  static std::optional<int> ZarnelToUnlock(const ActiveObjective& objective);
};

}  // namespace qs::missions
