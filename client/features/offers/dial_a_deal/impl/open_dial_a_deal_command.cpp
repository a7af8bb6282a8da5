/*
 * Opens the dial's screen once its catalog and its bundle are there. Execute checks the flag,
 * loads both at once, checks the number of packs and hands the location and the banner to the view
 * as its payload. A failure on the way ends in one report to the player, unless the command was
 * cancelled.
 */
#include "client/features/offers/dial_a_deal/impl/open_dial_a_deal_command.h"

#include <utility>

#include "base/when_all.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_model.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_payload.h"
#include "client/features/store/payment_error_helper.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {
namespace {

// The names tell the monitoring why the offer did not open.
class DialADealDisabledException final : public ExceptionOf<DialADealDisabledException> {
  using ExceptionOf::ExceptionOf;
};
class OpenDialADealException final : public ExceptionOf<OpenDialADealException> {
  using ExceptionOf::ExceptionOf;
};

}  // namespace

Task<> OpenDialADealCommand::Execute(std::string sourceLocation, std::shared_ptr<crm::ICrmItem> bannerCrm) {
  // Taken before the first wait, so the loads, the check after them and the handler below share
  // one token.
  const CancellationToken token = Token();
  try {
    if (!_model.IsFeatureEnabled()) {
      throw DialADealDisabledException("Trying to access Dial a Deal when it is disabled");
    }
    // Lives until the try block is left, so the loading state also ends when a load throws, before
    // the error is reported.
    const views::LoadingProcess loading(_interactions, false);
    co_await WhenAll({LoadCatalog(token), _model.LoadFeatureBundle({}, token)});
    // The loads may finish although the command was cancelled meanwhile, and then no view may
    // open.
    token.ThrowIfCancelled();
    if (!_model.HasValidCatalog()) throw OpenDialADealException("Failure Opening Dial a Deal - Invalid Catalog");
    _viewManager.OpenView(
        views::ViewDefinitions::DialADealMainView,
        {.Payload = views::Payload(DialADealPayload{std::move(sourceLocation), std::move(bannerCrm)})});
    ScreenOpened();
  } catch (...) {
    // Cancelling surfaces as an exception as well, but it is no failure to tell the player about.
    if (!token.IsCancelled()) Report(std::current_exception());
  }
}

// On a device that refuses payments, the player can still look at the packs that were loaded earlier.
Task<> OpenDialADealCommand::LoadCatalog(CancellationToken token) {
  try {
    co_await _model.LoadCatalogs({}, std::move(token));
  } catch (...) {
    // Refused payments are swallowed, and other failures go on to Execute. If no packs were loaded
    // earlier, HasValidCatalog then stops the opening.
    if (!store::PaymentErrorHelper::IsPaymentDisabled(std::current_exception())) throw;
  }
}

void OpenDialADealCommand::Report(std::exception_ptr failure) {
  _errors.Report(errors::Error::GenericError().CloneWithException(std::move(failure)));
}

}  // namespace qs::offers
