/*
 * Opens the strikes introduction if the strikes are available, the tutorial is not active and the
 * seen flag is unset. Refused attempts are repeated when flags, missions or strikes change.
 */
#include "client/features/zarnel/impl/zarnel_strikes_intro_handler.h"

#include "client/features/account/user_flags_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

bool ZarnelStrikesIntroHandler::TryExecuteAction() {
  if (!_strikes.IsAvailable() || _firstSteps.IsFeatureEnabled()) return false;
  // An unknown flag counts as seen.
  if (_userFlags.GetFlag(kSeenFlag, true)) return false;
  // Set before the popup opens, because the flag's change can itself trigger another attempt,
  // which must find it set.
  _userFlags.SetFlag(kSeenFlag, true);
  _viewManager.OpenView(views::ViewDefinitions::ZarnelStrikesIntroPopup);
  return true;
}

void ZarnelStrikesIntroHandler::Subscribe() {
  TryOn(_userFlags.UserFlags().OnChange);
  TryOn(_missions.MissionsUpdatedPostprocess);
  TryOn(_strikes.ZarnelStrikesUpdated);
}

}  // namespace qs::zarnel
