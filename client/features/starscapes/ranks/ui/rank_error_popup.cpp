/*
 * Waits a frame and then opens the generic reload popup with the ranks configuration and an action
 * that takes the player out of the star map.
 */
#include "client/features/starscapes/ranks/ui/rank_error_popup.h"

#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/waits.h"

namespace qs::starscapes {

Task<> OpenRankErrorPopup(views::IQuellstarViewManager& viewManager, StarscapesHomeModel& home,
                          CancellationToken screenClosed) {
  co_await NextFrame(std::move(screenClosed));
  // The action outlives this coroutine and captures by reference, so the view manager and the home
  // model must live longer than the popup.
  const Action closeStarMap([&viewManager, &home] {
    // While this flag is set, the rank widget reopens the ranks view when it initialises.
    home.SetStarscapesRanksViewOpen(false);
    viewManager.ClearHistory(views::ViewLayerNames::PopupsUpper);
    viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  });
  views::QuellstarViewManagerExtensions::OpenStarscapesGenericReloadDataPopup(
      viewManager, popups::GenericReloadPopupConfigurations::RanksDataConfiguration, closeStarMap);
}

}  // namespace qs::starscapes
