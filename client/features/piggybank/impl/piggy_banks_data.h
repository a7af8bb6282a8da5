#pragma once

#include <memory>
#include <vector>

#include "api/payments/forward.h"
#include "client/core/wiring/model.h"
#include "client/features/piggybank/piggy_bank_model.h"

namespace qs::piggybank {

class PiggyBank;

// The player's banks, one for each type of contribution. The piggy bank models share them. A bank of a type that is
// newer than this client is passed over, because no screen can show it.
class PiggyBanksData final : public Model, public IPiggyBanksReader {
 public:
  using Catalogs = std::vector<std::shared_ptr<api::payments::ICatalog>>;

  void Reset() override;

  const std::vector<api::piggy_banks::ContributionType>& SupportedContributionTypes() const override { return _types; }
  const std::vector<std::shared_ptr<IPiggyBank>>& PiggyBanks() const override { return _banks; }
  // They sell the listed banks. One can be null.
  const Catalogs& PiggyBankCatalogs() const { return _catalogs; }

  // Keeps the banks that the backend no longer lists.
  void Update(const api::piggy_banks::PiggyBanksResponse& answer);
  // Takes each of the push messages.
  template <class Message>
  void UpdateBank(const Message& message);

  void CacheSupportedPiggyBankTypes();
  // The player has bought it. The bundle changes nothing here: its banks start again when they are fetched next.
  void ResetPiggyBank(PiggyBankType type);

 private:
  // Creates the bank if there is none.
  std::shared_ptr<PiggyBank> BankOf(api::piggy_banks::ContributionType type);

  std::vector<api::piggy_banks::ContributionType> _types;
  std::vector<std::shared_ptr<IPiggyBank>> _banks;  // each is a PiggyBank
  Catalogs _catalogs;
};

}  // namespace qs::piggybank
