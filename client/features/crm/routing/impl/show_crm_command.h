/*
 * Declares the command that opens the popup of a CRM and the one that ends a CRM whose popup
 * cannot open. The first calls the second through its interface, so either can be replaced in the
 * container without the other.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/crm/show_crm_command.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::views {
class IQuellstarOrientationManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::crm {

class CrmAnalyticsModel;
class ICrmModel;
class ICrmPayload;
class ICrmTargetValidCheckerProvider;
class IVariableCrmModel;

// The item must not be null, because Execute uses it without a check.
class CloseCrmOnFailureCommand final : public Object, public ICloseCrmOnFailureCommand {
 public:
  void Execute(std::shared_ptr<ICrmItem> item) override;

 private:
  ICrmModel& _crmModel = Inject<ICrmModel>();
  CrmAnalyticsModel& _analytics = Inject<CrmAnalyticsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
};

class ShowCrmCommand final : public Object, public IShowCrmCommand {
 public:
  // The texture may be null, and is then read from the item's own assets. The callback must be
  // callable, since a failure runs it directly.
  void Execute(std::shared_ptr<ICrmItem> item, std::shared_ptr<Texture> secondaryTexture, Action onShow) override;

 private:
  // Both Try methods return false only while nothing is open and the callback is unused. Keep that
  // order, or Execute would run the callback a second time.
  bool TryShowPopup(const std::shared_ptr<ICrmItem>& item, std::shared_ptr<Texture> texture, const Action& onShow);
  bool TryShowVariableCrm(const std::shared_ptr<ICrmItem>& item, std::shared_ptr<Texture> texture,
                          const Action& onShow);

  Container& _container = Inject<Container>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  IVariableCrmModel& _variableCrms = Inject<IVariableCrmModel>();
  ICrmTargetValidCheckerProvider& _availability = Inject<ICrmTargetValidCheckerProvider>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  ICloseCrmOnFailureCommand& _close = Inject<ICloseCrmOnFailureCommand>();
};

}  // namespace qs::crm
