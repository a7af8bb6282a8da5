#pragma once

#include <memory>
#include <vector>

#include "client/features/collectables/collectables_extensions.h"

namespace qs::collectables {

// The cards of a set, a page each, and what their pages have in common.
struct CollectablesItemsDetailViewConfiguration {
  std::vector<std::shared_ptr<Item>> SetItems;
  std::vector<bool> ShouldShowItemUpgrade;  // of each card
  CollectablesAlbumSetType SetType = CollectablesAlbumSetType::Bronze;
  int SelectedItemId = 0;
  bool IsPrestigeEnabled = false;
  bool CanPlayerUpgradeToPrestige = false;
  int SetReplay = 1;  // 1 when the set is collected for the first time

  bool IsPrestige() const { return SetType == CollectablesAlbumSetType::Prestige; }
  bool IsPrestigeReplay() const { return IsPrestige() && SetReplay > 1; }
  // Whether the cards come from a set before this one.
  bool IsPreviousSetAvailable() const { return SetType > CollectablesAlbumSetType::Bronze && !IsPrestigeReplay(); }
};

}  // namespace qs::collectables
