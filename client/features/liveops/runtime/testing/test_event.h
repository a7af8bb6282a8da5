#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/event_server/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/container.h"
#include "base/exception.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/features/liveops/runtime/event_services.h"
#include "client/features/liveops/runtime/event_session.h"
#include "client/features/liveops/server/testing/held_live_ops_api.h"

namespace qs::liveops {

// An opened event without the client around it: the container from which a game injects, and what the game has asked
// for. The server is a HeldLiveOpsApi.
class TestEvent final : public Object,
                        public ILiveOpsPurchaseService,
                        public ILiveOpsErrorService,
                        public ILiveOpsRewardCollectionReporter {
 public:
  explicit TestEvent(std::string_view instance, std::string_view catalog = "{}")
      : Session(Make<EventSession>(api::Read<api::event_server::Event>(instance),
                                   api::Read<api::payments::Catalog>(catalog))) {
    Game->Instance(Session);
    Game->Instance(Server).As<ILiveOpsApi>();
    Game->Instance(Configuration);
    // The container must not own this object, which owns the container.
    Game->Instance(std::shared_ptr<TestEvent>(std::shared_ptr<void>(), this))
        .As<ILiveOpsPurchaseService, ILiveOpsErrorService, ILiveOpsRewardCollectionReporter>();
  }

  const std::shared_ptr<EventSession> Session;
  const std::shared_ptr<HeldLiveOpsApi> Server = Make<HeldLiveOpsApi>();
  const std::shared_ptr<app::ApplicationConfigurationStorage> Configuration =
      std::make_shared<app::ApplicationConfigurationStorage>(app::ApplicationConfigurationStorage{
          .WhackAMoleSigningKey = "mole key", .SnowyAdventureSigningKey = "snowy key"});

  std::vector<std::string> Purchased;  // product ids
  std::vector<std::string> Errors;     // their messages
  Action ErrorClosed;                  // the callback of the latest error
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards;

  // Destroyed first, because the game's objects use all of the above.
  const std::shared_ptr<Container> Game = Make<Container>();

  void Purchase(const std::string& productId) override { Purchased.push_back(productId); }
  void ReportError(std::exception_ptr failure, Action closed) override {
    if (IsCancellation(failure) || !Session->IsOpen()) return;
    Errors.push_back(MessageOf(failure));
    ErrorClosed = std::move(closed);
  }
  void ReportRewardCollected(std::shared_ptr<api::shared::IReward> reward) override {
    Rewards.push_back(std::move(reward));
  }
};

}  // namespace qs::liveops
