/*
 * Gives the screen's items a common route from a click to the GameSelected event, together with an
 * optional timer and button description. A button handler calls OnGameSelected, which attaches the
 * interaction to report, so a derived item can change what is reported without wiring its buttons
 * anew.
 */
#pragma once

#include "client/features/missions/screen/items/mission_list_item_properties.h"
#include "client/features/missions/screen/mission_list_item_views.h"
#include "client/features/missions/timers/mission_timer_view.h"
#include "client/gui/widgets/localizable.h"

namespace qs::missions {

// The base of all items of the missions screen.
class BaseMissionListItemView : public MissionListItemProperties, public virtual IMissionListItemView {
 public:
  static constexpr const char* MissionInteraction = "mission_play_clicked";
  static constexpr widgets::LocalizableKey StartButtonKey{"MISSION_CHASE:START_BUTTON_TEXT"};
  static constexpr widgets::LocalizableKey PlayButtonKey{"MISSIONS:PLAY"};

  Ref<MissionTimerView> TimedMissionObjectiveTimer{"_timedMissionObjectiveTimer", Presence::Optional};
  Ref<widgets::Localizable> CallToActionButtonDescription{"_callToActionButtonDescription", Presence::Optional};

  void InitialiseTimedObjective(const std::shared_ptr<TimedMissionObjectiveTimerViewModel>& timer) override;

 protected:
  // Override this to report other interactions. Click handlers should come through here, since
  // raising GameSelected directly would bypass the override.
  virtual void OnGameSelected(int gameId) { GameSelected(gameId, {{MissionInteraction}}); }
  void SetCallToActionDescription(bool isTimerRunning);
  // Makes the button play the objective's first game, if it has one.
  void PlayFirstGameOnClick(const ActiveObjective& objective);
};

}  // namespace qs::missions
