/*
 * Keeps the restrictions of the last loaded game and compares what they allow at a given level
 * with the current window. The two queries change nothing; UnlockNewLevel passes the new limits to
 * the player.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/bet_restriction_provider.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {

class BetRestrictionService final : public Object, public IBetRestrictionsService {
 public:
  void SetBetRestrictions(std::shared_ptr<const BetRestrictionProvider> provider) override {
    _restrictions = std::move(provider);
  }

  bool WillUnlockNewMinBetLevel(int userLevel) const override {
    const auto bets = _unifiedPlayer.BetConfiguration();
    if (!_restrictions || !bets) return false;
    // The limit is rounded to a rung as in SetMinMaxBets before comparing. With rungs 10 and 20, a
    // minimum that rises from 12 to 15 stays at 20 and unlocks nothing.
    return bets->FindClosestBetGreaterOrEqual(_restrictions->GetMinBet(userLevel)) != bets->MinBet();
  }

  bool WillUnlockNewMaxBetLevel(int userLevel) const override {
    const auto bets = _unifiedPlayer.BetConfiguration();
    if (!_restrictions || !bets) return false;
    // A difference in either direction counts, so a lower maximum also returns true.
    return bets->FindClosestBetLessOrEqual(_restrictions->GetMaxBet(userLevel)) != bets->MaxBet();
  }

  void UnlockNewLevel(int userLevel) override {
    if (!_restrictions) return;
    _unifiedPlayer.SetMinMaxBets(_restrictions->GetMinBet(userLevel), _restrictions->GetMaxBet(userLevel));
  }

 private:
  IUnifiedPlayer& _unifiedPlayer = Inject<IUnifiedPlayer>();
  std::shared_ptr<const BetRestrictionProvider> _restrictions;  // null before the first load
};

}  // namespace qs::slots
