/*
 * Binds the sector screen's view to its presenter. The constant at the end registers the installer
 * when it is constructed, so nothing here has to be called by name.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/starscapes/sector/ui/starscapes_sector_presenter.h"

namespace qs::starscapes {
namespace {

class StarscapesSectorInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<StarscapesSectorView, StarscapesSectorPresenter>();
  }
};

const CompositionStep kSectorStep("StarscapesSectorInstaller", Install<StarscapesSectorInstaller>);

}  // namespace
}  // namespace qs::starscapes
