/*
 * Decides when the introductions to the cards open. The popups share one path: a condition from
 * the subclass, then the stored flag, then the popup itself. The wildcard introductions keep no
 * flag here and ask a tutorial manager whether their step is active. Both kinds return true once
 * they have started something and false when they have nothing to show.
 */
#include "client/features/collectables/handlers/collectables_tutorial_handlers.h"

#include "client/features/account/user_flags_model.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/features/collectables/wild_card_journeys_tutorial_manager.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using tutorials::TutorialEvent;
using views::ViewDefinitions;

// Without the player's flags, the popup would open again and again. Reading an unknown flag logs a warning, so it comes
// last.
bool CollectablesIntroHandler::TryExecuteAction() {
  if (!CanShow() || !_flags.UserFlags().Value() || _flags.GetFlag(_seenFlag, false)) return false;
  // The flag is set before the popup opens, so being shown counts as seen, whether or not the
  // player reads it to the end.
  _flags.SetFlag(_seenFlag, true);
  _viewManager.OpenView(_popup);
  return true;
}

CollectablesShowWelcomeTutorialPopupHandler::CollectablesShowWelcomeTutorialPopupHandler()
    : CollectablesIntroHandler(ViewDefinitions::CollectablesWelcomeTutorialPopup, "collectables_album_tutorial_seen") {}

bool CollectablesShowWelcomeTutorialPopupHandler::CanShow() const {
  return _collectables.Availability().Value()->IsAvailable();
}

CollectablesShowMainTutorialPopupHandler::CollectablesShowMainTutorialPopupHandler()
    : CollectablesIntroHandler(ViewDefinitions::CollectablesMainTutorialPopup, "collectables_set_tutorial_seen") {}

CollectablesTrophiesShowIntroPopupHandler::CollectablesTrophiesShowIntroPopupHandler()
    : CollectablesIntroHandler(ViewDefinitions::CollectablesTrophyIntroPopup,
                               "collectables_trophy_intro_tutorial_seen") {}

bool CollectablesTrophiesShowIntroPopupHandler::CanShow() const {
  // These two screens come first, so the trophies wait for a later try.
  if (ViewManagerCollectablesHomeExtensions::IsRewardPackRevealOpen(_viewManager) ||
      _viewManager.IsViewOpen(*ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup)) {
    return false;
  }
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  // Level upgrades, letters still to light up and unopened boxes all go before the trophies.
  // Without a current album there are no boxes to wait for, so that part of the condition passes.
  return !_upgrades.CanUpgradeItemLevels() && !_letters.IsJackpotItemUpgradeAvailable() &&
         !(album && album->HasUnopenedBoxes());
}

bool CollectablesWildCardsObtainedTutorialHandler::TryExecuteAction() {
  if (!_wildcards.IsFeatureEnabled() || !_tutorial.IsTutorialStepActive(TutorialEvent::WildCardObtained)) return false;
  _tutorial.TryStartTutorial({TutorialEvent::WildCardObtained});
  return true;
}

bool WildCardTooltipTutorialJourneyHandler::TryExecuteAction() {
  if (!_wildcards.IsFeatureEnabled() || !_tutorial.IsTutorialStepActive(TutorialEvent::WildCardTooltip)) return false;
  if (_prestige.CanPlayerUpgradeToPrestige()) {
    // A player who can already move up to prestige does not get this step. Nothing has opened, so
    // the result is false and the handlers after this one get their turn.
    _tutorial.FinishTutorial();
    return false;
  }
  _tutorial.TryStartTutorial({TutorialEvent::WildCardTooltip});
  return true;
}

}  // namespace qs::collectables
