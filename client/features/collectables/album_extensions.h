/*
 * Declares stateless helpers for albums. The trade check builds on the check for complete sets, so
 * a change to the latter changes when trading is offered.
 */
#pragma once

#include <memory>

namespace qs::collectables {

class Album;
class BoxTier;

// The album may be null.
struct AlbumExtensions {
  static std::shared_ptr<BoxTier> GetBoxTierForBoxTierId(const std::shared_ptr<const Album>& album, int boxTierId);
  static bool IsCurrentSetAndJackpotSetComplete(const std::shared_ptr<const Album>& album, int currentSetId);
  static bool IsTradePossibleForAlbum(const std::shared_ptr<const Album>& album, int currentSetId);
};

}  // namespace qs::collectables
