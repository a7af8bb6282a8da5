/*
 * Runs the whole client against a scripted backend and follows a notice from the fetched list
 * through popup, answer and restart to the lobby. NoticesStage holds the list of pending notices,
 * which its backend serves and shortens with an accepted answer, so each new start sees what is
 * left. Tests change that list, the init data or single answers before the start that should see
 * them. Further tests cover refused answers, blocked accounts, pictures and the separate consent
 * popup.
 */
#include <gmock/gmock.h>

#include "api/notices/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/features/notices/player_notices_model.h"
#include "client/features/notices/show_player_notice_command.h"
#include "client/features/notices/ui/gdpr_notice_popup.h"
#include "client/features/notices/ui/rich_player_notice_popup.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::notices {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using views::ViewDefinitions;

constexpr const char* kList = "GET /api/notices/list";
constexpr const char* kAnswer = "POST /api/notices/answer";
constexpr const char* kFirstButton = "_buttons0.Button";

// The action's type, accept, is what the client sends back as the player's answer.
JsonObject Notice(int id, const char* type = "one_button", int priority = 0) {
  return {{"id", id},
          {"type", type},
          {"priority", priority},
          {"title", "Notice " + std::to_string(id)},
          {"action", JsonArray{JsonObject{{"type", "accept"}, {"label", "Fine"}}}}};
}

// The whole client, with a backend that keeps each notice until it is answered.
class NoticesStage : public app::ClientStage {
 public:
  explicit NoticesStage(JsonArray pending) : Pending(std::move(pending)) {
    UseEnglishTexts();
    // The handlers capture this and read Pending only when a request comes, so tests can still
    // change it after construction. The stage must therefore stay where it was built.
    Backend().Answer(kList, [this](const SentRequest&) {
      return ScriptedAnswer{.Body = Json(JsonObject{{"notice", Pending}}).ToString()};
    });
    Backend().Answer(kAnswer, [this](const SentRequest& request) {
      // The parameter arrives as text, so the ids are compared as text.
      std::erase_if(Pending, [&](const Json& each) { return each["id"].ToString() == request.Parameter("notice_id"); });
      // The second of delay leaves time to check the locked button, or to restart the client,
      // while the answer is under way.
      return ScriptedAnswer{.Body = R"({"status": "Success"})", .Seconds = 1};
    });
  }

  JsonArray Pending;

  void StartToNotice() {
    Start();
    WaitForView(*ViewDefinitions::PlayerNoticeDefault);
  }
  void Read(const std::string& words) {
    WaitUntil([&] { return Shows(words); }, 120);
    Wait(1);
  }
  // Needs an open popup of this type, so wait for the view first.
  template <class View = DefaultPlayerNoticesView>
  View& Popup() {
    return *Engine().GetScene().FindAll<View>().at(0);
  }
};

TEST(Notices, ComeOneAStartWithTheLowestPriorityFirst) {
  // The GDPR notice has the lowest priority, -5, but is left out during loading. That leaves
  // notice 3 with -1 before notice 1 with 3; its blank type falls back to Plain.
  NoticesStage stage({Notice(1, "two_buttons", 3), Notice(2, "GDPR", -5), Notice(3, "   ", -1)});
  stage.StartToNotice();
  for (const char* title : {"Notice 3", "Notice 1"}) {
    stage.Read(title);
    // The back button must not close the notice, or the tap that follows would find no button.
    stage.PressBack();
    stage.Tap(kFirstButton);
    // The first tap locks the button until the answer has been sent, so a second tap cannot answer
    // twice.
    EXPECT_FALSE(stage.CanTap(kFirstButton));
  }
  stage.WaitForLobby();
  // Each of the two answers restarts the client. The third start finds only the GDPR notice and
  // goes on to the lobby.
  EXPECT_EQ(stage.Restarts(), 2);
  EXPECT_FALSE(stage.Shows("Notice"));
  EXPECT_EQ(stage.Logged("notice_shown").size(), 2u);
  const auto answers = stage.Backend().Sent(kAnswer);
  ASSERT_EQ(answers.size(), 2u);
  // Year and age are missing from the query because no age gate supplied them.
  EXPECT_THAT(answers[0].Query,
              ElementsAre(Pair("notice_id", "3"), Pair("player_answer", "accept"), Pair("api_token", "token")));

  // The consent notice stays pending until a feature shows it.
  const auto consent = stage.Get<IPlayerNoticesModel>().GetUserControlledNotice(PlayerNoticeTemplateType::Gdpr);
  ASSERT_TRUE(consent);
  // The task ends only after the player has answered, so it is kept and checked after the tap.
  const auto shown = stage.Container().Resolve<IShowPlayerNoticeCommand>()->Execute(consent);
  stage.WaitForView(*ViewDefinitions::PlayerNoticeGdpr);
  stage.Tap(kFirstButton);
  stage.WaitUntil([&] { return shown.IsDone(); });
  EXPECT_EQ(stage.Restarts(), 3);
}

