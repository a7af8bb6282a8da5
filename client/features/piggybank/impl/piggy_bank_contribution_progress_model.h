/*
 * Keeps the latest contribution for each type of bank until it is taken, and notes which banks
 * were full at that point. IsAnyPendingProgress only looks, while ProcessPendingProgress hands the
 * entry over and forgets it.
 */
#pragma once

#include <set>
#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/piggybank/piggy_bank_contribution_progress_model.h"

namespace qs::slots {
class IUnifiedPlayer;
struct SpinEndedPayload;
}  // namespace qs::slots

namespace qs::piggybank {

class IPiggyBank;
class PiggyBanksData;

class PiggyBankContributionProgressModel final : public Model, public IPiggyBankContributionProgressModel {
 public:
  void Initialize() override;
  // Leaves the Initialised subscription in place, so the next banks are picked up without another
  // Initialize.
  void Reset() override;

  bool IsAnyPendingProgress(api::piggy_banks::ContributionType type) const override;
  std::optional<PiggyBankProgress> ProcessPendingProgress(api::piggy_banks::ContributionType type) override;

 private:
  void OnBanksInitialised();
  void OnSpinEnded(slots::SpinEndedPayload spin);
  void AddProgress(const IPiggyBank& bank);

  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  PiggyBanksData& _banks = Inject<PiggyBanksData>();
  std::vector<PiggyBankProgress> _pending;             // one for each type at most
  std::set<api::piggy_banks::ContributionType> _full;  // at their latest contribution
};

}  // namespace qs::piggybank
