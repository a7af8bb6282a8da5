/*
 * Pairs MissionsView with MissionsPresenter through an installer that a namespace-level
 * composition step hands over.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/missions/screen/ui/missions_presenter.h"

namespace qs::missions {
namespace {

class MissionsScreenInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override { binder.Bind<MissionsView, MissionsPresenter>(); }
};

// Not used by name; its construction does the work.
const CompositionStep kStep("MissionsScreenInstaller", Install<MissionsScreenInstaller>);

}  // namespace
}  // namespace qs::missions
