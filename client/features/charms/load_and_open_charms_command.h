#pragma once

#include <string>

namespace qs::charms {

enum class CharmsDestinationView { HUB, SHARDS, FRAGMENT_REVEAL };

// Shows the charms loading screen, which then opens the destination.
class ILoadAndOpenCharmsCommand {
 public:
  virtual ~ILoadAndOpenCharmsCommand() = default;
  virtual void Execute(std::string sourceLocation, CharmsDestinationView destination) = 0;
};

}  // namespace qs::charms
