/*
 * Binds the premium missions popup to its presenter. The installer is handed over by constructing
 * a namespace-scope CompositionStep, so that constant matters although no code here refers to it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/missions/screen/items/ui/premium_missions_info_popup.h"

namespace qs::missions {
namespace {

class MissionItemsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PremiumMissionsInfoPopup, PremiumMissionsInfoPopupPresenter>();
  }
};

const CompositionStep kMissionItemsStep("MissionItemsInstaller", Install<MissionItemsInstaller>);

}  // namespace
}  // namespace qs::missions
