/*
 * Tests the notice library apart from the game: its service against a scripted backend, and the
 * modifier that turns written links into markup. The service is installed in a container of its
 * own, which borrows only the HTTP client and its configuration from a started client. Requests
 * therefore end only while that client's stage is being run.
 */
#include <gmock/gmock.h>

#include "api/notices/records.h"
#include "api/runtime/http_client.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/notices/library/markdown_links.h"
#include "client/features/notices/library/player_notice_service.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::notices::library {
namespace {

// Runs the stage until the task is done, so that Result() on the returned task gives the value or
// throws at once.
template <class T>
Task<T> Ended(Stage& stage, Task<T> task) {
  stage.WaitUntil([&] { return task.IsDone(); });
  return task;
}

TEST(NoticeLibrary, OffersNoticesByPriorityAndTellsARefusalAsAStatus) {
  app::ClientStage stage;
  stage.StartToLobby();
  const auto container = Make<Container>();
  container->Instance(stage.Container().Resolve<api::IHttpClient>());
  container->Instance(stage.Container().Resolve<api::IReadableHttpClientConfiguration>());
  Install<PlayerNoticesServiceInstaller>(*container);
  auto& service = container->Get<IPlayerNoticeService>();
  int received = 0;
  service.NoticesReceived += [&] { ++received; };

  // This is scripted after the lobby was reached, because the client fetches the same list during
  // its start and would use up the single answer.
  stage.Backend().AnswerOnce("GET /api/notices/list", {.Body = R"({"notice": [
    {"id": 5, "priority": 5, "type": "age_gate", "action": [{}]}, {"id": 1, "priority": 1, "type": "Image_No_Button"}]})"});
  EXPECT_EQ(Ended(stage, service.GetPendingNotices("de", {})).Result().at(0)->Id, 5);
  EXPECT_EQ(stage.Backend().Sent("GET /api/notices/list").back().Parameter("language"), "de");
  EXPECT_EQ(service.NextNotice()->TemplateType, PlayerNoticeTemplateType::ImageNoButton);
  EXPECT_FALSE(service.NextNotice()->IsAnswerRequired());
  service.NoticeShown(*service.NextNotice());
  // Notice 5 has the type age_gate, which the library's enum lacks, so it falls back to Plain. It
  // has an action and needs an answer; notice 1 has none.
  EXPECT_EQ(service.NextNotice()->TemplateType, PlayerNoticeTemplateType::Plain);
  EXPECT_TRUE(service.NextNotice()->IsAnswerRequired());

  // A failed request keeps the list; a response without a list empties it.
  for (const int status : {400, 200}) {
    stage.Backend().AnswerOnce("GET /api/notices/list", {.Status = status, .Body = "{}"});
    EXPECT_ANY_THROW(Ended(stage, service.GetPendingNotices("de", {})).Result());
    EXPECT_EQ(service.HasPendingNotices(), status == 400);
  }
  // Three fetches ran, but only the first one succeeded and raised the event.
  EXPECT_EQ(received, 1);

  stage.Backend().Answer("POST /api/notices/answer", {.Body = R"({"status": "FAILURE"})"});
  EXPECT_EQ(Ended(stage, service.UpdatePlayerNotice(5, "no", {}, "", {})).Result(), PlayerNoticeStatus::Failure);
  EXPECT_EQ(ToPlayerNoticeStatus("failed"), PlayerNoticeStatus::Unknown);
}

TEST(NoticeLibrary, WritesLinksWithTheirAddresses) {
  Stage stage;
  auto& label = stage.Open<Text>();
  auto& camera = stage.Canvas().AddChild("Camera").Add<Camera>();
  const MarkdownLinksModifier modifier(&label, &camera);
  const std::string link = R"(<color="blue"><link="http://a">a</link></color>)";
  EXPECT_EQ(modifier.Modify("[a](http://a), [a](http://a) [b](http://b c)"), link + ", " + link + " [b](http://b c)");
  // Without a space between them two links become one, whose address runs to the last parenthesis
  // of the word.
  EXPECT_EQ(modifier.Modify("[a](http://a)[b](http://b)"),
            R"(<color="blue"><link="http://a)[b](http://b">a</link></color>)");
  EXPECT_EQ(modifier.Modify("[a](http://a) ([a](http://a))"), link + " (" + link + ")");
  EXPECT_THROW(MarkdownLinksModifier(&label, nullptr), ArgumentException);

  // Channels are clamped before they are written as hex: 2 gives FF, 0.04 of 255 gives 0A and -1
  // gives 00. Alpha is left out.
  const InTextHyperLink coloured{{.Id = "1", .Text = "a"}, {2, 0.04f, -1, 1}};
  EXPECT_EQ(coloured.RichLink(), R"(<link="1"><color=#FF0A00>a</color></link>)");
}

// The text is so long that a pass over it for each link would exceed the test's time limit.
TEST(NoticeLibrary, WritesManyLinksInLinearTime) {
  Stage stage;
  const MarkdownLinksModifier modifier(&stage.Open<Text>(), &stage.Canvas().AddChild("Camera").Add<Camera>());
  std::string text(64 << 20, 'x');
  std::string expected = text;
  for (int i = 0; i < 20'000; ++i) {
    const std::string address = "http://" + std::to_string(i);
    text += "[a](" + address + ") and ";
    expected += R"(<color="blue"><link=")" + address + R"(">a</link></color> and )";
  }
  // A plain comparison keeps a failure from printing both texts, which are over 64 MiB each.
  EXPECT_TRUE(modifier.Modify(text) == expected);
}

}  // namespace
}  // namespace qs::notices::library
