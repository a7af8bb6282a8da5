/*
 * Pairs each view of the live-ops panels with its presenter class. The lobby panel and both slot
 * panels share LateralPanelPresenter, so a change to that presenter reaches all three.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/panels/ui/lateral_panel_presenter.h"
#include "client/features/liveops/panels/ui/lateral_panel_slot_portrait_view.h"
#include "client/features/liveops/panels/ui/live_ops_events_presenter.h"

namespace qs::liveops {
namespace {

class LiveOpsPanelsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LiveOpsEventsView, LiveOpsEventsPresenter>();
    binder.Bind<LateralPanelLobbyView, LateralPanelPresenter>();
    binder.Bind<LateralPanelSlotView, LateralPanelPresenter>();
    binder.Bind<LateralPanelSlotPortraitView, LateralPanelPresenter>();
  }
};

const CompositionStep kPanelsStep("LiveOpsPanelsInstaller", Install<LiveOpsPanelsInstaller>);

}  // namespace
}  // namespace qs::liveops
