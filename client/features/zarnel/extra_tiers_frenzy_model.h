#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/bindings/bindable_property.h"
#include "base/time.h"
#include "client/features/rewards/reward_types.h"

namespace qs::missions {
struct Mission;
}

namespace qs::zarnel {

// A period in which the milestones of the Zarnel track grant more. A ticket starts it.
class IExtraTiersFrenzyModel {
 public:
  virtual ~IExtraTiersFrenzyModel() = default;

  virtual bindings::IBindableProperty<bool>& IsFrenzyActive() const = 0;
  // True from the end of a frenzy until the player has been shown that it ended.
  virtual bindings::IBindableProperty<bool>& HasFrenzyEnded() const = 0;
  virtual void FrenzyEndSeen() = 0;
  // The time left on the uncollected ticket, else on the running frenzy, else zero. Negative once it is over.
  virtual TimeSpan FrenzyTicketDuration() const = 0;
  // What the multiplier adds, such as 0.5 for rewards that are multiplied by 1.5. Stays until FrenzyEndSeen.
  virtual float RewardMultiplierValue() const = 0;
  // The id of the allocated item that keeps the frenzy running; 0 without one.
  virtual std::int32_t FrenzyControlItemId() const = 0;

  virtual bool IsTicketAvailable() const = 0;
  // The rewards that make up the ticket; empty without one.
  virtual std::vector<std::shared_ptr<rewards::IUncollectedReward>> GetFrenzyActivationUncollectedRewards() const = 0;

  // Whether the frenzy's mission has an objective to play.
  virtual bool IsFrenzyMissionAvailable() const = 0;
  virtual std::shared_ptr<missions::Mission> FrenzyMission() const = 0;  // null without one

  // The button in slot games, and the web page that it opens.
  virtual bindings::IBindableProperty<bool>& IsFrenzySlotButtonActive() const = 0;
  virtual std::string FrenzySlotButtonRedirectUrl() const = 0;
};

}  // namespace qs::zarnel
