/*
 * Gives features one call per shared popup, so that they need not know its view definition or
 * payload type. The functions hold no state and work through the view manager that the caller
 * passes in.
 */
#pragma once

#include "client/gui/popups/info_popup.h"
#include "client/gui/popups/reload_popup.h"

namespace qs::views {

// A forward declaration is enough, as the manager is only passed by reference.
class IQuellstarViewManager;

// Opens the popups that many features share.
struct QuellstarViewManagerExtensions {
  static void OpenGenericInfoPopup(IQuellstarViewManager& viewManager, popups::InfoPopupConfiguration configuration,
                                   Action acceptAction = nullptr);
  static void OpenStarscapesGenericReloadDataPopup(IQuellstarViewManager& viewManager,
                                                   popups::GenericReloadPopupConfiguration configuration,
                                                   Action clickAction);
  // The configuration comes last, unlike in the other methods that take one, because a parameter
  // with a default cannot precede one without.
  static void OpenCollectionConcurrentRequestErrorPopup(
      IQuellstarViewManager& viewManager, Action clickAction,
      popups::InfoPopupConfiguration configuration =
          popups::GenericInfoPopupConfigurations::CollectConcurrentRequestInfoConfiguration);
  static void OpenTrophiesGenericReloadDataPopup(IQuellstarViewManager& viewManager, Action clickAction);
  static void OpenCharmsErrorPopup(IQuellstarViewManager& viewManager,
                                   popups::GenericReloadPopupConfiguration configuration, Action clickAction);
  static bool IsPremiumMissionInfoPopUpOpen(const IQuellstarViewManager& viewManager);
};

}  // namespace qs::views
