#pragma once

namespace qs::wallet {

// Lets all counters jump to what the player has.
class IRefreshWalletCommand {
 public:
  virtual ~IRefreshWalletCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::wallet
