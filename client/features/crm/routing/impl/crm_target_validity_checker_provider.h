/*
 * Declares the check on whether a CRM target may be offered, with the features that it consults.
 * It holds references to them and stores no results, so the same target can pass now and fail
 * later, for example when its event ends. Callers use IsValid or, for banners, the stricter
 * IsValidForBanner; the private tests each cover one aspect of a target.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/crm/crm_target_validity_checker_provider.h"

namespace qs::charms {
class ICharmsModel;
}
namespace qs::collectables {
class ICollectablesModel;
}
namespace qs::crash {
class ICrashGameModel;
}
namespace qs::golden_cases {
class IGoldenCasesModel;
}
namespace qs::jackpot_tower {
class IJackpotTowerModel;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::marketing {
class IRewardedAdsService;
}
namespace qs::missions {
class IMissionProgressPackModel;
}
namespace qs::offers {
class IDialADealModel;
class IRollingOfferModel;
}  // namespace qs::offers
namespace qs::seasons {
class ISeasonalChallengesModel;
}
namespace qs::views {
class IRootViewManager;
}
namespace qs::zarnel {
class IZarnelWheelBonusModel;
class IZarnelWheelModel;
}  // namespace qs::zarnel

namespace qs::crm {

// Asks the features at the moment of each call.
class CrmTargetValidityCheckerProvider final : public Object, public ICrmTargetValidCheckerProvider {
 public:
  using Target = std::shared_ptr<api::crm::ICrmTarget>;

  // False means not now rather than never: CrmTileModel postpones such an item and asks again when
  // it comes back.
  bool IsValid(const Target& target) const override;
  // Whatever passes here has passed IsValid too, so callers needn't ask both.
  bool IsValidForBanner(const Target& target) const override;

 private:
  // The name comes from a collectible target or from the ElementId of a live event's screen.
  bool IsEventRunning(const std::string& internalName) const;
  bool IsScreenAvailable(const api::crm::ICrmGameUiTarget& target) const;
  // Of a target that can have others within it. Tests fewer features than IsScreenAvailable.
  bool IsScreenWithinAvailable(const Target& target) const;
  // The subtype is the ElementId of the wheel's screen. It selects the bonus whose item the target
  // has to grant.
  bool IsWheelAvailable(const Target& target, const std::string& bonusSubtype) const;
  bool CanShowAdWithin(const Target& target) const;
  bool CanOpenFromBanner(const Target& target) const;

  charms::ICharmsModel& _charms = Inject<charms::ICharmsModel>();
  collectables::ICollectablesModel& _collectables = Inject<collectables::ICollectablesModel>();
  crash::ICrashGameModel& _crashGame = Inject<crash::ICrashGameModel>();
  golden_cases::IGoldenCasesModel& _goldenCases = Inject<golden_cases::IGoldenCasesModel>();
  jackpot_tower::IJackpotTowerModel& _jackpotTower = Inject<jackpot_tower::IJackpotTowerModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  marketing::IRewardedAdsService& _rewardedAds = Inject<marketing::IRewardedAdsService>();
  missions::IMissionProgressPackModel& _progressPack = Inject<missions::IMissionProgressPackModel>();
  offers::IDialADealModel& _dialADeal = Inject<offers::IDialADealModel>();
  offers::IRollingOfferModel& _rollingOffer = Inject<offers::IRollingOfferModel>();
  seasons::ISeasonalChallengesModel& _seasonalChallenges = Inject<seasons::ISeasonalChallengesModel>();
  views::IRootViewManager& _rootViews = Inject<views::IRootViewManager>();
  zarnel::IZarnelWheelBonusModel& _wheelBonuses = Inject<zarnel::IZarnelWheelBonusModel>();
  zarnel::IZarnelWheelModel& _wheel = Inject<zarnel::IZarnelWheelModel>();
};

}  // namespace qs::crm
