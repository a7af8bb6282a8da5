/*
 * Plays through the notices that stand between the start and the lobby: terms, a year or range of
 * birth, and an age check by the phone's store or a vendor's page. A test queues a notice on the
 * backend, starts the client, answers in the view or on the simulated phone, and checks whether
 * the client ends in the lobby, at a message or at the notice again after a restart. Flags and
 * experiments travel in the answer to /init, so they must be set before the client starts. Further
 * fixtures build on the same helpers to refuse requests, restart the client in the middle of a
 * check or destroy it there.
 */
#include <algorithm>

#include "client/core/app/ui_state_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/notices.h"
#include "sandbox/phone/browser_tab.h"
#include "sandbox/phone/phone_question.h"
#include "sandbox/phone/store_age.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// The player must answer a notice about the age before the lobby opens.
class AgeChecksJourney : public Journey {
 protected:
  static constexpr const char* kButton = "Buttons/First";
  static constexpr const char* kError = "Popup_Error/Panel/Ok";

  // Queues the notice before the start, as the client meets it on the way to the lobby. The view
  // is passed separately because it does not follow from the file name: "terms" opens the default
  // notice.
  void StartToNotice(const std::string& name, const views::ViewDefinition& popup) {
    GetFeature<Notices>().Add(GetBackend().File("notices/" + name + ".json"));
    Start();
    _stage.WaitForView(popup);
  }
  // The handler runs later, when the client asks for /init, so it holds its own copy of the name.
  void SetFlag(const std::string& name) {
    GetBackend().AddTo("/init", [name](const Request&) {
      return JsonObject{
          {"settings", JsonObject{{"feature_flags", JsonArray{JsonObject{{"name", name}, {"value", "enabled"}}}}}}};
    });
  }
  // An empty array still switches the experiment on, but leaves the player nothing to choose from.
  void OfferRanges(const Json& ranges) {
    GetBackend().AddTo("/init", [ranges](const Request&) {
      const JsonObject experiment{
          {"experiment_name", "age_gate_experiment"}, {"value", "enabled_choice"}, {"parameters", ranges}};
      return JsonObject{{"ab_testing", JsonArray{experiment}}};
    });
  }
  // The phone covers the client until it is answered. It may ask for something else first.
  void AnswerPhone(const std::string& answer) {
    // Gives the answer's index, or the number of answers if it is not among them. With three
    // answers a missing one gives 3, which the loop below takes as "not this question".
    const auto place = [&](const IPhoneQuestion& asked) {
      const auto answers = asked.Answers();
      return std::ranges::find(answers, answer) - answers.begin();
    };
    for (bool isAnswered = false; !isAnswered;) {
      _stage.WaitUntil([&] { return GetPhone().Asked() != nullptr; });
      IPhoneQuestion& asked = *GetPhone().Asked();
      isAnswered = place(asked) < std::ssize(asked.Answers());
      _stage.Engine().Pause(true);
      // A question that does not offer the wanted answer gets its first one, and the loop waits
      // for the next question. A misspelled answer therefore does not fail here but picks the
      // first choice.
      asked.Answer(isAnswered ? place(asked) : 0);
      _stage.Engine().Pause(false);
    }
  }
  // Looks at the latest request, so after two tries it is the second that counts. At least one
  // must have been sent, because back() needs a list that is not empty.
  std::string Answered(const std::string& parameter) {
    return _stage.Backend().Sent("POST /api/notices/answer").back().Parameter(parameter);
  }
  // After an answer that does not let the player in.
  void WaitUntilAskedAgain(const views::ViewDefinition& popup) {
    // Restarts are counted over the whole test, so this fits only the first one.
    _stage.WaitUntil([&] { return _stage.Restarts() == 1; });
    _stage.WaitForView(popup);
  }
};

TEST_F(AgeChecksJourney, AsksForTheYearOfBirth) {
  StartToNotice("age_gate", *ViewDefinitions::PlayerNoticeAgeGate);
  // The button checks the form of the year and not the age: 1899 is too early and 19a8 has a
  // letter, while 2020 may be sent although it will not let the player in.
  for (const auto& [typed, isEnough] : {std::pair("1899", false), {"19a8", false}, {"1990", true}, {"2020", true}}) {
    _stage.Type("Year/Field", typed);
    EXPECT_EQ(CanTap(kButton), isEnough) << typed;
  }
  // The field still holds 2020 from the last round of the loop, so the backend turns this answer
  // down.
  Tap(kButton);
  WaitUntilAskedAgain(*ViewDefinitions::PlayerNoticeAgeGate);
  _stage.Type("Year/Field", "1990");
  Tap(kButton);
  ReachLobby();
  EXPECT_EQ(Answered("year"), "1990");
}

