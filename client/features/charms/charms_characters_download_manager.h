#pragma once

namespace qs::charms {

// Keeps the bundles of the charms' characters.
class ICharmsCharactersDownloadManager {
 public:
  virtual ~ICharmsCharactersDownloadManager() = default;
  virtual void UnloadAllCharmsCharacters() = 0;
};

}  // namespace qs::charms
