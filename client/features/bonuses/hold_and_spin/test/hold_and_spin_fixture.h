/*
 * Lets a test play the backend for the hold-and-spin models. Records pushed through the router and
 * answers given to held requests both end in the real bonus store, from which the service and the
 * models take their data. Requests are logged in the order they are sent and stay open until the
 * test completes them, so a test can look at the state in between. The constructor just binds; a
 * derived fixture adds its own bindings and then initialises the composition.
 */
#pragma once

#include <gmock/gmock.h>

#include <deque>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/bonuses/client.h"
#include "api/bonuses/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/completion_source.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/network/data_router.h"
#include "client/features/bonuses/impl/bonus_service.h"
#include "client/features/bonuses/zarnel_bonus_collection_result.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/testing/test_clock.h"

namespace qs::bonuses {

// The requests wait until the test answers them.
struct HeldBonusesApi final : Object, api::bonuses::IBonusesApi {
  using Collected = std::shared_ptr<api::bonuses::IBonusesCollectResponse>;
  using Status = std::shared_ptr<api::bonuses::IBonusesStatusResponse>;
  using Skipped = std::shared_ptr<api::bonuses::ISkipCooldownResponse>;

  // Logs the first type alone and throws on an empty list, so a request without a type fails the
  // test.
  Task<Collected> Collect(std::vector<std::string> types, std::optional<api::bonuses::BonusCollectRequestDataParams>,
                          CancellationToken) override {
    Sent.push_back("collect " + types.at(0));
    return Collects.emplace_back().GetTask();
  }
  Task<Status> GetStatus(CancellationToken) override {
    Sent.push_back("status");
    return Statuses.emplace_back().GetTask();
  }
  Task<Skipped> SkipCooldown(std::vector<std::string> types, CancellationToken) override {
    Sent.push_back("skip " + types.at(0));
    return Skips.emplace_back().GetTask();
  }

  // One source for each request, the latest at the back. Growing a deque at its end leaves the
  // earlier sources where they are.
  std::deque<CompletionSource<Collected>> Collects;
  std::deque<CompletionSource<Status>> Statuses;
  std::deque<CompletionSource<Skipped>> Skips;
  std::vector<std::string> Sent;
};

// The real models above the real store. The test plays the backend.
class HoldAndSpinFixture : public testing::Test {
 protected:
  using BonusList = network::RecordList<api::bonuses::IBonus>;

  // The body can use the router, the API and the flags because member initialisers run before it.
  HoldAndSpinFixture() {
    Container& container = _stage.Container();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_api).As<api::bonuses::IBonusesApi>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Bind<marketing::RecordingNotificationsService>().As<marketing::INotificationsService>();
    container.Bind<BonusService>().As<IBonusService>();
    for (const char* each : {"TimeManager", "ZarnelBonusService", "ZarnelBonusModel", "TimedBonusModel"}) {
      app::BindSlot(container, each);
    }
  }

  IZarnelBonusModel& Model() { return _stage.Container().Get<IZarnelBonusModel>(); }
  // Empties the log, so each check sees just the requests since the one before.
  std::vector<std::string> Sent() { return std::exchange(_api->Sent, {}); }

  // Parses the text anew, so equal text still arrives as new record objects.
  void Receive(const std::string& bonuses) { _router->Publish<BonusList>(*api::Read<BonusList>(bonuses)); }
  // These answer the latest request.
  void AnswerCollect(const std::string& body) {
    // Needs a request to have been sent: back() of an empty deque is undefined.
    _api->Collects.back().TrySetResult(api::Read<api::bonuses::BonusesCollectResponse>(body));
  }
  void AnswerStatus(const std::string& body) {
    _api->Statuses.back().TrySetResult(api::Read<api::bonuses::BonusesStatusResponse>(body));
  }

  views::ViewStage _stage;
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<HeldBonusesApi> _api = Make<HeldBonusesApi>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
};

}  // namespace qs::bonuses
