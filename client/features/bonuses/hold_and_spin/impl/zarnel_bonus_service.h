/*
 * Declares the service that holds the player's hold-and-spin record, prices its wait, and collects
 * or skips it through the shared bonus store.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/bonuses/hold_and_spin/zarnel_bonus_service.h"

namespace qs::bonuses {

class IBonusService;

class ZarnelBonusService final : public Model, public IZarnelBonusService {
 public:
  ZarnelBonusService();
  // Drops the record but keeps the subscription, so the next update of the store fills the
  // property again.
  void Reset() override { _bonus.Set(nullptr); }

  collections::IBindableProperty<std::shared_ptr<api::bonuses::IZarnelBonus>>& Bonus() override { return _bonus; }
  void RefreshBonuses() override;
  Task<std::shared_ptr<const ZarnelBonusCollectionResult>> Collect() override;
  std::int64_t GetUnlockBonusDiamondValue(int secondsLeft) const override;
  int GetTimeOfNextStep(double secondsLeft) const override;
  Task<> SkipBonusCoolDownTime() override;

 private:
  void OnBonusDataUpdated();
  int ReadyBonuses() const;

  // Initialised before the constructor's body, which subscribes to it.
  IBonusService& _bonuses = Inject<IBonusService>();
  collections::MutableBindableProperty<std::shared_ptr<api::bonuses::IZarnelBonus>> _bonus;
};

}  // namespace qs::bonuses
