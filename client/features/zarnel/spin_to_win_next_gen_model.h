#pragma once

#include <memory>
#include <vector>

#include "api/event_settings_tooltip/forward.h"
#include "base/cancellation.h"
#include "base/task.h"

namespace qs::zarnel {

// The rewards that a game gives for spins at certain bets.
class ISpinToWinNextGenModel {
 public:
  using Tooltips = std::vector<std::shared_ptr<api::event_settings_tooltip::IEventSettingTooltip>>;

  virtual ~ISpinToWinNextGenModel() = default;

  virtual bool FeatureFlagEnabled() const = 0;
  // What the tooltip shows in the game that was opened last. Empty if the backend sent nothing usable.
  virtual const Tooltips& TooltipsData() const = 0;
  // Fetches and stores the tooltip's settings for one game.
  virtual Task<> RequestToolTipSettings(int gameId, CancellationToken cancellation) = 0;
};

}  // namespace qs::zarnel
