/*
 * Declares the command that loads the dial and opens its screen. Execute is the way in,
 * LoadCatalog tolerates a device without payments, and Report shows what went wrong. The
 * collaborators are injected when the command is created and held by reference, so they have to
 * outlive it.
 */
#pragma once

#include <exception>

#include "base/cancellation.h"
#include "client/core/app/disposable_command.h"
#include "client/features/offers/open_dial_a_deal_command.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::offers {

class DialADealModel;

class OpenDialADealCommand final : public app::DisposableCommand, public IOpenDialADealCommand {
 public:
  Task<> Execute(std::string sourceLocation, std::shared_ptr<crm::ICrmItem> bannerCrm) override;

 private:
  Task<> LoadCatalog(CancellationToken token);
  void Report(std::exception_ptr failure);

  // The class itself and not IDialADealModel, because HasValidCatalog and LoadFeatureBundle are
  // declared on the class.
  DialADealModel& _model = Inject<DialADealModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::offers
