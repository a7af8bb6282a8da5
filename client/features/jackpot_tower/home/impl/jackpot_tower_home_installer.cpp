/*
 * Binds the two views of the jackpot tower home to their presenters; constructing the constant at
 * the end registers the installer as a composition step, so nothing has to call it by name.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_presenter.h"

namespace qs::jackpot_tower {
namespace {

class JackpotTowerHomeInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<JackpotTowerHomeView, JackpotTowerHomePresenter>();
    binder.Bind<JackpotTowerHomeFloorsDisplayView, JackpotTowerHomeFloorsDisplayPresenter>();
  }
};

const CompositionStep kHomeStep("JackpotTowerHomeInstaller", Install<JackpotTowerHomeInstaller>);

}  // namespace
}  // namespace qs::jackpot_tower
