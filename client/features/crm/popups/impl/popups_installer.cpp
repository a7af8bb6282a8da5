/*
 * Connects the CRM popups to the rest of the client: it binds two commands to their interfaces and
 * four view classes to their presenters. Nothing calls the installer by name here; the constant at
 * the end registers it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/popups/impl/crm_process_end_location_command.h"
#include "client/features/crm/popups/impl/wait_for_crm_command.h"
#include "client/features/crm/popups/ui/catalog_crm_presenter.h"
#include "client/features/crm/popups/ui/multi_target_crm_presenter.h"

namespace qs::crm {
namespace {

class PopupsInstaller final : public Installer {
  void BindCommands() override {
    Transient<ICrmProcessEndLocationCommand, CrmProcessEndLocationCommand>();
    Transient<IWaitForCrmCommand, WaitForCrmCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    // The portrait view shares its presenter with the other layout, so a change to the presenter
    // affects both.
    binder.Bind<MultiTargetCrmView, MultiTargetCrmPresenter>();
    binder.Bind<MultiTargetCrmViewPortrait, MultiTargetCrmPresenter>();
    binder.Bind<CatalogCrmView, CatalogCrmPresenter>();
    binder.Bind<CatalogCrmViewPortrait, CatalogCrmPresenter>();
  }
};

// Constructed during static initialisation, before any code could ask for the bindings.
const CompositionStep kStep("CrmPopupsInstaller", Install<PopupsInstaller>);

}  // namespace
}  // namespace qs::crm