TEST_F(AgeChecksJourney, OffersAgeRangesAndTellsWhichOneWasChosen) {
  OfferRanges(GetBackend().File("data/experiment_parameters.json")["age_gate_experiment"]);
  StartToNotice("age_gate", *ViewDefinitions::PlayerNoticeAgeGate);
  EXPECT_FALSE(CanTap(kButton));
  Tap("AgeRange[0]");
  Tap(kButton);
  WaitUntilAskedAgain(*ViewDefinitions::PlayerNoticeAgeGate);
  // Taps the range that failed before and then another one. The second tap must replace the first,
  // so the backend is told "18 to 30".
  Tap("AgeRange[0]");
  Tap("AgeRange[1]");
  Tap(kButton);
  ReachLobby();
  EXPECT_EQ(Answered("age"), "18 to 30");
  EXPECT_EQ(Answered("year"), "");
}

TEST_F(AgeChecksJourney, ComeBackLikeOtherNoticesUntilThePlayerAccepts) {
  StartToNotice("terms", *ViewDefinitions::PlayerNoticeDefault);
  Tap("Buttons/Second");
  WaitUntilAskedAgain(*ViewDefinitions::PlayerNoticeDefault);
  Tap(kButton);
  ReachLobby();
}

TEST_F(AgeChecksJourney, LetsThePlayerReadThatThereIsNoAgeToChoose) {
  OfferRanges(JsonArray{});
  StartToNotice("age_gate", *ViewDefinitions::PlayerNoticeAgeGate);
  // Half a minute without a restart shows that the message stays until the player taps its button.
  _stage.Wait(30);
  EXPECT_EQ(_stage.Restarts(), 0);
  Tap(kError);
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; });
}

// One way through the check. Sent also decides how many answers the backend must have received:
// one if it is set, none if it is null.
struct AgeCheck {
  const char* Name;
  std::vector<std::string> Answers;  // of the phone
  const char* End;                   // what the player reads, or null in the lobby
  const char* Sent = nullptr;        // the verdict that the backend gets, if any
};

// The base is already a test fixture, so the parameter comes from WithParamInterface;
// TestWithParam would bring in testing::Test a second time.
class AgeAssuranceJourney : public AgeChecksJourney, public testing::WithParamInterface<AgeCheck> {};

TEST_P(AgeAssuranceJourney, EndsInTheLobbyOrSaysWhyNot) {
  const AgeCheck& check = GetParam();
  // With this flag the client asks the phone's store first. Tests without it go straight to the
  // vendor's page.
  SetFlag("platform_validation");
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  for (const std::string& each : check.Answers) AnswerPhone(each);
  if (check.End) {
    WaitForWords(check.End);
  } else {
    ReachLobby();
  }
  // The screen turns to portrait for the vendor's page, so it must be back in landscape whichever
  // way the check went.
  EXPECT_GT(_stage.Screen().Width(), _stage.Screen().Height());
  EXPECT_FALSE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::ShowingLoadingPanel));
  EXPECT_EQ(CountRequests("/notices/answer"), check.Sent ? 1u : 0u);
  if (check.Sent) EXPECT_EQ(Answered("player_answer"), check.Sent);
  EXPECT_EQ(CountPayloads("verificationId"), 0u) << "the marketing knows the vendor's verdict";
}

// "Minor" leaves Sent null, so a refusal by the store must end without a request. Both "No" and a
// failing store lead on to the vendor's page. The names become part of the test names, so they
// must be unique and made of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(
    All, AgeAssuranceJourney,
    testing::Values(AgeCheck{"Adult", {"Yes, I am 25"}, nullptr, "verified"},
                    AgeCheck{"Minor", {"Yes, I am 15"}, "Access is restricted"},
                    AgeCheck{"AdultAtTheVendor", {"No", "Show that you are 18"}, nullptr, ""},
                    AgeCheck{
                        "MinorAtTheVendor", {"Let the store fail", "Show that you are 15"}, "was not accepted", ""}),
    [](const auto& each) { return each.param.Name; });

