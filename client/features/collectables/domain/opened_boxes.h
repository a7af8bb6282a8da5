#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/collectables/forward.h"
#include "api/shared/forward.h"
#include "client/features/collectables/domain/item.h"

namespace qs::collectables {

// What one box gave.
struct OpenedBoxItem {
  api::shared::BoxModifierCategory BoxModifierCategory{};
  ItemList NewItems;      // the player did not have them before
  ItemList AllItems;      // null for a card that the album does not know
  ItemList SpecialItems;  // special cards and wildcards
  RewardList AdditionalRewards;
};

// What the boxes gave that the player opened together.
struct OpenedBoxes {
  int AlbumId = 0;
  std::int64_t AdditionalDuplicatePoints = 0;  // gained
  std::int64_t SpecialDuplicatePoints = 0;     // the new balance
  std::vector<OpenedBoxItem> OpenedBoxItems;
  std::vector<std::shared_ptr<api::collectables::IDuplicateUpdates>> DuplicateUpdates;
};

}  // namespace qs::collectables
