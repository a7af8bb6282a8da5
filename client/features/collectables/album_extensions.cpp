#include "client/features/collectables/album_extensions.h"

#include "client/features/collectables/collectables_extensions.h"

namespace qs::collectables {

std::shared_ptr<IBoxTier> AlbumExtensions::GetBoxTierForBoxTierId(const std::shared_ptr<const IAlbum>& album,
                                                                  int boxTierId) {
  if (!album) return nullptr;
  return album->BoxTiers().First([&](const auto& tier) { return tier->Id() == boxTierId; });
}

bool AlbumExtensions::IsCurrentSetAndJackpotSetComplete(const std::shared_ptr<const IAlbum>& album, int currentSetId) {
  if (!album) return false;
  const auto currentSet = album->Sets().First([&](const auto& set) { return set->Id() == currentSetId; });
  if (!currentSet || !currentSet->Items().All([](const auto& item) { return IsItemCollected(*item); })) return false;

  const auto jackpotSet = CollectablesExtensions::GetJackpotSet(album->Sets());
  return jackpotSet && jackpotSet->IsCompleted();
}

bool AlbumExtensions::IsTradePossibleForAlbum(const std::shared_ptr<const IAlbum>& album, int currentSetId) {
  return album && !IsCurrentSetAndJackpotSetComplete(album, currentSetId);
}

bool AlbumExtensions::IsItemCollected(const IItem& item) {
  return item.State() == ItemState::Collected || item.State() == ItemState::Shown;
}

}  // namespace qs::collectables
