/*
 * Runs the collectables service against a scripted backend and checks which failures reach the
 * caller, which requests are sent and what the store holds afterwards. The fixture builds a full
 * client stage but installs the service in a second container, which borrows the stage's HTTP
 * client and socket listener. Requests therefore end at the stage's backend, while player updates
 * go through a router that the test owns. Tests that need albums load them with GetCollectables
 * first, since nothing in the fixture does so.
 */
#include "client/features/collectables/service/collectables_service.h"

#include <gmock/gmock.h>

#include "api/collectables/records.h"
#include "api/runtime/http_client.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/network/push/web_socket_data_listener.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/service/collectables_exceptions.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::collectables {
namespace {

using testing::SizeIs;

// A container of its own, with only what a host gives the service.
class CollectablesServiceTest : public testing::Test {
 protected:
  static constexpr const char* kCards = "GET /api/collectables/get_collectables";
  static constexpr const char* kBoxes = "GET /api/collectables/boxes";
  static constexpr const char* kOpenBox = "GET /api/collectables/open_box";
  static constexpr const char* kRewards = "POST /api/rewards/uncollected";

  // The dependencies are registered before Install, and the season is scripted before a test can
  // ask for it. Album 1 ends in the year 2100 and so still runs; album 9 ended one second into
  // 1970. Both count as albums in the store, which is why a full load gives 2.
  CollectablesServiceTest() {
    _stage.StartToLobby();
    Give<api::IHttpClient>();
    Give<api::IReadableHttpClientConfiguration>();
    Give<network::push::IWebSocketDataListener>();
    _host.Instance(_router).As<network::IDataRouterService>();
    _host.Instance(std::make_shared<utils::Time>()).As<utils::ITime>();
    CollectablesService::Install(_host);
    _stage.Backend().Answer(kCards, {.Body = R"({"season": {"id": 5, "albums": [
        {"id": 1, "end_ts": 4102444800, "box_tiers": [{"id": 2}]}, {"id": 9, "end_ts": 1}]}})"});
  }

  template <class T>
  void Give() {
    _host.Instance(_stage.Container().Resolve<T>());
  }
  // Drives the stage until the task ends, then turns its outcome into a value: null for success,
  // otherwise the exception. Hence ASSERT_FALSE around a call demands success.
  template <class T>
  std::exception_ptr Await(Task<T> task) {
    _stage.WaitUntil([&] { return task.IsDone(); });
    try {
      task.Result();
      return nullptr;
    } catch (...) {
      return std::current_exception();
    }
  }
  // The error code and message travel in headers; the body stays empty.
  static ScriptedAnswer Refusal(int code) {
    return {.Status = 400, .Headers = {{"OV_ERROR_CODE", std::to_string(code)}, {"OV_ERROR_MESSAGE", "no"}}};
  }
  CollectablesService& Service() { return _host.Get<CollectablesService>(); }
  std::size_t AlbumCount() { return Service().Data().Albums().size(); }

  app::ClientStage _stage;
  // Members are destroyed in reverse order, so this container goes before the stage whose objects
  // it borrows.
  Container _host;
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
};

TEST_F(CollectablesServiceTest, TellsRefusalsApart) {
  const struct {
    int Code;
    bool (*IsExpected)(const std::exception_ptr&);
    std::size_t AlbumsLeft;
  } cases[] = {
      {702, [](const auto& failure) { return As<NoActiveSeasonException>(failure) != nullptr; }, 0},
      {705, [](const auto& failure) { return As<NoBoxOpenAvailableException>(failure) != nullptr; }, 2},
      {720, [](const auto& failure) { return As<network::ApiException>(failure) != nullptr; }, 2},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Code);
    // Loads the albums anew for each case, because the 702 case leaves none behind and the 705
    // case expects 2.
    ASSERT_FALSE(Await(Service().GetCollectables()));
    _stage.Backend().AnswerOnce(kOpenBox, Refusal(each.Code));
    EXPECT_TRUE(each.IsExpected(Await(Service().OpenBox(1, 2))));
    EXPECT_EQ(AlbumCount(), each.AlbumsLeft);
  }
}

TEST_F(CollectablesServiceTest, AsksOnlyAboutAlbumsThatRun) {
  ASSERT_FALSE(Await(Service().GetCollectables()));
  // The album is known but over, so the service raises the 703 failure by itself. The count of
  // sent requests at the end proves that the backend was not asked, neither here nor for the
  // unknown album 3.
  const auto ended = Await(Service().OpenBox(9, 2));
  EXPECT_EQ(MessageOf(ended),
            "CollectablesApiException ServerError '703': Requested album not found in current season");
  EXPECT_EQ(MessageOf(Await(Service().OpenBox(3, 2))), "Unrecognised albumConfiguration id: 3");
  EXPECT_THAT(_stage.Backend().Sent(kOpenBox), SizeIs(0));
}

TEST_F(CollectablesServiceTest, FailsForEverybodyWhoWaitsForTheRewards) {
  // Counted from here, as earlier requests for the rewards would otherwise spoil the sum.
  const auto before = _stage.Backend().Sent(kRewards).size();
  _stage.Backend().AnswerOnce(kRewards, Refusal(1));
  const auto first = Service().RefreshUncollectedRewards();
  // Starts before the first call is awaited, so both share one request and its refusal. AnswerOnce
  // covers a single request; a second one would get another answer.
  const auto second = Service().RefreshUncollectedRewards();
  EXPECT_TRUE(Await(first));
  EXPECT_TRUE(Await(second));
  EXPECT_EQ(_stage.Backend().Sent(kRewards).size(), before + 1);
}

TEST_F(CollectablesServiceTest, LearnsOfABoxTierThatTheSeasonLacks) {
  ASSERT_FALSE(Await(Service().GetCollectables()));
  // The season lists only tier 2 for album 1, and the pushed message names tier 3. The service has
  // to fetch the boxes to learn of it, which brings the tiers from one to two.
  _stage.Backend().Answer(kBoxes, {.Body = R"({"album_id": 1, "boxes": {"box_tiers": [{"id": 2}, {"id": 3}]}})"});
  _stage.Container().Get<network::push::IWebSocketDataPublisher>().Publish(
      "box_triggered", Json::Parse(R"({"album_id": 1, "tier_id": 3, "box_count": 1})"));
  _stage.Wait(1);
  EXPECT_THAT(Service().Data().BoxTiers(), SizeIs(2));
}

TEST_F(CollectablesServiceTest, ForgetsTheCardsOfAnotherGameAccount) {
  const auto signIn = [&](const char* account) {
    auto player = std::make_shared<api::shared::Player>();
    player->GameAccountId = account;
    _router->Publish<api::shared::IPlayer>(player);
  };
  // Makes sure that the service exists before the first player is published, so that account 1 is
  // the one it compares with later.
  Service();
  signIn("1");
  ASSERT_FALSE(Await(Service().GetCollectables()));
  // The same account again must not clear the store; only the change from 1 to 2 does.
  signIn("1");
  EXPECT_EQ(AlbumCount(), 2u);
  signIn("2");
  EXPECT_EQ(AlbumCount(), 0u);
}

}  // namespace
}  // namespace qs::collectables
