/*
 * Stands in for a CRM item in tests. The CRM itself is read from JSON by the real reader, so its
 * delivery method and target are genuine records, while time left, images and reports are plain
 * public fields. Its promises are already fulfilled, so callers continue without waiting.
 */
#pragma once

#include <string>

#include "api/crm/records.h"
#include "api/runtime/reader.h"
#include "base/event.h"
#include "base/promise_utils.h"
#include "client/features/crm/crm_item.h"

namespace qs::crm {

// A CRM whose time left the test sets. It counts the actions reported to it.
class FakeCrmItem final : public ICrmItem {
 public:
  // `more` are further members of the CRM: R"("priority": 5)".
  FakeCrmItem(const std::string& offerId, const std::string& deliveryMethodJson, const std::string& more = {})
      : _crm(api::Read<api::crm::Crm>(R"({"offer_id": ")" + offerId + R"(", "delivery_method": )" + deliveryMethodJson +
                                      (more.empty() ? "" : ", ") + more + "}")) {}

  std::shared_ptr<api::crm::ICrm> Crm() const override { return _crm; }
  std::shared_ptr<api::crm::ICrmDeliveryMethod> DeliveryMethod() const override { return _crm->DeliveryMethod; }
  TimeSpan TimeLeft() const override { return Left; }
  std::shared_ptr<IPromise<>> Shown(CrmAction action) override {
    // The comparison adds 1 for Primary and 0 for other actions, so a Secondary report does not
    // make IsShown true.
    TimesShown += action == CrmAction::Primary;
    return FulfilledPromise();
  }
  std::shared_ptr<const CrmAssets> Assets() const override { return Images; }
  bool IsShown() const override { return TimesShown > 0; }
  std::shared_ptr<IPromise<>> Clicked(CrmClickData data, CrmAction) override {
    Clicks.push_back(std::move(data));
    return FulfilledPromise();
  }
  std::shared_ptr<IPromise<>> Closed(CrmAction action) override {
    TimesClosed += action == CrmAction::Primary;
    // Raised on each close, also when the action is not Primary and the count stays as it was.
    // Listeners see the updated count.
    OnClosed();
    return FulfilledPromise();
  }

  TimeSpan Left = TimeSpan::FromHours(3);
  // Null until a test sets it, as for a CRM without loaded assets.
  std::shared_ptr<const CrmAssets> Images;
  std::vector<CrmClickData> Clicks;
  int TimesShown = 0;
  int TimesClosed = 0;
  Event<> OnClosed;

 private:
  const std::shared_ptr<api::crm::ICrm> _crm;
};

}  // namespace qs::crm
