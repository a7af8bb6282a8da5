/*
 * Registers a named composition step that installs the binding of the space map's view to its
 * presenter, so that opening the view can find the presenter that drives it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/persistence_missions/space_map/ui/persistence_space_map_presenter.h"

namespace qs::persistence_missions {
namespace {

class SpaceMapInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PersistenceSpaceMapView, PersistenceSpaceMapPresenter>();
  }
};

const CompositionStep kSpaceMapStep("PersistenceSpaceMapInstaller", Install<SpaceMapInstaller>);

}  // namespace
}  // namespace qs::persistence_missions
