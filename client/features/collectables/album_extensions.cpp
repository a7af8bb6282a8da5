/*
 * Answers questions about an album that may be null: which box tier has an id, and whether trading
 * still makes sense. Trading is ruled out by a null album, or once the current set and the jackpot
 * set are both complete.
 */
#include "client/features/collectables/album_extensions.h"

#include <algorithm>

#include "base/seq.h"
#include "client/features/collectables/collectables_extensions.h"
#include "client/features/collectables/domain/album.h"

namespace qs::collectables {

std::shared_ptr<BoxTier> AlbumExtensions::GetBoxTierForBoxTierId(const std::shared_ptr<const Album>& album,
                                                                 int boxTierId) {
  if (!album) return nullptr;
  return Seq(album->BoxTiers()).First([boxTierId](const auto& tier) { return tier->Id() == boxTierId; });
}

bool AlbumExtensions::IsCurrentSetAndJackpotSetComplete(const std::shared_ptr<const Album>& album, int currentSetId) {
  const auto currentSet = album ? album->FindSet(currentSetId) : nullptr;
  // Judges the set by the state of each item. A set without items would pass, as all_of is true
  // for an empty range.
  if (!currentSet || !std::ranges::all_of(currentSet->Items(), [](const auto& item) {
        return CollectablesExtensions::IsCompleted(item->State());
      })) {
    return false;
  }
  const auto jackpotSet = CollectablesExtensions::GetJackpotSet(album->Sets());
  // Without a jackpot set the answer is false, so trading stays possible.
  return jackpotSet && jackpotSet->IsCompleted();
}

bool AlbumExtensions::IsTradePossibleForAlbum(const std::shared_ptr<const Album>& album, int currentSetId) {
  return album && !IsCurrentSetAndJackpotSetComplete(album, currentSetId);
}

}  // namespace qs::collectables
