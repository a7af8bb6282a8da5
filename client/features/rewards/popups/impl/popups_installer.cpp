/*
 * Wires the reward popups into the client: one composition step binds the command that waits for
 * display ads rewards to its interface, the other installs an installer that pairs six views with
 * their presenters. A further popup needs its own line in BindPresenters, with the view type first
 * and the presenter second.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/rewards/popups/impl/wait_for_display_ads_rewards_command.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_presenter.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_top_bar_currency_presenter.h"
#include "client/features/rewards/popups/ui/uncollected_persistence_reward_popup.h"
#include "client/features/rewards/popups/ui/uncollected_rewards_display_ads_presenter.h"
#include "client/features/rewards/popups/ui/wait_for_ads_rewards_view.h"
#include "client/features/rewards/popups/uncollected_orbs_top_bar_presenter.h"

namespace qs::rewards {
namespace {

class RewardsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<UncollectedOrbsView, UncollectedOrbsPresenter>();
    binder.Bind<UncollectedOrbsTopBarCurrencyView, UncollectedOrbsTopBarCurrencyPresenter>();
    binder.Bind<UncollectedOrbsTopBarView, UncollectedOrbsTopBarPresenter>();
    binder.Bind<UncollectedRewardsDisplayAdsView, UncollectedRewardsDisplayAdsPresenter>();
    binder.Bind<UncollectedPersistenceRewardPopupView, UncollectedPersistenceRewardPopupPresenter>();
    binder.Bind<WaitForAdsRewardsView, WaitForAdsRewardsPresenter>();
  }
};

// Each step pairs a name with a function. BindPresenters depends on the second step, the one place
// here that refers to RewardsInstaller.
const CompositionStep kSteps[] = {
    {"WaitForDisplayAdsRewardsCommand",
     BindTransient<IWaitForDisplayAdsRewardsCommand, WaitForDisplayAdsRewardsCommand>},
    {"RewardsInstaller", Install<RewardsInstaller>},
};

}  // namespace
}  // namespace qs::rewards
