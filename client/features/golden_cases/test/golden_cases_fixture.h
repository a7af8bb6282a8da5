/*
 * Sets up a client in the lobby with a scripted backend, a fake bundle provider, a store whose
 * purchases stay open and a recording error reporter. The constructor scripts the first answers
 * and overrides the services before a test starts the client. Helpers such as OfferUntil and Hold
 * change what the backend says from the next request on. StartWithChase and Open then drive the
 * client until it has caught up.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>

#include "client/boot/testing/client_stage.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/golden_cases/impl/golden_cases_model.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/store/testing/held_purchase.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::golden_cases {

// The test ends each purchase.
struct GoldenCasesStore final : Object, store::IdleStoreModel {
  // Replaces the purchase kept from the call before, so a test has to read Purchase after its tap.
  // Until the first call it is null, which shows that no purchase was begun.
  Processor GetPurchaseProcessor(std::shared_ptr<payments::StoreProduct>) override {
    return Purchase = Make<store::HeldPurchase>();
  }
  std::shared_ptr<store::HeldPurchase> Purchase;
};

// The lobby of a player who can buy the third stage of chase 7, at 15:00 on 2 March 2026. The item "key" pays for it.
// The client ends the chase five minutes earlier than the backend.
class GoldenCasesFixture : public testing::Test, protected app::ClientStage {
 protected:
  static constexpr const char* kGet = "GET /api/reward_chase";
  static constexpr const char* kCollect = "POST /api/reward_chase/collect";
  // Carries the same id as the allocated_item in Chase, which ties the held item to the stage.
  static constexpr const char* kKey = R"([{"allocated_item_id": "key", "item_type": "reward_chase_unlock"}])";
  static constexpr const char* kPrize = R"({"uncollected_reward_id": 5, "source": "reward_chase",
      "item": {"id": 1, "type": "coins", "value": 100}})";
  static constexpr const char* kEnd = "2100-01-01T12:00:00Z";

  GoldenCasesFixture() {
    // The grace_time is in seconds: 300 of them make the five minutes.
    Settings["feature_flags"] = Json::Parse(R"([{"name": "golden_case", "value": "enabled",
        "parameters": [{"name": "grace_time", "type": "int", "value": 300}]}])");
    OfferUntil(kEnd);
    OfferNextStageUntil(kEnd);
    Backend().Answer("POST /api/user_profiles/profile_language", {.Body = "{}"});
    // The subscript alone enters the bundle under its name.
    Bundles->Bundles["goldencases"];
    // The overrides go in before the client starts, so that what is resolved afterwards gets these
    // objects.
    Container().Instance(Bundles).As<assets::IAssetBundlesProviderModel>().Override();
    Container().Instance(Store).As<store::IStoreModel>().Override();
    Container().Instance(Errors).As<errors::IErrorReporter>().Override();
  }

  // The chances add up to 100 and only the last reward is premium, so the board has regular prizes
  // of 100 and 2500 and a jackpot of 9000.
  static std::string Chase(int stage, const std::string& end) {
    return R"({"id": 7, "current_stage": )" + std::to_string(stage) + R"(, "end_ts": ")" + end +
           R"(", "allocated_item": {"allocated_item_id": "key"}, "rewards": [
               {"chance": 62.5, "reward": {"id": 1, "type": "coins", "value": 100}},
               {"chance": 25, "reward": {"id": 2, "type": "coins", "value": 2500}},
               {"chance": 12.5, "is_premium": true, "reward": {"id": 3, "type": "coins", "value": 9000}}]})";
  }
  void OfferUntil(const std::string& end) {
    Backend().Answer(kGet, {.Body = R"({"reward_chase": )" + Chase(3, end) + "}"});
  }
  // The next stage comes with the prize of this one.
  void OfferNextStageUntil(const std::string& end) {
    Backend().Answer(kCollect, {.Body = R"({"collected_reward": {"reward": )" + std::string(kPrize) +
                                        R"(}, "reward_chase": )" + Chase(4, end) + "}"});
  }
  // What the player has on the backend from now on.
  void Hold(const std::string& items) {
    // Sets both sources: the initial data for a start or restart, and the answer to later updates.
    // With just one of them changed, a restart and an update would disagree about the items.
    InitData["allocated_items"] = Json::Parse(items);
    Backend().Answer("POST /api/game_updates", {.Body = R"({"allocated_items": )" + items + "}"});
  }
  // Takes the text of a JSON array, and unlike Hold leaves the initial data alone.
  void HoldPrizes(const std::string& prizes) {
    Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": )" + prizes + "}"});
  }
  void StartWithChase() {
    StartToLobby();
    // Reaching the lobby is not enough, since the model may still be waiting for the chase.
    WaitUntil([&] { return Model().GoldenCasesData().has_value(); });
  }
  void Open(const std::string& location = "Lobby") {
    const auto opened = Container().Resolve<IOpenGoldenCasesCommand>()->Execute(location);
    WaitUntil([&] { return opened.IsDone(); });
    // The command may be done before the view has settled, so the client gets one more second.
    Wait(1);
  }
  GoldenCasesModel& Model() { return Get<GoldenCasesModel>(); }

  // These three are initialised before the constructor's body, which already uses them, although
  // they stand below it.
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> Bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<GoldenCasesStore> Store = Make<GoldenCasesStore>();
  const std::shared_ptr<errors::RecordingErrorReporter> Errors = Make<errors::RecordingErrorReporter>();
};

}  // namespace qs::golden_cases
