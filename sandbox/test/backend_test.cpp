#include "sandbox/backend/backend.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/testing/net/push_script.h"
#include "sandbox/test/descriptions.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The backend, asked without a client and without a network.
class Asked : private AnswerBook, private PushScript {
 public:
  explicit Asked(Fault fault = Fault::None) : _backend(*this, *this, {"http://a.test", "ws://a.test/", fault}) {}

  ScriptedAnswer Post(const std::string& path, const std::string& form = "", const std::string& token = "t") {
    return Take(Received("POST", "http://a.test/api" + path + "?api_token=" + token, {}, form));
  }
  Json AnswerTo(const std::string& path) { return Json::Parse(Post(path).Body); }

 private:
  Backend _backend;
};

TEST(SandboxBackend, AnswersAsTheContractsSay) {
  const Descriptions descriptions;
  const std::filesystem::path folder = "sandbox/backend/answers";
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (!file.is_regular_file()) continue;
    const std::string path = '/' + file.path().lexically_relative(folder).replace_extension().string();
    EXPECT_THAT(descriptions.CheckAnswer(path, Asked().AnswerTo(path)), IsEmpty());
  }
  for (const Fault each : {Fault::UpdateRequired, Fault::Blocked}) {
    EXPECT_THAT(descriptions.CheckAnswer("/init", Asked(each).AnswerTo("/init")), IsEmpty());
  }
  EXPECT_THAT(descriptions.Check("shared.yaml#/components/schemas/EventActionTriggered",
                                 ReadJsonFile("sandbox/backend/pushes/coin_gift.json")),
              IsEmpty());
}

TEST(SandboxBackend, WouldBeCaughtDriftingFromTheContracts) {
  const auto drifted = Json::Parse(R"({
    "user": {"balance": "5", "currencies": [{"kind": "coins"}]}, "account_status": {"reason": "boredom"}})");
  EXPECT_THAT(Descriptions().CheckAnswer("/init", drifted),
              ElementsAre("/init.user.balance is no integer", "/init.user.currencies[] has no member kind",
                          "/init.account_status.reason cannot be \"boredom\""));
  EXPECT_THAT(Descriptions().CheckAnswer("/nowhere", JsonObject()), ElementsAre("/nowhere is not described"));
}

TEST(SandboxBackend, TellsABlockedPlayerSoUntilHeHasAnswered) {
  Asked backend(Fault::Blocked);
  const auto answer = [&](const std::string& id) {
    return Json::Parse(backend.Post("/notices/answer", "", "t&player_answer=accept&notice_id=" + id).Body)["status"];
  };
  backend.Post("/init");
  EXPECT_EQ(answer("1"), "Failed");
  const Json list = backend.AnswerTo("/notices/list");
  EXPECT_THAT(Descriptions().CheckAnswer("/notices/list", list), IsEmpty());
  ASSERT_EQ(list["notice"].Items().size(), 1u);
  EXPECT_EQ(answer(list["notice"].Items()[0]["id"].ToString()), "Success");
  EXPECT_THAT(backend.AnswerTo("/notices/list")["notice"].Items(), IsEmpty());
}

TEST(SandboxBackend, RemembersWhatThePlayerChangesUntilHeGivesUpHisAccount) {
  Asked backend;
  const auto token = backend.AnswerTo("/install")["user"]["api_token"].Or("");
  backend.Post("/user_profiles/profile_name", "name=Lucky+J%C3%B6");
  backend.Post("/user_profiles/profile_language", "profile_language=de");
  EXPECT_EQ(backend.AnswerTo("/user_profiles")["profile_name"], "Lucky Jö");
  EXPECT_EQ(backend.AnswerTo("/init")["user"]["profile_language"], "de");

  backend.Post("/platform_accounts/deactivate", "", token);
  EXPECT_THAT(backend.Post("/init", "", token).Headers.Find("OV_ERROR_CODE"), testing::Pointee(std::string("1002")));
  EXPECT_THAT(backend.Post("/init", "", "").Headers.Find("OV_ERROR_CODE"), testing::Pointee(std::string("1001")));
  const Json player = backend.AnswerTo("/install")["user"];
  EXPECT_NE(player["api_token"].Or(""), token);
  EXPECT_EQ(player["profile_language"], "en");
}

}  // namespace
}  // namespace qs::sandbox
