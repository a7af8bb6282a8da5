#pragma once

#include <string>

namespace qs::slots {

// Allows the clean-up to delete a folder. One policy's consent is enough.
class ISlotCleanupPolicy {
 public:
  virtual ~ISlotCleanupPolicy() = default;

  virtual bool CanDeleteCompressedAsset(const std::string& directoryPath) const = 0;
  virtual bool CanDeleteDecompressedAsset(const std::string& directoryPath) const = 0;
};

// Deletes the files of slot games. Both methods stop at the first IoException and pass it on.
class ISlotCleanupService {
 public:
  virtual ~ISlotCleanupService() = default;

  // Deletes what a policy allows, and the least recently used archives above the size limit. A loader calls it after
  // registering the files of its game and before downloading them.
  virtual void DeleteOldAssets() = 0;
  // Deletes the archives and the unpacked files of the game that is being opened.
  virtual void DeleteSelectedGameAssets() = 0;
};

}  // namespace qs::slots
