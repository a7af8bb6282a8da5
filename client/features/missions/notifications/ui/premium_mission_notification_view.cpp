/*
 * Fills in the premium mission banner and picks the template for it. A
 * PremiumMissionNotificationType drives both choices: the text key in SetDescription and the view
 * in GetPremiumMissionNotificationTemplate. The banner checks for a press on each update and then
 * dismisses itself.
 */
#include "client/features/missions/notifications/ui/premium_mission_notification_view.h"

#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::missions {

void PremiumMissionNotificationView::SetDescription(PremiumMissionNotificationType type) {
  switch (type) {
    case PremiumMissionNotificationType::Available:
      return _descriptionText->Translate(PremiumMissionAvailableNotificationKey);
    case PremiumMissionNotificationType::Unlocked:
      return _descriptionText->Translate(PremiumMissionUnlockedNotificationKey);
    case PremiumMissionNotificationType::PreRequisiteObjectiveProgress:
      return _descriptionText->Translate(PreRequisiteObjectiveProgressNotificationKey);
  }
}

void PremiumMissionNotificationView::OnUpdate(float) {
  if (Engine::Current().Get<InputSystem>().PrimaryPressed()) Dismiss();
}

const PremiumMissionNotificationView& PremiumMissionsNotificationTemplateSource::GetPremiumMissionNotificationTemplate(
    PremiumMissionNotificationType type) const {
  if (type == PremiumMissionNotificationType::Available) return _premiumMissionAvailableNotificationView.Original();
  if (type == PremiumMissionNotificationType::Unlocked) return _premiumMissionUnlockedNotificationView.Original();
  // Progress on a prerequisite objective ends up here, as does any value that matches neither test
  // above.
  return _premiumMissionProgressNotificationView.Original();
}

}  // namespace qs::missions
