/*
 * Tells whether a collected letter of the jackpot set still has to be presented to the player. The
 * letters come from the current album, and a key in the persistent store marks each one that was
 * seen. SetItemUpgradeSeen() writes that key, after which the letter no longer counts.
 */
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"

#include <algorithm>
#include <string>

#include "api/collectables/records.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/domain/album.h"

namespace qs::collectables {
namespace {

// Item 7 gets the key "7_Jackpot". Reading and writing share this function; with another format,
// stored marks would no longer be found.
std::string StoreKeyOf(const Item& item) { return std::to_string(item.Id()) + "_Jackpot"; }

}  // namespace

bool CollectablesJackpotItemUpgradeHelper::IsJackpotItemUpgradeAvailable() const {
  const auto album = CollectablesExtensions::GetCurrentAlbum(_collectables.Data());
  const auto letters = album ? CollectablesExtensions::GetJackpotSet(album->Sets()) : nullptr;
  // Without an album or a jackpot set, letters is null and the answer is false.
  return letters && std::ranges::any_of(letters->Items(), [this](const auto& item) {
           return item->State() == api::collectables::ItemState::Collected && !IsItemUpgradeSeen(*item);
         });
}

bool CollectablesJackpotItemUpgradeHelper::IsItemUpgradeSeen(const Item& item) const {
  return _store.ContainsKey(StoreKeyOf(item));
}

void CollectablesJackpotItemUpgradeHelper::SetItemUpgradeSeen(const Item& item) {
  // Only the presence of the key matters, so the key serves as its own value.
  _store.AddOrUpdateKeyAndValue(StoreKeyOf(item), StoreKeyOf(item));
}

}  // namespace qs::collectables
