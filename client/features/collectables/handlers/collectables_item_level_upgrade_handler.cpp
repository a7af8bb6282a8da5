/*
 * Looks through the current set for cards that have the points for their next level, and passes
 * them to a callback. The list is rebuilt on each try and can be read afterwards, even if the try
 * returned false because CanUpgradeItemLevels held it back.
 */
#include "client/features/collectables/handlers/collectables_item_level_upgrade_handler.h"

#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"

namespace qs::collectables {

bool CollectablesItemLevelUpgradeHandler::TryExecuteAction() {
  _upgradableItems.clear();
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  const auto set = album ? CollectablesExtensions::GetSet(*album, _collectables.CurrentSetId()) : nullptr;
  // The list is already cleared, so without an album or a set it stays empty.
  if (!set) return false;
  for (const auto& item : set->Items()) {
    const auto level = CollectablesExtensions::GetCurrentItemLevel(*item);
    // Reaching the points exactly is enough: with a level of 10 points, 10 collected points count
    // and 9 do not.
    if (level && !CollectablesExtensions::IsCompleted(item->State()) && item->CollectedPoints() >= level->Points()) {
      _upgradableItems.push_back(item);
    }
  }
  if (_upgradableItems.empty() || _upgrades.CanUpgradeItemLevels()) return false;
  _onUpgradable(_upgradableItems);
  return true;
}

}  // namespace qs::collectables
