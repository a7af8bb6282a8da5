/*
 * Registers the commands that open the pack reveal, and pairs the reveal's view with its
 * presenter. The registration runs as a named composition step.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/rewards/reveal/impl/show_reward_pack_reveal_command.h"
#include "client/features/rewards/reveal/impl/synchronise_and_reveal_rewards_command.h"
#include "client/features/rewards/reveal/ui/reward_packs_reveal_presenter.h"

namespace qs::rewards {
namespace {

class RevealInstaller final : public Installer {
  void BindCommands() override {
    Transient<IShowRewardPackRevealCommand, ShowRewardPackRevealCommand>();
    Transient<ISynchroniseAndRevealRewardsCommand, SynchroniseAndRevealRewardsCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<RewardPacksRevealView, RewardPacksRevealPresenter>();
  }
};

// RevealFixture binds its slot by this same string, so a rename has to be made in both places.
const CompositionStep kStep("ShowRewardPackRevealCommand", Install<RevealInstaller>);

}  // namespace
}  // namespace qs::rewards
