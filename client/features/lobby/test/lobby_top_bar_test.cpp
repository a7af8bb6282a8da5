/*
 * Tests the lobby's top bar in a whole client with bundled content: the three balances it shows,
 * and the items that fly to its counters and buttons. The fixture sets the user's data before a
 * test calls StartToLobby, and a test may change InitData again before a restart. Flights are
 * started through the collection animation model and observed as children of the animation root,
 * so an empty root means that nothing is in the air.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/network/data_router.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/gui/views/main_scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::lobby {
namespace {

using effects::CollectionItemType;
using effects::ICollectionAnimationModel;
using testing::ElementsAre;

// The whole client, with its bundled content.
class LobbyTopBar : public testing::Test {
 protected:
  LobbyTopBar() {
    _stage.UseSandboxContent();
    _stage.Backend().Answer("POST /api/user_profiles/profile_language", {.Body = "{}"});
    // These amounts are the starting point of the sums below: 2,500,000 coins, 75 gems and 340
    // zarnel.
    _stage.InitData["user"] = Json::Parse(R"({"balance": 2500000, "zarnel": {"amount": 340}, "update_version": 5,
                                              "currencies": [{"type": "gems", "value": 75}]})");
  }

  // The name of the third text is a parameter because the bar used under the experiment has
  // another one.
  std::vector<std::string> Balances(const char* points = "QuellstarBalanceText") const {
    return {_stage.TextOf("MoneyBalanceText"), _stage.TextOf("StellarPointBalanceText"), _stage.TextOf(points)};
  }
  GameObject& Sky() { return *_stage.Get<app::MainScene>().CollectionAnimationRoot; }

  template <class Payload = effects::CollectionAnimationPayload>
  static std::shared_ptr<Payload> Flight(CollectionItemType type, bool isSequential = false) {
    // The type parameter lets the orb tests use their own payload class, with the same starting
    // point and flags.
    auto payload = std::make_shared<Payload>();
    payload->From = {900, 100};
    payload->CollectionItemType = type;
    payload->IsInSequentialAnimation = isSequential;
    return payload;
  }

  app::ClientStage _stage;
};

TEST_F(LobbyTopBar, ShowsTheBalancesOfEachStartAndSurvivesEveryTap) {
  _stage.StartToLobby();
  EXPECT_THAT(Balances(), ElementsAre("2,500,000", "75", "340"));
  _stage.Wait(1);
  EXPECT_TRUE(_stage.CanTap("MissionsButton"));
  // Each tap is followed by a step back, so the second button is tapped from the lobby again.
  for (const char* each : {"TopBarView/RewardsButton", "BuyButtonDefault"}) {
    _stage.Tap(each);
    _stage.Wait(1);
    _stage.PressBack();
    _stage.Wait(1);
  }

  // The new data has neither gems nor zarnel, so both must drop to 0 instead of keeping 75 and
  // 340. The lower update_version must not make the client hold on to the old balance.
  _stage.InitData["user"] = Json::Parse(R"({"balance": 7, "update_version": 1})");
  _stage.InitData["ab_testing"] = Json::Parse(R"([{"experiment_name": "top_bar_redesign", "value": "on"}])");
  _stage.Restart();
  _stage.Step(2);
  _stage.WaitForLobby();
  EXPECT_THAT(Balances("_zarnelCurrency"), ElementsAre("7", "0", "0"));
  // Only the restart made above may count, so no tap may have caused one.
  EXPECT_EQ(_stage.Restarts(), 1);
}

TEST_F(LobbyTopBar, LetsRewardsFlyToTheirCountersAndEndsExact) {
  _stage.StartToLobby();
  // The coin reward is 2^53 + 1, which a double cannot hold. The sum 9,007,199,257,240,993 comes
  // out right only if the balance stays an integer all the way to the text.
  _stage.Get<network::IDataRouterService>().Publish<api::shared::IEventActionTriggered>(
      api::Read<api::shared::EventActionTriggered>(R"({"rewards": [{"type": "coins", "value": 9007199254740993},
                                                     {"type": "gems", "value": 33}, {"type": "zarnel", "value": 7}]})"));
  auto& animations = _stage.Get<ICollectionAnimationModel>();
  std::vector<std::shared_ptr<effects::CollectionAnimationPayload>> flights;
  std::vector<std::string> landed;
  for (const auto& [type, counter] : {std::pair(CollectionItemType::Coins, "MoneyBalanceText"),
                                      {CollectionItemType::Gems, "StellarPointBalanceText"},
                                      {CollectionItemType::Zarnel, "QuellstarBalanceText"}}) {
    flights.push_back(Flight(type, true));
    // The counter is captured by value because the callback runs long after this loop step has
    // ended.
    flights.back()->AnimationCompleteCallback = [&, counter] {
      // The item must still exist when the callback runs, and since the flights are sequential it
      // is the first child.
      const Vector3 miss = Sky().Child(0).Rect().Position() - _stage.Find(counter).Rect().Position();
      EXPECT_LT(miss.Flat().Length(), 0.1f) << counter;
      landed.push_back(counter);
    };
  }
  animations.CreateCollectionAnimations(flights);

  _stage.Wait(1);
  // Three flights were handed over but only one is in the air, as the others wait for their turn.
  EXPECT_EQ(Sky().ChildCount(), 1);
  // The rewards are already published, yet the counters must keep the old amounts until an item
  // arrives.
  EXPECT_THAT(Balances(), ElementsAre("2,500,000", "75", "340")) << "nothing has landed";
  _stage.WaitUntil([&] { return !animations.HasActiveCollectionAnimation(); }, 20);
  _stage.Wait(3);
  EXPECT_THAT(landed, ElementsAre("MoneyBalanceText", "StellarPointBalanceText", "QuellstarBalanceText"));
  // The gems give 75 + 33 = 108 and the zarnel 340 + 7 = 347.
  EXPECT_THAT(Balances(), ElementsAre("9,007,199,257,240,993", "108", "347"));
  EXPECT_EQ(Sky().ChildCount(), 0);

  // The amount that the caller passes is shown only until the item lands.
  animations.CreateCollectionAnimation(Flight(CollectionItemType::Gems), 50);
  _stage.Wait(1.5f);
  // The counter shows 108 + 50 = 158 for a while. No reward was published for this flight, so it
  // must return to 108.
  EXPECT_EQ(Balances()[1], "158");
  _stage.Wait(5);
  EXPECT_EQ(Balances()[1], "108");
}

TEST_F(LobbyTopBar, LetsOrbsFlyToTheButtonThatCountsThem) {
  _stage.StartToLobby();
  const auto orb = Flight<effects::FlyingOrbCollectionAnimationPayload>(CollectionItemType::RewardPack);
  _stage.Get<ICollectionAnimationModel>().CreateCollectionAnimation(orb);
  EXPECT_EQ(Sky().ChildCount(), 1);
  // The test never sets To, so the model has to fill in the button's position.
  EXPECT_LT((orb->To - _stage.Find("OrbsButton").Rect().Position()).Flat().Length(), 0.1f);
}

TEST_F(LobbyTopBar, HasAnIconForEverythingThatFlies) {
  using api::shared::RewardSourceType;
  _stage.StartToLobby();
  const auto flies = [&](const std::shared_ptr<effects::CollectionAnimationPayload>& payload) {
    // Earlier items may still be in the air, so the count is compared with the one just before and
    // not with a fixed number.
    const int before = Sky().ChildCount();
    payload->HasCustomDestination = true;
    _stage.Get<ICollectionAnimationModel>().CreateCollectionAnimation(payload);
    return Sky().ChildCount() == before + 1;
  };
  // The loop runs from 0 up to and including SpecialShards. A kind added after it is not covered
  // until this bound is moved, and the same holds for the source types below.
  for (int each = 0; each <= static_cast<int>(CollectionItemType::SpecialShards); ++each) {
    EXPECT_TRUE(flies(Flight(static_cast<CollectionItemType>(each), false))) << each;
    EXPECT_TRUE(flies(Flight(static_cast<CollectionItemType>(each), true))) << each;
  }
  for (int each = 0; each <= static_cast<int>(RewardSourceType::ZarnelMilestonePrevSeason); ++each) {
    const auto orb = Flight<effects::FlyingOrbCollectionAnimationPayload>(CollectionItemType::RewardPack);
    orb->RewardPackSourceType = static_cast<RewardSourceType>(each);
    EXPECT_TRUE(flies(orb)) << each;
  }
  // Every item must also end its flight and leave the root.
  _stage.WaitUntil([&] { return Sky().ChildCount() == 0; }, 20);
}

}  // namespace
}  // namespace qs::lobby