struct Refused {
  const char* Name;
  std::vector<std::string> Answers;  // of the phone
  const char* Route;
  ScriptedAnswer Refusal;
  const char* Words;  // that the player reads
};

class RefusedAgeCheck : public AgeChecksJourney, public testing::WithParamInterface<Refused> {};

TEST_P(RefusedAgeCheck, SaysWhyAndAsksAgain) {
  SetFlag("platform_validation");
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  // Fails a single request, so the second try after the restart can succeed with the same route.
  FailOnce(GetParam().Route, GetParam().Refusal);
  Tap(kButton);
  for (const std::string& each : GetParam().Answers) AnswerPhone(each);
  WaitForWords(GetParam().Words);
  EXPECT_GT(_stage.Screen().Width(), _stage.Screen().Height());
  EXPECT_EQ(_stage.Restarts(), 0);
  // Depending on the case, the words stand in the notice or in an error popup over it. Whichever
  // button can be tapped must lead to the restart.
  Tap(CanTap(kButton) ? kButton : kError);
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; });
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  AnswerPhone("Yes, I am 25");
  ReachLobby();
}

const ScriptedAnswer kNotAccepted{.Body = R"({"status": "Failed"})"};

// The last two cases get the same body, but the words differ with the source of the verdict: the
// store's ends in "Access is restricted", the vendor's in "accepted".
INSTANTIATE_TEST_SUITE_P(
    All, RefusedAgeCheck,
    testing::Values(
        Refused{"NoPage", {"No"}, "POST /get_age_assurance_url", Refusal(1, "No vendor"), "We could not check"},
        Refused{"NoAddress", {"No"}, "POST /get_age_assurance_url", {.Body = ""}, "could not start"},
        Refused{"NoAnswer", {"Yes, I am 25"}, "POST /notices/answer", Refusal(1, "No notice"), "We could not check"},
        Refused{"TheStoresAnswer", {"Yes, I am 25"}, "POST /notices/answer", kNotAccepted, "Access is restricted"},
        Refused{"TheVendorsAnswer", {"No", "Show that you are 18"}, "POST /notices/answer", kNotAccepted, "accepted"}),
    [](const auto& each) { return each.param.Name; });

// Something else restarts the client in the middle of the check.
class AgeCheckAfterARestart : public AgeChecksJourney {
 protected:
  void Begin() {
    StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
    Tap(kButton);
  }
  bool IsPortrait() { return _stage.Screen().Width() < _stage.Screen().Height(); }

  // Expects two restarts in all: the one made here and another on the way from the accepted answer
  // to the lobby.
  void RestartAndPass(const char* answer) {
    _stage.Restart();
    _stage.WaitForView(*ViewDefinitions::PlayerNoticeAgeAssurance);
    EXPECT_FALSE(IsPortrait());
    Tap(kButton);
    AnswerPhone(answer);
    ReachLobby();
    ExpectNothingLeft(2);
  }
  // A check that was cut off must not keep restarts blocked. The hour in the background has to
  // cause exactly one more, for example a third after two.
  void ExpectNothingLeft(int restarts) {
    EXPECT_EQ(_stage.Restarts(), restarts);
    EXPECT_EQ(CountRequests("/notices/answer"), 1u);
    StayInBackground(3600);
    EXPECT_EQ(_stage.Restarts(), restarts + 1) << "restarts are still blocked";
  }
};

TEST_F(AgeCheckAfterARestart, AsksTheStoreAgain) {
  SetFlag("platform_validation");
  Begin();
  _stage.WaitUntil([&] { return GetPhone().Age->IsAsked(); });
  RestartAndPass("Yes, I am 25");
}

TEST_F(AgeCheckAfterARestart, OpensNoPageUnasked) {
  Begin();
  // The screen turns before the page opens, so this restart falls between the two. The three
  // seconds afterwards give a leftover step of the old check time to open the page, which must not
  // happen.
  _stage.WaitUntil([&] { return IsPortrait(); });
  _stage.Restart();
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeAgeAssurance);
  _stage.Wait(3);
  EXPECT_FALSE(GetPhone().Browser->IsAsked());
  EXPECT_FALSE(IsPortrait());
}

TEST_F(AgeCheckAfterARestart, OpensThePageAgain) {
  Begin();
  _stage.WaitUntil([&] { return GetPhone().Browser->IsAsked(); });
  // The engine is not paused around this answer, unlike in AnswerPhone, so the client sees no
  // return from the background.
  GetPhone().Browser->Answer(2);  // closes the page, while the client does not notice
  RestartAndPass("Show that you are 18");
}

