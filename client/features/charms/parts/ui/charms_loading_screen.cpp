/*
 * Decides what follows the loading of the charms: a failure is turned into an error, and otherwise
 * the payload's destination picks the command that opens the next screen.
 */
#include "client/features/charms/parts/ui/charms_loading_screen.h"

#include "client/core/errors/error_catalogue.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/parts/charms_disabled_exception.h"
#include "client/features/charms/parts/show_charms_view_commands.h"

namespace qs::charms {

errors::Error CharmsLoadingScreenPresenter::ErrorFor(const std::exception_ptr& failure) const {
  try {
    // An exception_ptr gives away its type only by being thrown again. It must not be null here.
    std::rethrow_exception(failure);
  } catch (const CharmsDisabledException&) {
    return errors::CharmsError::CharmsBundlesLoadError();
  } catch (...) {
    return errors::Error::GenericError();
  }
}

void CharmsLoadingScreenPresenter::OpenNextScreen() {
  if (!_charms.IsFeatureEnabled()) return CloseView();  // switched off meanwhile: some screens would not open
  switch (_payload.Destination) {
    case CharmsDestinationView::HUB:
      return _showHub.Execute(_payload.SourceLocation);
    case CharmsDestinationView::SHARDS:
      return _showShards.Execute(_payload.SourceLocation);
    // This destination opens the summary alone, without performing a summon.
    case CharmsDestinationView::FRAGMENT_REVEAL:
      return _showReveal.ShowSummary(_payload.SourceLocation);
  }
}

}  // namespace qs::charms
