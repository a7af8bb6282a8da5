/*
 * Lets a set whose items are all maxed be completed, unless the season has ended. A shared
 * TryExecuteAction finds the set and runs the checks, while subclasses decide which set it is and
 * how its completion starts. Subscribing also watches the set found at that moment, so that an
 * update of it can lead to another try. The current set gets a popup, and the jackpot set goes to
 * a command.
 */
#include "client/features/collectables/handlers/collectables_set_complete_handlers.h"

#include <algorithm>

#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using views::ViewDefinitions;

bool CollectablesSetCompleteHandler::TryExecuteAction() {
  if (_seasonEnd.SeasonEnded()) return false;  // the backend would refuse it
  const auto set = FindSet();
  if (!set || !CollectablesExtensions::AreAllItemsMaxed(*set) || !IsReady(*set)) return false;
  CompleteSet(set);
  return true;
}

void CollectablesSetCompleteHandler::Subscribe() {
  // The subscription belongs to the set found now. If another set becomes current, it is watched
  // once Subscribe runs again.
  _watched = FindSet();
  if (_watched) TryOn(_watched->Updated);
}

std::shared_ptr<Set> CollectablesCurrentSetCompleteHandler::FindSet() const {
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  return album ? CollectablesExtensions::GetSet(*album, _collectables.CurrentSetId()) : nullptr;
}

void CollectablesCurrentSetCompleteHandler::CompleteSet(const std::shared_ptr<Set>& set) {
  if (ViewManagerCollectablesHomeExtensions::IsRewardPackRevealOpen(_viewManager) ||
      _viewManager.IsViewOpen(*ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup) ||
      _viewManager.IsViewOpen(*ViewDefinitions::CollectablesSetCompletePopup)) {
    // TryExecuteAction still returns true after this, so the handlers behind this one stay held
    // back while one of these screens is open.
    return;
  }
  ViewManagerCollectablesHomeExtensions::ShowCollectablesSetCompletePopup(_viewManager, set);
}

std::shared_ptr<Set> CollectablesJackpotsSetCompleteHandler::FindSet() const {
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  return album ? CollectablesExtensions::GetJackpotSet(album->Sets()) : nullptr;
}

void CollectablesJackpotsSetCompleteHandler::CompleteSet(const std::shared_ptr<Set>& set) { _complete.Execute(set); }

bool CollectablesHomeJackpotsSetCompleteHandler::IsReady(const Set& set) const {
  // One letter that the player has not yet seen light up is enough to put the completion off.
  return std::ranges::all_of(set.Items(), [this](const auto& letter) { return _letters.IsItemUpgradeSeen(*letter); });
}

}  // namespace qs::collectables
