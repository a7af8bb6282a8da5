#pragma once

#include <memory>

#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/offers/open_deals_menu_item_command.h"

namespace qs::crm {
class CrmAnalyticsModel;
class ICrmModel;
}  // namespace qs::crm
namespace qs::errors {
class IErrorReporter;
}
namespace qs::golden_cases {
class IOpenGoldenCasesCommand;
}
namespace qs::zarnel {
class IOpenZarnelWheelCommand;
class IZarnelWheelBonusModel;
}  // namespace qs::zarnel

namespace qs::offers {

class BannerCrmsCollectorModel;
class IOpenDialADealCommand;
class IOpenRollingOfferCommand;

class OpenDealsMenuItemCommand final : public app::DisposableCommand, public IOpenDealsMenuItemCommand {
 public:
  void Execute(std::shared_ptr<crm::ICrmItem> crmItem) override;

 private:
  void OpenFeature(const std::shared_ptr<crm::ICrmItem>& item);
  void OpenWheel(const crm::ICrmItem& item);
  Task<> ShowPopup(std::shared_ptr<crm::ICrmItem> item);

  BannerCrmsCollectorModel& _offers = Inject<BannerCrmsCollectorModel>();
  crm::ICrmModel& _crmModel = Inject<crm::ICrmModel>();
  crm::CrmAnalyticsModel& _analytics = Inject<crm::CrmAnalyticsModel>();
  zarnel::IZarnelWheelBonusModel& _wheelBonuses = Inject<zarnel::IZarnelWheelBonusModel>();
  zarnel::IOpenZarnelWheelCommand& _openWheel = Inject<zarnel::IOpenZarnelWheelCommand>();
  IOpenRollingOfferCommand& _openRollingOffer = Inject<IOpenRollingOfferCommand>();
  IOpenDialADealCommand& _openDialADeal = Inject<IOpenDialADealCommand>();
  golden_cases::IOpenGoldenCasesCommand& _openGoldenCases = Inject<golden_cases::IOpenGoldenCasesCommand>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::offers
