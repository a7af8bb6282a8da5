/*
 * Wires the command that opens an event, and the presenter of the runtime view, into the client.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/runtime/impl/open_live_ops_command.h"
#include "client/features/liveops/runtime/ui/live_ops_runtime_presenter.h"

namespace qs::liveops {
namespace {

class LiveOpsRuntimeInstaller final : public Installer {
  void BindCommands() override { Single<IOpenLiveOpsCommand, OpenLiveOpsCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LiveOpsRuntimeView, LiveOpsRuntimePresenter>();
  }
};

// The installer class is local to this source, so this step is the only way to it.
const CompositionStep kSteps[] = {{"OpenLiveOpsCommand", Install<LiveOpsRuntimeInstaller>}};

}  // namespace
}  // namespace qs::liveops
