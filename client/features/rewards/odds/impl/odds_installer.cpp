/*
 * Wires up the odds feature in two steps: the first binds the backend api, the second runs
 * OddsInstaller. The installer ties the model to its interface and the presenter to the orb
 * popup's view, so that other code needs only the interfaces.
 */
#include "api/reward_packs/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/rewards/odds/impl/reward_pack_drop_rates_model.h"
#include "client/features/rewards/odds/ui/orb_odds_information_presenter.h"

namespace qs::rewards {
namespace {

class OddsInstaller final : public Installer {
  void BindModels() override { Model<IRewardPackDropRatesModel, RewardPackDropRatesModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<OrbOddsInformationView, OrbOddsInformationPresenter>();
  }
};

// The test fixture in odds_test.h passes the name "RewardPackDropRatesModel" to BindSlot, so a
// change of that name has to be made there too.
const CompositionStep kOddsSteps[] = {
    {"RewardPackDropRatesApi",
     BindSingle<api::reward_packs::IRewardPackDropRatesApi, api::reward_packs::RewardPackDropRatesApi>},
    {"RewardPackDropRatesModel", Install<OddsInstaller>},
};

}  // namespace
}  // namespace qs::rewards
