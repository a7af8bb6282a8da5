/*
 * Opens shared popups by packing a configuration and an action into a payload and passing it to
 * the view manager with a fixed view definition. Two helpers build the two kinds of payload, and
 * each popup must use the kind that its presenter takes.
 */
#include "client/gui/views/quellstar_view_manager_extensions.h"

#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::views {
namespace {

// Payload deduces its type from the argument, so the presenter must receive exactly
// InfoPopupViewModel; a base class or a pointer to it would not match.
std::shared_ptr<IPayloadInjector> Info(popups::InfoPopupConfiguration configuration, Action acceptAction) {
  return Payload(popups::InfoPopupViewModel{std::move(configuration), std::move(acceptAction)});
}

// ReloadPopupPayload takes the action first, the reverse of the order used here.
std::shared_ptr<IPayloadInjector> Reload(popups::GenericReloadPopupConfiguration configuration, Action clickAction) {
  return Payload(popups::ReloadPopupPayload(std::move(clickAction), std::move(configuration)));
}

}  // namespace

void QuellstarViewManagerExtensions::OpenGenericInfoPopup(IQuellstarViewManager& viewManager,
                                                          popups::InfoPopupConfiguration configuration,
                                                          Action acceptAction) {
  // The options left out keep their defaults: popups on other layers stay open, and no callback
  // tells that the view is shown. The other methods here do the same.
  viewManager.OpenView(ViewDefinitions::GenericPopup,
                       {.Payload = Info(std::move(configuration), std::move(acceptAction))});
}

void QuellstarViewManagerExtensions::OpenStarscapesGenericReloadDataPopup(
    IQuellstarViewManager& viewManager, popups::GenericReloadPopupConfiguration configuration, Action clickAction) {
  viewManager.OpenView(ViewDefinitions::StarscapesReloadPopup,
                       {.Payload = Reload(std::move(configuration), std::move(clickAction))});
}

void QuellstarViewManagerExtensions::OpenCollectionConcurrentRequestErrorPopup(
    IQuellstarViewManager& viewManager, Action clickAction, popups::InfoPopupConfiguration configuration) {
  // This error popup takes the info payload, not the reload one, so clickAction ends up where
  // OpenGenericInfoPopup puts its acceptAction.
  viewManager.OpenView(ViewDefinitions::CollectionConcurrencyErrorPopup,
                       {.Payload = Info(std::move(configuration), std::move(clickAction))});
}

void QuellstarViewManagerExtensions::OpenTrophiesGenericReloadDataPopup(IQuellstarViewManager& viewManager,
                                                                        Action clickAction) {
  // The configuration is fixed here, so callers choose only the action.
  viewManager.OpenView(
      ViewDefinitions::CollectablesTrophiesReloadPopup,
      {.Payload = Reload(popups::GenericReloadPopupConfigurations::CollectablesTrophiesDataConfiguration,
                         std::move(clickAction))});
}

void QuellstarViewManagerExtensions::OpenCharmsErrorPopup(IQuellstarViewManager& viewManager,
                                                          popups::GenericReloadPopupConfiguration configuration,
                                                          Action clickAction) {
  viewManager.OpenView(ViewDefinitions::CharmsErrorPopup,
                       {.Payload = Reload(std::move(configuration), std::move(clickAction))});
}

bool QuellstarViewManagerExtensions::IsPremiumMissionInfoPopUpOpen(const IQuellstarViewManager& viewManager) {
  // Dereferenced because the query takes a reference, so the definition must not be null.
  return viewManager.IsViewOpen(*ViewDefinitions::PremiumMissionsInfoPopup);
}

}  // namespace qs::views
