#include <algorithm>

#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/notices.h"
#include "sandbox/phone/phone_question.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// The player must answer a notice about the age before the lobby opens.
class AgeChecksJourney : public Journey {
 protected:
  static constexpr const char* kButton = "Buttons/First";

  void StartToNotice(const std::string& name, const views::ViewDefinition& popup) {
    GetFeature<Notices>().Add(GetBackend().File("notices/" + name + ".json"));
    Start();
    _stage.WaitForView(popup);
  }
  void SetFlag(const std::string& name) {
    GetBackend().AddTo("/init", [name](const Request&) {
      return JsonObject{
          {"settings", JsonObject{{"feature_flags", JsonArray{JsonObject{{"name", name}, {"value", "enabled"}}}}}}};
    });
  }
  // The phone covers the client until it is answered. It may ask for something else first.
  void AnswerPhone(const std::string& answer) {
    const auto place = [&](const IPhoneQuestion& asked) {
      const auto answers = asked.Answers();
      return std::ranges::find(answers, answer) - answers.begin();
    };
    for (bool isAnswered = false; !isAnswered;) {
      _stage.WaitUntil([&] { return GetPhone().Asked() != nullptr; });
      IPhoneQuestion& asked = *GetPhone().Asked();
      isAnswered = place(asked) < std::ssize(asked.Answers());
      _stage.Engine().Pause(true);
      asked.Answer(isAnswered ? place(asked) : 0);
      _stage.Engine().Pause(false);
    }
  }
  std::string Answered() { return _stage.Backend().Sent("POST /api/notices/answer").at(0).Parameter("player_answer"); }
};

TEST_F(AgeChecksJourney, AsksForTheYearOfBirth) {
  StartToNotice("age_gate", *ViewDefinitions::PlayerNoticeAgeGate);
  for (const auto& [typed, isEnough] : {std::pair("1899", false), {"19a8", false}, {"2026", true}, {"1990", true}}) {
    _stage.Type("Year/Field", typed);
    EXPECT_EQ(CanTap(kButton), isEnough) << typed;
  }
  Tap(kButton);
  ReachLobby();
  EXPECT_EQ(_stage.Backend().Sent("POST /api/notices/answer").at(0).Parameter("year"), "1990");
}

struct AgeCheck {
  const char* Name;
  std::vector<std::string> Answers;  // of the phone
  const char* End;                   // what the player reads, or null in the lobby
  const char* Sent = nullptr;        // the verdict that the backend gets, if any
};

class AgeAssuranceJourney : public AgeChecksJourney, public testing::WithParamInterface<AgeCheck> {};

TEST_P(AgeAssuranceJourney, EndsInTheLobbyOrSaysWhyNot) {
  const AgeCheck& check = GetParam();
  SetFlag("platform_validation");
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  for (const std::string& each : check.Answers) AnswerPhone(each);
  if (check.End) {
    WaitForWords(check.End);
  } else {
    ReachLobby();
  }
  EXPECT_GT(_stage.Screen().Width(), _stage.Screen().Height());
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::LoadingPanel));
  EXPECT_EQ(CountRequests("/notices/answer"), check.Sent ? 1u : 0u);
  if (check.Sent) EXPECT_EQ(Answered(), check.Sent);
}

INSTANTIATE_TEST_SUITE_P(
    All, AgeAssuranceJourney,
    testing::Values(AgeCheck{"Adult", {"Yes, I am 25"}, nullptr, "verified"},
                    AgeCheck{"Minor", {"Yes, I am 15"}, "Access is restricted"},
                    AgeCheck{"AdultAtTheVendor", {"No", "Show that you are 18"}, nullptr, ""},
                    AgeCheck{"MinorAtTheVendor", {"Let the store fail", "Show that you are 15"}, nullptr, ""}),
    [](const auto& each) { return each.param.Name; });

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

TEST_F(AgeChecksJourney, AcceptsThatTheBackendKnowsTheAge) {
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  constexpr int kAlreadyVerified = 803;
  FailOnce("POST /get_age_assurance_url", Refusal(kAlreadyVerified, "The player is verified"));
  Tap(kButton);
  ReachLobby();
}

TEST_F(AgeChecksJourney, ShowsACodeForAnotherPhoneIfThisOneIsTooOld) {
  GetFeature<Notices>().AgeCheck["os_below_min_supported"] = true;
  StartToNotice("age_assurance", *ViewDefinitions::PlayerNoticeAgeAssurance);
  Tap(kButton);
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeAgeAssuranceQrCode);
  _stage.PressBack();
  Tap("Popup_PlayerNotice_AgeAssuranceQRCode/Panel/Continue");
  ReachLobby();
}

}  // namespace
}  // namespace qs::sandbox
