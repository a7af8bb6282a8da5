#pragma once

#include <memory>

#include "client/features/collectables/album.h"

namespace qs::collectables {

// The album may be null.
struct AlbumExtensions {
  static std::shared_ptr<IBoxTier> GetBoxTierForBoxTierId(const std::shared_ptr<const IAlbum>& album, int boxTierId);
  static bool IsCurrentSetAndJackpotSetComplete(const std::shared_ptr<const IAlbum>& album, int currentSetId);
  static bool IsTradePossibleForAlbum(const std::shared_ptr<const IAlbum>& album, int currentSetId);
  static bool IsItemCollected(const IItem& item);
};

}  // namespace qs::collectables
