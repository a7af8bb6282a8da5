/*
 * Keeps the shared list of banks in step with the backend. Update takes a whole listing and
 * UpdateBank a single push message. Both find or create the bank through BankOf and change it
 * before Updated fires, so listeners see the new state.
 */
#include "client/features/piggybank/impl/piggy_banks_data.h"

#include "api/piggy_banks/records.h"
#include "client/features/piggybank/impl/piggy_bank.h"
#include "client/features/piggybank/piggy_bank_store_model.h"

namespace qs::piggybank {

using api::piggy_banks::ContributionType;

void PiggyBanksData::Reset() {
  _types.clear();
  _banks.clear();
  _catalogs.clear();
}

void PiggyBanksData::Update(const api::piggy_banks::PiggyBanksResponse& answer) {
  _catalogs.clear();
  for (const auto& each : answer.PiggyBanks) {
    // A missing type is treated like an unknown one, and the catalog of such a bank is left out
    // too.
    const auto type = each->ContributionType.value_or(ContributionType::Unknown);
    if (type == ContributionType::Unknown) continue;
    BankOf(type)->Update(*each);
    _catalogs.push_back(each->Catalog);
  }
  Updated();
}

template <class Message>
void PiggyBanksData::UpdateBank(const Message& message) {
  if (message.ContributionType == ContributionType::Unknown) return;
  BankOf(message.ContributionType)->Update(message);
  Updated();
}

// The template's body is visible only in this file, so each message type needs an instantiation
// here for its callers to link.
template void PiggyBanksData::UpdateBank(const api::piggy_banks::PiggyBankUpdate&);
template void PiggyBanksData::UpdateBank(const api::piggy_banks::PiggyBankProgress&);
template void PiggyBanksData::UpdateBank(const api::piggy_banks::PiggyBankReset&);

void PiggyBanksData::CacheSupportedPiggyBankTypes() {
  _types.clear();
  for (const auto& each : _banks) _types.push_back(each->ContributionType());
  Initialised();
}

void PiggyBanksData::ResetPiggyBank(PiggyBankType type) {
  // Must come before the conversion, which throws for the bundle.
  if (type == PiggyBankType::Bundle) return;
  if (const auto bank = GetPiggyBank(PiggyBankExtensions::ToContributionType(type))) {
    std::static_pointer_cast<PiggyBank>(bank)->Break();
  }
  // Fires even if the player has no bank of this type.
  OnReset(type);
}

std::shared_ptr<PiggyBank> PiggyBanksData::BankOf(ContributionType type) {
  if (const auto known = GetPiggyBank(type)) return std::static_pointer_cast<PiggyBank>(known);
  const auto bank = std::make_shared<PiggyBank>(type);
  _banks.push_back(bank);
  return bank;
}

}  // namespace qs::piggybank
