#pragma once

#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_card.h"
#include "client/features/offers/rolling_offer_model.h"

namespace qs::app {
class IFeatureFlagsModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::missions {
class IMissionsModel;
struct Mission;
struct Objective;
}  // namespace qs::missions
namespace qs::rewards {
class IUncollectedRewardsModel;
}

namespace qs::offers {

class RollingOfferStoreModel;

// The backend sends the chain as a mission, with an objective for each card.
class RollingOfferModel final : public Model, public IRollingOfferModel {
 public:
  static constexpr std::size_t kMinimumCards = 3;

  void Initialize() override;
  void Reset() override;

  bool IsRollingOfferEnabled() const override;
  // These three keep their values when the offer ends, because its screen may still be open.
  DateTime EndTime() const override { return _endTime; }
  int MissionId() const { return _missionId; }
  const std::string& DynamicMarketingLogoUrl() const { return _logoUrl; }

  // New objects each time. None is unlocked yet: that is up to the screen.
  RollingOfferCards RollingOfferCardsData() const;

 private:
  void OnMissionsUpdated();
  DateTime EndOf(const missions::Mission& mission) const;
  std::shared_ptr<RollingOfferCardData> MakeCard(const missions::Objective& objective) const;
  bool IsClaimed(const missions::Objective& objective) const;

  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IUncollectedRewardsModel& _uncollected = Inject<rewards::IUncollectedRewardsModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  RollingOfferStoreModel& _store = Inject<RollingOfferStoreModel>();

  std::shared_ptr<missions::Mission> _mission;  // null if there is none
  DateTime _endTime;
  int _missionId = 0;
  std::string _logoUrl;
};

}  // namespace qs::offers
