#pragma once

namespace qs::charms {

// Downloads the bundles of the charms screens before the player opens them.
class ICharmsAssetsPreloadCommand {
 public:
  virtual ~ICharmsAssetsPreloadCommand() = default;
  // Does nothing if charms are switched off.
  virtual void ExecuteAndForget() = 0;
};

}  // namespace qs::charms
