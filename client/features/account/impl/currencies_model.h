/*
 * Keeps one balance per currency name, filled by OnPlayer from the data router's player records
 * and emptied on a soft restart or a change of account.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

#include "api/shared/forward.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"
#include "client/features/account/currencies_model.h"

namespace qs::account {

class CurrenciesModel final : public Model, public ICurrenciesModel {
 public:
  CurrenciesModel();
  void Reset() override { _currencies.clear(); }

  std::int64_t GetServerBalance(const std::string& currencyType) const override;

 private:
  struct Balance {
    std::int64_t Value = 0;
    // None if neither the currency nor its record had a version. The next record then replaces the
    // balance unconditionally.
    std::optional<int> UpdateVersion;
  };

  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);

  std::unordered_map<std::string, Balance> _currencies;
  GameAccountWatch _account;
};

}  // namespace qs::account
