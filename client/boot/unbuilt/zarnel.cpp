/*
 * Stands in for Zarnel strikes: strikes are unavailable, async rewards are disabled and there are
 * no rewards to collect. NoStrikes covers both the model and the command that opens the screen,
 * while NoStrikeRewards replaces the uncollected rewards model for two handlers only. kZarnel
 * passes BindZarnelStandIns on with the names of the unbuilt installer and views.
 */
#include "base/container.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/core/wiring/installer.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/zarnel/open_zarnel_strikes_command.h"
#include "client/features/zarnel/zarnel_strikes_analytics_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::zarnel {
class ZarnelStrikesDailyRewardsCollectionHandler;
class ZarnelStrikesFinalOrbHandler;
}  // namespace qs::zarnel

namespace qs::app {
namespace {

// Given only to the two handlers of strike rewards, whose popups are not built.
class NoStrikeRewards final : public Object, public rewards::IUncollectedRewardsModel {
 public:
  bool AnyUncollectedRewardsReceived() const override { return false; }
  int MaxRewardPacksPerCollect() const override { return 0; }
  const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& UncollectedRewards() const override { return _none; }
  // Fetching succeeds and brings nothing, which agrees with the empty list. The collect methods
  // below fail instead, as there is no reward that could be passed to them.
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override { return FulfilledPromise(); }
  std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<rewards::IUncollectedReward>) override { return Refuse(); }
  std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t>) override { return Refuse(); }

 private:
  // Both collect methods share this failure, so a caller cannot take a refused reward for a
  // collected one.
  static std::shared_ptr<IPromise<>> Refuse() { return FailedPromise("There are no strike rewards to collect"); }

  // UncollectedRewards() returns a reference, so the empty list has to live as long as this
  // object.
  const std::vector<std::shared_ptr<rewards::IUncollectedReward>> _none;
};

class NoAsyncStrikeRewards final : public Object, public zarnel::IZarnelStrikesAsyncRewardsModel {
 public:
  bool IsFeatureEnabled() const override { return false; }
};

// ZarnelStrikesMission() is null for as long as this class is bound, so callers must check
// IsAvailable() or the pointer before they use the mission.
class NoStrikes final : public Object, public zarnel::IZarnelStrikesModel, public zarnel::IOpenZarnelStrikesCommand {
 public:
  void Execute(std::string) override {}
  bool IsAvailable() const override { return false; }
  std::shared_ptr<missions::Mission> ZarnelStrikesMission() const override { return nullptr; }
  bool AsyncRewardsInProgress() const override { return false; }
  void AsyncPopupShown() override {}
};

// Each call makes its own NoStrikeRewards and limits it to one Handler. A further handler that
// needs the empty model takes a further call in BindZarnelStandIns.
template <class Handler>
void BindNoStrikeRewards(Container& container) {
  container.Instance(Make<NoStrikeRewards>()).As<rewards::IUncollectedRewardsModel>().template OnlyInto<Handler>();
}

void BindZarnelStandIns(Container& container) {
  BindNoStrikeRewards<zarnel::ZarnelStrikesDailyRewardsCollectionHandler>(container);
  BindNoStrikeRewards<zarnel::ZarnelStrikesFinalOrbHandler>(container);
  BindSingle<zarnel::IZarnelStrikesAsyncRewardsModel, NoAsyncStrikeRewards>(container);
  container.Bind<NoStrikes>().As<zarnel::IZarnelStrikesModel, zarnel::IOpenZarnelStrikesCommand>();
  container.Bind<zarnel::ZarnelStrikesAnalyticsModel>();
}

const Unbuilt kZarnel({.Bindings = {"ZarnelStrikesInstaller"},
                       .Views = {"ZarnelStrikesView", "ZarnelStrikesIntroView", "ZarnelStrikesInfoView",
                                 "ZarnelStrikesWeeklyRewardsView", "ZarnelStrikesFinalOrbView",
                                 "ZarnelStrikesAsyncRewardsPopupView", "ZarnelStrikesDailyRewardsCollectionView"},
                       .StandIns = BindZarnelStandIns});

}  // namespace
}  // namespace qs::app
