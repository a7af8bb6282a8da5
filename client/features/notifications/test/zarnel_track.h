/*
 * Lets tests drive tiers, wallets and the notification models through the same data router that
 * carries the backend's messages. BindTo has to come first, because the other methods reach their
 * services through the container that it stores. The Send methods then publish parsed JSON, while
 * Show changes only the balance on display, so a test can keep the points received and the points
 * shown apart.
 */
#pragma once

#include <string>

#include "api/init/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::notifications {

// The real tiers and wallets, as the backend fills them. Two tiers, with milestones at 100, 200, 300 and at 400, 500,
// 600 points. Each milestone grants coins, whose id equals its points, and then gems, whose id is one higher.
class ZarnelTrack final : public Object, public seasons::FakeSeasonModel {
 public:
  // Also binds the notifications model and the milestone model.
  void BindTo(Container& container) {
    _container = &container;
    // The track itself is the season model, so a test changes the season on the object that it
    // already holds.
    container.Instance(Self(this)).As<ISeasonModel>();
    container.Instance(Make<account::FakeUserService>()).As<account::IUserService>();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    wallet::OrbSources::BindTo(container);
    for (const char* each : {"PersistentStoreManager", "PersistentStoreModel", "WalletInstaller", "TierRewardsService",
                             "TierRewardsModel", "NotificationsModel", "MilestoneNotificationModel"}) {
      app::BindSlot(container, each);
    }
  }

  // What the backend does.
  void SendTiers() {
    // The second tier starts at 300, which is also the last milestone of the first.
    Router().Publish<api::init::IInitData>(api::Read<api::init::InitData>(R"({"zarnel_reward_set": {"zarnel_tiers": [
      {"id": 1, "from": 0, "milestones": [
        {"amount": 100, "rewards": [{"id": 100, "type": "coins", "value": 1}, {"id": 101, "type": "gems", "value": 1}]},
        {"amount": 200, "rewards": [{"id": 200, "type": "coins", "value": 1}, {"id": 201, "type": "gems", "value": 1}]},
        {"amount": 300, "rewards": [{"id": 300, "type": "coins", "value": 1}, {"id": 301, "type": "gems", "value": 1}]}]},
      {"id": 2, "from": 300, "milestones": [
        {"amount": 400, "rewards": [{"id": 400, "type": "coins", "value": 1}, {"id": 401, "type": "gems", "value": 1}]},
        {"amount": 500, "rewards": [{"id": 500, "type": "coins", "value": 1}, {"id": 501, "type": "gems", "value": 1}]},
        {"amount": 600, "rewards": [{"id": 600, "type": "coins", "value": 1}, {"id": 601, "type": "gems", "value": 1}]}]}
    ]}})"));
  }
  // Sends a player with this one member: SendTier(2) publishes {"zarnel": {"tier_id": 2}}.
  void SendTier(int id) { SendPlayer(R"("zarnel": {"tier_id": )" + std::to_string(id) + "}"); }
  void SendPoints(int points) {
    SendPlayer(R"("currencies": [{"type": "zarnel", "value": )" + std::to_string(points) + "}]");
  }

  // The wallet is changed by a difference, so this works out the step from what is displayed now:
  // from 100, Show(250) adds 150 and Show(40) adds -60.
  void Show(std::int64_t points) {
    auto& wallets = _container->Get<wallet::IWalletsModel>();
    constexpr auto kZarnel = wallet::CurrencyType::Zarnel;
    wallets.IncrementDisplayBalance(kZarnel, points - wallets.DisplayBalance(kZarnel));
  }
  rewards::ITierRewardsModel& Tiers() { return _container->Get<rewards::ITierRewardsModel>(); }
  // Dereferences the result unchecked, so call SendTiers first and pass the exact points of a
  // milestone, such as 300.
  rewards::RewardMilestone& MilestoneAt(int points) { return *Tiers().GetMilestoneByAmount(points); }

 private:
  network::IDataRouterService& Router() { return _container->Get<network::IDataRouterService>(); }
  void SendPlayer(const std::string& members) {
    Router().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>("{" + members + "}"));
  }

  // Not owned. It is null until BindTo, and the container must outlive the calls made here.
  Container* _container = nullptr;
};

}  // namespace qs::notifications
