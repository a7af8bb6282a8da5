#pragma once

#include <cstdint>

#include "base/object.h"
#include "client/features/offers/engagement/ui/bonus_ready_area_view.h"
#include "client/features/offers/engagement_extension_model.h"

namespace qs::bonuses {
class IBonusModel;
}
namespace qs::slots {
class IGamesStorage;
}

namespace qs::offers {

class IOutOfCoinsModel;

// Decides how the lobby offers the free coins. The view must outlive it.
class ClaimButtonStrategy : public Object {
 public:
  virtual void Update() = 0;
  virtual void SetIsCollecting(bool isCollecting) = 0;
  // Whether the backend must be asked again if the player may still have the free coins.
  virtual bool IsRequestDue(std::int64_t balance) { return false; }
  // Whether the rewards that the player has just collected can change the state of the free coins.
  virtual bool IsRefreshDue() { return false; }

 protected:
  ClaimButtonStrategy(BonusReadyAreaView& view, bonuses::IBonusModel& bonuses) : _view(view), _bonuses(bonuses) {}

  void Show(bool areFreeCoinsAvailable, bool areFreeCoinsEnabled);

 private:
  BonusReadyAreaView& _view;
  bonuses::IBonusModel& _bonuses;
};

// Offers the free coins as soon as the backend has them ready.
class ClaimForOutOfCoinsV3 final : public ClaimButtonStrategy {
 public:
  ClaimForOutOfCoinsV3(BonusReadyAreaView& view, bonuses::IBonusModel& bonuses, IOutOfCoinsModel& outOfCoins,
                       slots::IGamesStorage& games, std::int64_t balance);

  void Update() override;
  void SetIsCollecting(bool isCollecting) override { _isCollecting = isCollecting; }
  bool IsRequestDue(std::int64_t balance) override;
  bool IsRefreshDue() override;

 private:
  void OnChanged();

  IOutOfCoinsModel& _outOfCoins;
  slots::IGamesStorage& _games;
  std::int64_t _balance;
  bool _isCollecting = false;
};

// Follows the engagement flow, which leads the player to other coins first.
class ClaimForEngagementExtension final : public ClaimButtonStrategy {
 public:
  ClaimForEngagementExtension(BonusReadyAreaView& view, bonuses::IBonusModel& bonuses,
                              IEngagementExtensionModel& engagement);

  void Update() override;
  void SetIsCollecting(bool isCollecting) override;

 private:
  void OnStateChanged(EngagementExtenstionBonusButtonStates) { Update(); }

  IEngagementExtensionModel& _engagement;
};

}  // namespace qs::offers
