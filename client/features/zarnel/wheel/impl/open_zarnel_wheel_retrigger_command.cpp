/*
 * Reveals the orbs won on the wheel and, if the spin won another wheel, opens that one when the
 * reveal completes.
 */
#include "client/features/zarnel/wheel/impl/open_zarnel_wheel_retrigger_command.h"

#include <utility>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_bonus_model.h"
#include "client/gui/views/orientation_manager.h"

namespace qs::zarnel {

// The callback keeps the command alive, because the reveal replaces the screen that owns it.
bool OpenZarnelWheelRetriggerCommand::Execute(std::shared_ptr<api::bonuses::IItemConsumeBonus> bonus,
                                              const std::vector<std::shared_ptr<api::shared::IRewardPackReward>>& orbs,
                                              std::string sourceLocation) {
  rewards::RewardPackRevealOptions options;
  // Without a retrigger the options keep their defaults and no callback is set, so the reveal ends
  // the sequence.
  if (_bonuses.HasRetriggeredWheel(bonus)) {
    options.ShouldHideCollectablesButton = true;
    // The subtype is copied and the source moved into the callback, so neither depends on this
    // call's arguments when it runs later.
    options.OnRewardPackRevealCompleted = [self = Self(this), next = bonus->RetriggerSubtype,
                                           source = std::move(sourceLocation)] {
      // The last argument marks the wheel as retriggered, which the shop receives in its payload.
      self->_openWheel.Execute(next, source, true);
    };
  }
  // Builds a second vector because a vector of derived pointers does not convert to one of base
  // pointers. The rewards themselves are shared, not copied.
  const rewards::RewardSeq packs(std::vector<std::shared_ptr<rewards::IReward>>(orbs.begin(), orbs.end()));
  return _reveal.Execute(std::make_shared<rewards::RewardPacksPayload>(packs, _orientation.IsInPortraitGame()),
                         std::move(options));
}

}  // namespace qs::zarnel
