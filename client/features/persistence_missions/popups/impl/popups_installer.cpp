/*
 * Pairs the slot popup's view with its presenter. The composition step carries a name, by which
 * the tests choose this installer for their container.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/persistence_missions/popups/ui/persistence_slot_presenter.h"

namespace qs::persistence_missions {
namespace {

class PopupsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PersistenceSlotView, PersistenceSlotPresenter>();
  }
};

const CompositionStep kPopupsStep("PersistencePopupsInstaller", Install<PopupsInstaller>);

}  // namespace
}  // namespace qs::persistence_missions
