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
namespace qs::views {
class CommandFactory;
}
namespace qs::zarnel {
class IZarnelWheelBonusModel;
}

namespace qs::offers {

class BannerCrmsCollectorModel;

class OpenDealsMenuItemCommand final : public app::DisposableCommand, public IOpenDealsMenuItemCommand {
 public:
  void Execute(std::shared_ptr<crm::ICrmItem> crmItem) override;

 private:
  void OpenFeature(const std::shared_ptr<crm::ICrmItem>& item);
  void OpenWheel(const std::shared_ptr<crm::ICrmItem>& item);
  // Returns the command that opens the item's feature. An offer that pays nothing ends only once the screen is open, so
  // that the player can try again after a failure.
  template <class Command>
  std::shared_ptr<Command> CommandFor(const std::shared_ptr<crm::ICrmItem>& item);
  Task<> ShowPopup(std::shared_ptr<crm::ICrmItem> item);

  BannerCrmsCollectorModel& _offers = Inject<BannerCrmsCollectorModel>();
  crm::ICrmModel& _crmModel = Inject<crm::ICrmModel>();
  crm::CrmAnalyticsModel& _analytics = Inject<crm::CrmAnalyticsModel>();
  zarnel::IZarnelWheelBonusModel& _wheelBonuses = Inject<zarnel::IZarnelWheelBonusModel>();
  views::CommandFactory& _commands = Inject<views::CommandFactory>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::offers
