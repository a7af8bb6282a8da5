/*
 * Reports balances and additions for the one currency named in the constructor. A player record
 * gives a full balance, from the list of currencies or else from a legacy field, while a reward
 * announcement gives an addition. Versions keep a late record from bringing back an older balance.
 * They are forgotten when the account changes, since they can't be compared between accounts.
 */
#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "api/shared/forward.h"
#include "base/container.h"
#include "base/time.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/wallet/wallet_service.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::wallet {

// Extracts one currency from the player data and the reward announcements that the backend sends.
class WalletService : public Model, public virtual IWalletService {
 public:
  void Initialize() override;
  // The next record is then applied even if its version is lower than the last one of the former
  // account.
  void Reset() override { _lastUpdateVersion = kNoVersion; }

 protected:
  explicit WalletService(std::string_view currencyName) : _currencyName(currencyName) {}

  // Reads the balance from the legacy field that was used before the player had a list of currencies.
  virtual std::optional<std::int64_t> TryExtractingLegacyBalance(api::shared::IPlayer& player) const { return {}; }

 private:
  static constexpr int kNoVersion = -1;

  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  // With a last version of 7, a record with 6 is dropped and one with 8 is applied; another 7 is
  // applied only if MayHaveAddedTwice(). A record without a version is applied and leaves the last
  // version as it was.
  void Apply(std::int64_t balance, std::optional<int> version);
  bool MayHaveAddedTwice() const;
  // Sums the matching rewards, so one event raises at most one addition, and none if the sum is
  // zero.
  void OnEventAction(const std::shared_ptr<api::shared::IEventActionTriggered>& action);

  // Only a view, so the text must outlive the service. The derived classes pass string literals.
  const std::string_view _currencyName;
  int _lastUpdateVersion = kNoVersion;
  std::optional<TimeSpan> _lastAddition;  // since that version
  account::GameAccountWatch _account;
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

class CoinWalletService final : public WalletService, public ICoinWalletService {
 public:
  CoinWalletService() : WalletService("coins") {}

 private:
  std::optional<std::int64_t> TryExtractingLegacyBalance(api::shared::IPlayer& player) const override;
};

class ZarnelWalletService final : public WalletService, public IZarnelWalletService {
 public:
  ZarnelWalletService() : WalletService("zarnel") {}

 private:
  // Empty if the record has no Zarnel part; the balance then stays as it was.
  std::optional<std::int64_t> TryExtractingLegacyBalance(api::shared::IPlayer& player) const override;
};

// Has no legacy field, so a player record that doesn't list this currency changes nothing. The
// same holds for diamonds and both kinds of shards.
class GemWalletService final : public WalletService, public IGemWalletService {
 public:
  GemWalletService() : WalletService("gems") {}
};

class DiamondWalletService final : public WalletService, public IDiamondWalletService {
 public:
  DiamondWalletService() : WalletService("diamonds") {}
};

class NormalShardsWalletService final : public WalletService, public INormalShardsWalletService {
 public:
  NormalShardsWalletService() : WalletService("normal_shards") {}
};

class SpecialShardsWalletService final : public WalletService, public ISpecialShardsWalletService {
 public:
  SpecialShardsWalletService() : WalletService("special_shards") {}
};

}  // namespace qs::wallet
