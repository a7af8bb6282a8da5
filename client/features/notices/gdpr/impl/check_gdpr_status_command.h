/*
 * Declares the command that waits for data protection consent during loading. It links the consent
 * service, which decides when to ask, with the view manager and the notices, which do the asking.
 * The popup and its confirmation are kept between the calls, because the click arrives after
 * ShowPopup has returned.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/promise.h"
#include "client/features/notices/gdpr/check_gdpr_status_command.h"

namespace qs::notices {
class IPlayerNoticesModel;
class IShowPlayerNoticeCommand;
}  // namespace qs::notices
namespace qs::tutorials {
class IFtueNextGenModel;
}
namespace qs::views {
class IQuellstarViewManager;
struct ViewDefinition;
}  // namespace qs::views

namespace qs::notices::gdpr {

class IGdprService;

class CheckGdprStatusCommand final : public Object, public ICheckGdprStatusCommand {
 public:
  Task<> Execute() override;

 private:
  // Returns a promise that stays pending until the player confirms.
  std::shared_ptr<IPromise<>> ShowPopup();
  void OnConfirmed();
  bool IsNextGen() const;

  IGdprService& _service = Inject<IGdprService>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  tutorials::IFtueNextGenModel& _ftueNextGen = Inject<tutorials::IFtueNextGenModel>();
  IPlayerNoticesModel& _notices = Inject<IPlayerNoticesModel>();
  IShowPlayerNoticeCommand& _showNotice = Inject<IShowPlayerNoticeCommand>();
  std::shared_ptr<const views::ViewDefinition> _popup;  // null until the player was asked
  // Belongs to the latest popup. OnConfirmed completes it, except when it shows a notice instead.
  std::shared_ptr<IPromise<>> _confirmation;
};

}  // namespace qs::notices::gdpr