TEST(Notices, OfferTheirAnswersAndCallTheAddressOfTheOneThatWasTaken) {
  // The notice still has the type one_button, yet gets two buttons, because they follow the
  // actions. The first action has a locale key, whose translation wins over its label; the second
  // has only a label.
  JsonObject notice = Notice(1);
  notice["action"] = Json::Parse(R"([
    {"type": "no", "label": "Unused", "locale_key": "POPUP:EXIT_APPLICATION_NO_BUTTON"},
    {"type": "yes", "label": "Gladly", "call_to_action": "https://partner.test/yes"},
    {"type": "maybe", "label": "One too many"}])");
  NoticesStage stage({notice});
  // A failing call to the partner's address must not keep the player from the lobby.
  stage.Backend().Answer("GET https://partner.test/yes", {.Status = 404});
  stage.StartToNotice();
  EXPECT_EQ(stage.TextOf(kFirstButton), "No");
  EXPECT_EQ(stage.TextOf("_buttons1.Button"), "Gladly");
  stage.Tap("_buttons1.Button");
  stage.WaitForLobby();
  EXPECT_EQ(stage.Backend().Sent(kAnswer).at(0).Parameter("player_answer"), "yes");
  const auto calls = stage.Backend().Sent("GET https://partner.test/yes");
  ASSERT_EQ(calls.size(), 1u);
  // The partner's address is called without the api_token that goes to the game's own backend.
  EXPECT_THAT(calls[0].Query, IsEmpty());
}

