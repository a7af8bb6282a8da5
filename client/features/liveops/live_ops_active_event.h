#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "api/liveops/forward.h"
#include "base/collections/bindable_property.h"
#include "base/time.h"

namespace qs::liveops {

// The currency of an event. As in a wallet, the displayed amount follows the server's only when it is synchronised.
struct LiveOpsEventBalance {
  void Update(const api::liveops::IBalance& balance);
  void SynchronizeDisplayAmount() {
    if (!Enabled) return;
    DeltaAmount = ServerAmount.Value() - DisplayAmount.Value();
    DisplayAmount.Set(ServerAmount.Value());
  }

  collections::MutableBindableProperty<std::int64_t> ServerAmount;
  collections::MutableBindableProperty<std::int64_t> DisplayAmount;
  bool IsKnown = false;  // whether the server has sent an amount
  bool Enabled = false;  // whether the event has a currency
  std::string Name;
  std::string ImageUrl;
  std::int64_t DeltaAmount = 0;  // what the last synchronisation added
  bool HasReachedMaxLimit = false;
};

// The progress bar of an event.
struct LiveOpsEventProgress {
  void Update(const api::liveops::IProgress& progress);
  // Call it when the progress was shown.
  void ProcessProgressUpdate() { ResetOnCompletion = false; }

  bool Enabled = false;
  bool ResetOnCompletion = false;  // the full bar starts again from 0
  float Percent = 0;               // up to 100
  std::string ImageUrl;
};

// Screens keep an event, which is updated in place. What an update leaves out stays as it was.
struct LiveOpsActiveEvent {
  void Update(const api::liveops::IActiveEvents& event);
  void Update(const api::liveops::ILiveOpsEventUpdate& update);
  void Update(const api::liveops::ILiveOpsEventProgress& update);

  int Id = 0;
  std::string InternalName;  // by which features know the event
  bool FirstOpen = false;
  std::string EventInstance;
  std::string EventButtonUrl;  // the picture of the event's button
  int EventButtonWidth = 0;
  int EventButtonHeight = 0;
  std::string EventNotificationUrl;
  int EventNotificationWidth = 0;
  int EventNotificationHeight = 0;
  std::optional<DateTime> EndDate;  // somewhat before the server ends the event; absent if it has no end
  int UncollectedRewards = 0;
  std::vector<std::string> Tags;
  int UnseenCollectibles = 0;
  std::string EventRewardUrl;
  int EventRewardHeight = 0;
  int EventRewardWidth = 0;
  LiveOpsEventBalance Balance;
  LiveOpsEventProgress Progress;
};

}  // namespace qs::liveops