TEST_F(AgeCheckAfterARestart, ForgetsTheCode) {
  GetFeature<Notices>().AgeCheck["os_below_min_supported"] = true;
  Begin();
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeAgeAssuranceQrCode);
  // Switched back before the restart, so the second try opens the page on this phone instead of
  // showing the code again.
  GetFeature<Notices>().AgeCheck["os_below_min_supported"] = false;
  RestartAndPass("Show that you are 18");
}

TEST_F(AgeCheckAfterARestart, IsNotNeededIfTheAnswerIsOnItsWay) {
  SetFlag("platform_validation");
  Begin();
  AnswerPhone("Yes, I am 25");
  // Restarts only when the backend has received the answer. The new start then needs no notice,
  // which leaves one restart and one request.
  _stage.WaitUntil([&] { return CountRequests("/notices/answer") == 1; });
  _stage.Restart();
  ReachLobby();
  ExpectNothingLeft(1);
}

// The vendor's page leads back by a link too.
TEST_F(AgeChecksJourney, LeadsOnToWhereThePlayerWasGoing) {
  // The link arrives before the start, so the client must keep it through the whole check and then
  // open the shop instead of staying in the lobby.
  _stage.Engine().OpenLink("quellstar://open?deep_link_value=shop");
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  AnswerPhone("Show that you are 18");
  _stage.WaitForView(*ViewDefinitions::ShopView);
}

TEST_F(AgeChecksJourney, AsksAgainAfterThePlayerHasLeftTheVendorsPage) {
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  AnswerPhone("Back");
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; });
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  AnswerPhone("Show that you are 18");
  ReachLobby();
}

// The test's end destroys the client in the middle of the check.
class UnfinishedAgeCheck : public AgeCheckAfterARestart, public testing::WithParamInterface<const char*> {};

TEST_P(UnfinishedAgeCheck, LetsTheClientQuit) {
  // A std::string makes the comparisons below compare text and not pointers.
  const std::string stage = GetParam();
  if (stage == "Store") SetFlag("platform_validation");
  if (stage == "Address") FailOnce("POST /get_age_assurance_url", {.Fault = Mishap::Stall});
  if (stage == "Code") GetFeature<Notices>().AgeCheck["os_below_min_supported"] = true;
  Begin();
  // The stalled request shows nothing on the screen or the phone to wait for, so a second has to
  // do.
  if (stage == "Address") return _stage.Wait(1);
  _stage.WaitUntil([&] {
    if (stage == "Store") return GetPhone().Age->IsAsked();
    if (stage == "Turn") return IsPortrait();
    if (stage == "Code") return _stage.IsOpen(*ViewDefinitions::PlayerNoticeAgeAssuranceQrCode);
    return GetPhone().Browser->IsAsked();
  });
  // Only "TurnBack" goes on: it closes the page and takes a single step, so the client is
  // destroyed just after it has come back.
  if (stage != "TurnBack") return;
  _stage.Engine().Pause(true);
  GetPhone().Browser->Answer(0);
  _stage.Engine().Pause(false);
  _stage.Step();
}

INSTANTIATE_TEST_SUITE_P(All, UnfinishedAgeCheck,
                         testing::Values("Store", "Address", "Turn", "Page", "TurnBack", "Code"),
                         [](const auto& each) { return std::string(each.param); });

TEST_F(AgeChecksJourney, AcceptsThatTheBackendKnowsTheAge) {
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  constexpr int kAlreadyVerified = 803;
  // This refusal counts as a pass: the lobby opens without any question on the phone.
  FailOnce("POST /get_age_assurance_url", Refusal(kAlreadyVerified, "The player is verified"));
  Tap(kButton);
  ReachLobby();
}

TEST_F(AgeChecksJourney, ShowsACodeForAnotherPhoneIfThisOneIsTooOld) {
  GetFeature<Notices>().AgeCheck["os_below_min_supported"] = true;
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeAgeAssuranceQrCode);
  // The next tap finds its button only if the back key has left the code open.
  _stage.PressBack();
  Tap("Popup_PlayerNotice_AgeAssuranceQRCode/Panel/Continue");
  ReachLobby();
}

}  // namespace
}  // namespace qs::sandbox