TEST(Notices, ComeAgainWhenTheAnswerWasRefused) {
  JsonObject notice = Notice(1);
  notice["action"] = Json::Parse(R"([{"type": "yes", "call_to_action": "https://partner.test/yes"}])");
  NoticesStage stage({notice});
  const auto monitoring = Make<monitoring::RecordingFunnelService>();
  stage.Container().Instance(monitoring).As<monitoring::INewRelicFunnelService>().Override();
  // This single answer replaces the stage's handler for one request, so the notice stays in
  // Pending and comes back on the next start.
  stage.Backend().AnswerOnce(kAnswer, {.Body = R"({"status": "FAILED"})"});
  stage.StartToNotice();
  stage.Tap(kFirstButton);
  stage.Read("could not start");
  // A refusal leads to the error view, and only its button restarts the client.
  EXPECT_EQ(stage.Restarts(), 0);
  stage.Tap("ErrorView/_button");
  stage.WaitUntil([&] { return stage.Restarts() == 1; });
  stage.Read("Notice 1");
  // The action's address is called only after the backend has accepted the answer.
  EXPECT_THAT(stage.Backend().Sent("GET https://partner.test/yes"), IsEmpty());
  ASSERT_EQ(monitoring->Exceptions.size(), 1u);
  EXPECT_EQ(Json(monitoring->Exceptions[0].Attributes)["source"], "ERROR_APPLICATION_STARTUP_FAILED");
  stage.Tap(kFirstButton);
  stage.WaitForLobby();
}

TEST(Notices, TellAYearOrARangeAndKnowWhichStatusRefuses) {
  NoticesStage stage({});
  stage.StartToLobby();
  auto& model = stage.Get<IPlayerNoticesModel>();
  // The comparison is case-sensitive: failure and FAILED refuse, while Failure and an empty status
  // pass as accepted.
  const std::pair<const char*, bool> cases[] = {
      {"success", false}, {"FAILED", true}, {"failure", true}, {"Failure", false}, {"", false}};
  for (const auto& [status, isRefusal] : cases) {
    stage.Backend().AnswerOnce(kAnswer, {.Body = Json(JsonObject{{"status", status}}).ToString()});
    // A year of 0 is still a given year and is sent as such; only an empty optional leaves the
    // parameter out.
    const auto sent = model.SendAnswer(7, "ok", 0, "18-24");
    stage.WaitUntil([&] { return sent.IsDone(); });
    EXPECT_EQ(As<PlayerNoticeFailedException>(sent.Failure()) != nullptr, isRefusal) << status;
    sent.Ignore();
  }
  EXPECT_THAT(stage.Backend().Sent(kAnswer).at(0).Query,
              ElementsAre(Pair("notice_id", "7"), Pair("player_answer", "ok"), Pair("year", "0"), Pair("age", "18-24"),
                          Pair("api_token", "token")));
}

TEST(Notices, KeepThePlayerOutWhileTheirListIsMissing) {
  NoticesStage stage({});
  // A response without a list counts as a failure, not as an empty list. The retry gets the
  // stage's usual answer with no notices and reaches the lobby.
  stage.Backend().AnswerOnce(kList, {.Body = "{}"});
  stage.Start();
  stage.Read("could not start");
  stage.Tap("ErrorView/_button");
  stage.WaitForLobby();
}

TEST(Notices, AreShownOnceWhenSomethingElseRestartsTheClient) {
  NoticesStage stage({Notice(1)});
  // The first list takes 4 seconds, so the restart below comes while it is still being fetched.
  stage.Backend().AnswerOnce(kList, {.Body = Json(JsonObject{{"notice", stage.Pending}}).ToString(), .Seconds = 4});
  stage.Start();
  stage.WaitUntil([&] { return !stage.Backend().Sent(kList).empty(); });
  stage.Restart();
  // Waits beyond the moment when the late list arrives, since the stopped run must not show a
  // second popup then.
  stage.Wait(6);
  EXPECT_EQ(stage.Logged("notice_shown").size(), 1u);

  stage.Restart();
  stage.Read("Notice 1");
  stage.Tap(kFirstButton);
  stage.WaitForLobby();
  // Two restarts come from the test and one from the answer.
  EXPECT_EQ(stage.Restarts(), 3);
}

TEST(Notices, OfAnyLengthCanBeAnsweredOnASkeleton) {
  JsonObject notice = Notice(1);
  // This is far more than the 189 characters that can be answered without scrolling in a real
  // template, yet here the button works at once.
  notice["body"] = std::string(2000, 'a');
  NoticesStage stage({notice});
  stage.StartToNotice();
  EXPECT_FALSE(stage.CanTap("_buttons1.Button"));
  stage.Tap(kFirstButton);
  stage.WaitForLobby();
}

TEST(Notices, OpenTheirLinksOutside) {
  JsonObject notice = Notice(1);
  notice["body"] = "[Terms](https://terms.test)";
  NoticesStage stage({notice});
  stage.StartToNotice();
  // Centring the unwrapped text puts the link under the tap.
  stage.Popup().Body->Label->TextAlignment = Alignment::MiddleCenter;
  stage.Popup().Body->Label->Wraps = false;
  stage.Tap(stage.Popup().Body);
  EXPECT_THAT(stage.Platform().Device->OpenedUrls, ElementsAre("https://terms.test"));
}

TEST(Notices, RestartTheClientOnlyOnceWhenSomethingElseDoesSoMeanwhile) {
  NoticesStage stage({Notice(1)});
  stage.StartToNotice();
  stage.Tap(kFirstButton);
  // The answer takes a second, so this restart overtakes it. The command must then not add a
  // restart of its own.
  stage.Restart();
  stage.WaitForLobby();
  EXPECT_EQ(stage.Restarts(), 1);
}

TEST(BlockedAccount, ReadsItsNoticeAndStartsAgain) {
  NoticesStage stage({Notice(1)});
  stage.InitData["account_status"] = JsonObject{{"blocked", true}};
  stage.StartToNotice();
  // The block is lifted before the answer, so that the restart which follows finds a normal
  // account.
  stage.InitData.erase("account_status");
  stage.Tap(kFirstButton);
  stage.WaitForLobby();
  EXPECT_FALSE(stage.Shows("could not start"));
}

TEST(BlockedAccount, GetsAnErrorWhereNoNoticeComes) {
  // An empty list and a failed request must both end in the error view. For an account that is not
  // blocked, an empty list would simply lead to the lobby.
  for (const ScriptedAnswer& list : {ScriptedAnswer{.Body = R"({"notice": []})"}, ScriptedAnswer{.Status = 400}}) {
    NoticesStage stage({});
    stage.InitData["account_status"] = JsonObject{{"blocked", true}};
    stage.Backend().AnswerOnce(kList, list);
    stage.Start();
    stage.Read("could not start");
    stage.InitData.erase("account_status");
    stage.Tap("ErrorView/_button");
    stage.WaitForLobby();
  }
}

class RichNotice : public testing::Test {
 protected:
  static constexpr const char* kPicture = "GET https://cdn.test/a.png";

  // Only the variant enabled_rich yields the rich popup; the variant enabled shows the plain one
  // and requests no picture.
  void Prepare(const char* variant) {
    JsonObject notice = Notice(1, "image_one_button");
    notice["background"] = JsonObject{{"image", "https://cdn.test/a.png"}};
    stage.Pending = {notice};
    stage.InitData["ab_testing"] = JsonArray{JsonObject{{"experiment_name", "idfa_onstartup"}, {"value", variant}}};
  }
  void StartDownload(ScriptedAnswer answer) {
    Prepare("enabled_rich");
    // Three pixels by one, at four bytes each, need 12 bytes. The width of 3 lets a test recognize
    // the picture in the popup.
    const auto png = Picture{3, 1, std::vector<std::uint8_t>(12)}.EncodePng();
    answer.Body.assign(png.begin(), png.end());
    stage.Backend().Answer(kPicture, answer);
    stage.Start();
  }
  // Expects 1 for a picture that came too late and 0 for one that failed. The logged JSON is
  // URL-encoded, so %22%3A stands for the quote and colon before the value.
  void ExpectPlainPopup(const std::string& didTimeOut) {
    stage.WaitForView(*ViewDefinitions::PlayerNoticeDefault);
    EXPECT_THAT(stage.Logged("player_notice_image_download_failed"),
                ElementsAre(testing::HasSubstr("argument_change%22%3A" + didTimeOut)));
    stage.Tap(kFirstButton);
    stage.WaitForLobby();
  }

  NoticesStage stage{{}};
};

TEST_F(RichNotice, ShowsAPictureThatComesInTime) {
  // The client waits a limited time for the picture: 1.8 seconds is still in time, while 2.2 in
  // the next test is too late.
  StartDownload({.Seconds = 1.8});
  stage.WaitForView(*ViewDefinitions::PlayerNoticeRich);
  stage.Wait(1);
  EXPECT_EQ(stage.Popup<RichPlayerNoticeView>().Background->Image->MainTexture()->Width(), 3);
  stage.Tap(kFirstButton);
  stage.WaitForLobby();
  // The popup must release its texture when it closes, or the cache would go on counting it as in
  // use.
  EXPECT_FALSE(stage.Get<assets::ITextureDownloadModel>().IsCachedTextureInUse("https://cdn.test/a.png"));
}

TEST_F(RichNotice, IsPlainWhenThePictureIsLate) {
  StartDownload({.Seconds = 2.2});
  ExpectPlainPopup("1");
}

TEST_F(RichNotice, IsPlainWhenThePictureFails) {
  StartDownload({.Status = 404});
  ExpectPlainPopup("0");
}

TEST_F(RichNotice, IsPlainOutsideItsExperiment) {
  Prepare("enabled");
  stage.StartToNotice();
  stage.Read("Notice 1");
  EXPECT_THAT(stage.Backend().Sent(kPicture), IsEmpty());
}

TEST(ConsentPopup, LeadsToTheFormAndWaitsUntilItIsFilledIn) {
  NoticesStage stage({});
  const auto answer = [&](const char* status) { stage.Backend().Answer("POST /api/gdpr/status", {.Body = status}); };
  // Pausing and resuming stands for the player's return from the browser, which makes the client
  // ask for the consent status again.
  const auto comeBack = [&] {
    stage.Engine().Pause(true);
    stage.Engine().Pause(false);
  };
  answer(R"({"consent_required": true, "consent_form_url": "https://forms.test"})");
  stage.Start();
  stage.WaitForView(*ViewDefinitions::GdprPopup);
  // The form opens only when the player confirms, not together with the popup.
  EXPECT_THAT(stage.Platform().Device->OpenedUrls, IsEmpty());
  stage.Tap(stage.Popup<GDPRNoticeView>().Confirm);
  stage.WaitUntil([&] { return !stage.IsOpen(*ViewDefinitions::GdprPopup); });
  EXPECT_THAT(stage.Platform().Device->OpenedUrls, ElementsAre("https://forms.test"));

  // The player looks at the client twice before he sends the form.
  for (int i = 0; i < 2; ++i) {
    comeBack();
    stage.WaitForView(*ViewDefinitions::GdprPopup);
    stage.Wait(1);
  }
  // A status without consent_required means that nothing is left to fill in.
  answer("{}");
  comeBack();
  stage.WaitForLobby();
  EXPECT_FALSE(stage.IsOpen(*ViewDefinitions::GdprPopup));
  // The popup came back twice, but only the confirmation opened the form.
  EXPECT_EQ(stage.Platform().Device->OpenedUrls.size(), 1u);
}

}  // namespace
}  // namespace qs::notices
