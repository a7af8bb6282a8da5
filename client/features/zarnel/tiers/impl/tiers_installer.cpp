/*
 * Wires up the tier screens: the model, the analytics and the pairs of view and presenter. The
 * work is offered as two named composition steps, one for the installer and one for the ladder's
 * analytics model.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/tiers/extra_tiers_v2_analytics_model.h"
#include "client/features/zarnel/tiers/impl/extra_tiers_v2_model.h"
#include "client/features/zarnel/tiers/ui/frenzy_tutorial_presenter.h"
#include "client/features/zarnel/tiers/ui/rewards_presenter.h"
#include "client/features/zarnel/tiers/ui/rewards_tier_info_popup.h"
#include "client/features/zarnel/tiers/ui/tier_upgrade_presenter.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"

namespace qs::zarnel {
namespace {

class ExtraTiersV2Installer final : public Installer {
  void BindModels() override {
    Model<IExtraTiersV2Model, ExtraTiersV2Model>();
    AllInterfaces<ExtraTiersV2AnalyticsModel>();
  }

  // Each row names the presenter that drives a view. A new view of this feature needs a row here.
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<FrenzyTutorialSubview, FrenzyTutorialPresenter>();
    binder.Bind<RewardsTierInfoView, RewardsTierInfoPresenter>();
    binder.Bind<RewardsView, RewardsPresenter>();
    binder.Bind<TierUpgradeView, TierUpgradePresenter>();
  }
};

// Nothing else here reads the array, so the rows take effect through their construction.
const CompositionStep kSteps[] = {
    {"ExtraTiersV2Installer", Install<ExtraTiersV2Installer>},
    {"ZarnelTiersAnalyticsModel", BindAllInterfaces<ZarnelTiersAnalyticsModel>},
};

}  // namespace
}  // namespace qs::zarnel
