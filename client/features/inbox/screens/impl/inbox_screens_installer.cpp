/*
 * Registers the screens of the inbox with the container: the command that shows a CRM item, and
 * the presenter that goes with each of eight views. The named composition step at the end makes
 * these bindings available to whoever composes the client.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/inbox/screens/impl/show_inbox_crm_command.h"
#include "client/features/inbox/screens/ui/crm_inbox_catalog_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_content_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_general_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_menu_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_reward_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_variable_catalog_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_widget_presenter.h"
#include "client/features/inbox/screens/ui/crm_popup_presenter.h"

namespace qs::inbox {
namespace {

class CrmInboxScreensInstaller final : public Installer {
  // Transient suits the command because it keeps nothing between calls, just references to shared
  // services.
  void BindCommands() override { Transient<IShowInboxCrmCommand, ShowInboxCrmCommand>(); }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CrmInboxWidgetView, CrmInboxWidgetPresenter>();
    binder.Bind<CrmInboxMenuView, CrmInboxMenuPresenter>();
    binder.Bind<CrmInboxContentView, CrmInboxContentPresenter>();
    binder.Bind<CrmInboxCatalogView, CrmInboxCatalogPresenter>();
    binder.Bind<CrmInboxRewardView, CrmInboxRewardPresenter>();
    binder.Bind<CrmInboxGeneralView, CrmInboxGeneralPresenter>();
    binder.Bind<CrmInboxVariableCatalogView, CrmInboxVariableCatalogPresenter>();
    binder.Bind<CrmPopupView, CrmPopupPresenter>();
  }
};

// The text is a key as well as a label: the test fixture passes the same string to app::BindSlot,
// so both must change together.
const CompositionStep kStep("CrmInboxScreensInstaller", Install<CrmInboxScreensInstaller>);

}  // namespace
}  // namespace qs::inbox
