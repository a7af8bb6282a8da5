/*
 * Gives tests an event model with a fixed list of events, where refreshing ends at once and
 * reports and rewards do nothing.
 */
#pragma once

#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"

namespace qs::liveops {

// Every event is valid, except "over".
struct FakeLiveOpsModel : ILiveOpsModel {
  EventList Events;

  // Copies the list on each call, so a later change to Events does not reach a list already handed
  // out.
  std::shared_ptr<const EventList> ActiveEvents() const override { return std::make_shared<EventList>(Events); }
  Task<> Refresh() override { return Task<>::FromResult(); }
  EventValidationType ValidateEvent(const std::string& name) const override {
    return name == "over" ? EventValidationType::Expired : EventValidationType::Ok;
  }
  void ReportEventLaunched(const std::string&) override {}
  void AddReward(std::shared_ptr<api::shared::IReward>) override {}
  void ExecutePendingRewardCallbacks() override {}
};

}  // namespace qs::liveops
