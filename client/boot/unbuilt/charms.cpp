#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/charms/uncollected_rewards_view_model.h"

namespace qs::app {
namespace {

// Without the pictures of charms, fragments show their amount only.
class PlainRewards final : public Object, public charms::IUncollectedRewardsViewModelFactory {
 public:
  std::shared_ptr<charms::UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const override {
    return std::make_shared<charms::UncollectedRewardsViewModel>(std::move(rewards));
  }
};

void BindCharmsStandIns(Container& container) {
  container.Bind<PlainRewards>().As<charms::IUncollectedRewardsViewModelFactory>();
}

const Unbuilt kCharms({
    .Bindings = {"CharmsInGameInstaller"},
    .Views = {"ShardsSummonDropRatesView", "CharmChargingCompletePopupView"},
    .StandIns = BindCharmsStandIns,
});

}  // namespace
}  // namespace qs::app
