#pragma once

namespace qs::wallet {

// Unlocks and synchronises all wallets but that of the orbs.
class IRefreshWalletCommand {
 public:
  virtual ~IRefreshWalletCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::wallet
