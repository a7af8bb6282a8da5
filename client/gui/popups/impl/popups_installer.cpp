/*
 * Adds the composition step that pairs the generic information popup's view with its presenter, so
 * that the binder can create one for the other.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/gui/popups/ui/generic_info_popup_presenter.h"

namespace qs::popups {
namespace {

class InfoPopupInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<GenericInfoPopupView, GenericInfoPopupPresenter>();
  }
};

const CompositionStep kSteps[] = {
    {"InfoPopupInstaller", Install<InfoPopupInstaller>},
};

}  // namespace
}  // namespace qs::popups
