/*
 * Declares the model behind the deals menu, which receives offers as a CRM model and shows them to
 * other features through IBannerCrmsCollectorModel. The overridden private methods connect it to
 * the deliveries and clear it, and the remaining ones carry an item from its arrival to its place
 * in the map and out again.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/time.h"
#include "client/features/crm/routing/abstract_crm_model.h"
#include "client/features/offers/banner_crms_collector_model.h"

namespace qs::app {
class IAlarmScheduler;
class IFeatureFlagsModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::crm {
class ICrmTargetValidCheckerProvider;
}

namespace qs::offers {

class IRollingOfferModel;

class BannerCrmsCollectorModel final : public crm::AbstractCrmModel, public IBannerCrmsCollectorModel {
 public:
  void Reset() override;
  const Banners& CrmBanners() const override { return _banners; }
  void RemoveSpecialOfferCrm(const std::string& offerId) override;

  // What the menu lists: the most important offers, the one that expires next first.
  std::vector<std::shared_ptr<CrmBannerData>> GetPrioritizedCrmBanners() const;
  // Takes the offer off the list whatever its delivery kind, unlike RemoveSpecialOfferCrm.
  void RemoveCrm(const crm::ICrmItem& item);

 private:
  void SubscribeToCrms() override;
  void ForgetCrms() override;
  void OnCrm(const std::shared_ptr<crm::ICrmItem>& item);
  void OnCrmRemoved(const std::shared_ptr<crm::ICrmItem>& item) { RemoveCrm(*item); }
  void List(const std::shared_ptr<crm::ICrmItem>& item);
  // Does not list the banner or start its count; List does both.
  std::shared_ptr<CrmBannerData> MakeBanner(const std::shared_ptr<crm::ICrmItem>& item) const;
  void CountDown();
  void Remove(const std::string& offerId);

  crm::ICrmTargetValidCheckerProvider& _targets = Inject<crm::ICrmTargetValidCheckerProvider>();
  IRollingOfferModel& _rollingOffer = Inject<IRollingOfferModel>();
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::IServerTimeProvider& _clock = Inject<app::IServerTimeProvider>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();

  // Holds one banner for each offer id, and only offers that had a valid target and time left when
  // they were listed.
  Banners _banners;
};

}  // namespace qs::offers
