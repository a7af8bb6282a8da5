/*
 * Gathers contributions to the banks as pending entries until a caller takes them. They come from
 * a bank's Progressed event or from the end of a spin, and both paths meet in AddProgress, which
 * raises ProgressAdded. Listening starts when the banks data raises Initialised. Reset stops the
 * spin listener and empties both stores.
 */
#include "client/features/piggybank/impl/piggy_bank_contribution_progress_model.h"

#include <algorithm>

#include "api/piggy_banks/records.h"
#include "client/features/piggybank/impl/piggy_banks_data.h"
#include "client/features/slots/unified_player.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;

}  // namespace

void PiggyBankContributionProgressModel::Initialize() {
  _banks.Initialised += {this, &PiggyBankContributionProgressModel::OnBanksInitialised};
}

void PiggyBankContributionProgressModel::Reset() {
  // The next banks subscribe again, and a spin must count once.
  _player.SpinEnded -= {this, &PiggyBankContributionProgressModel::OnSpinEnded};
  _pending.clear();
  _full.clear();
}

// A soft restart drops these banks, and the subscriptions with them.
void PiggyBankContributionProgressModel::OnBanksInitialised() {
  for (const auto& bank : _banks.PiggyBanks()) {
    bank->Progressed += {this, &PiggyBankContributionProgressModel::AddProgress};
    // A bank that is full from the start counts as full before its first contribution.
    if (bank->IsFull()) _full.insert(bank->ContributionType());
  }
  _player.SpinEnded += {this, &PiggyBankContributionProgressModel::OnSpinEnded};
}

// Every bet adds to the coins bank, and a lost one to the Zarnel bank too.
void PiggyBankContributionProgressModel::OnSpinEnded(slots::SpinEndedPayload spin) {
  if (!_player.IsPlaying()) return;
  for (const auto& bank : _banks.PiggyBanks()) {
    const ContributionType type = bank->ContributionType();
    if (type == ContributionType::Coins || (type == ContributionType::Zarnel && spin.WinAmount == 0)) {
      AddProgress(*bank);
    }
  }
}

void PiggyBankContributionProgressModel::AddProgress(const IPiggyBank& bank) {
  const ContributionType type = bank.ContributionType();
  // Read before the set changes. The contribution that fills a bank gives false in the entry, and
  // the next one gives true if the bank is still full.
  const bool wasFull = _full.contains(type);
  if (bank.IsFull()) {
    _full.insert(type);
  } else {
    _full.erase(type);
  }
  const PiggyBankProgress progress{type, wasFull && bank.IsFull()};
  const auto pending = std::ranges::find(_pending, type, &PiggyBankProgress::ContributionType);
  if (pending == _pending.end()) {
    _pending.push_back(progress);
  } else {
    *pending = progress;
  }
  // Raised after the entry is stored, so a listener can take it at once.
  ProgressAdded(type);
}

bool PiggyBankContributionProgressModel::IsAnyPendingProgress(ContributionType type) const {
  return std::ranges::count(_pending, type, &PiggyBankProgress::ContributionType) > 0;
}

// Removes the entry, so a second call returns nothing until the next contribution.
std::optional<PiggyBankProgress> PiggyBankContributionProgressModel::ProcessPendingProgress(ContributionType type) {
  const auto pending = std::ranges::find(_pending, type, &PiggyBankProgress::ContributionType);
  if (pending == _pending.end()) return {};
  const PiggyBankProgress progress = *pending;
  _pending.erase(pending);
  return progress;
}

}  // namespace qs::piggybank
