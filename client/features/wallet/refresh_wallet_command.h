#pragma once

namespace qs::wallet {

// Sets all displayed balances to the server balances.
class IRefreshWalletCommand {
 public:
  virtual ~IRefreshWalletCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::wallet
