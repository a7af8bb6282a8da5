#include <algorithm>
#include <iterator>
#include <string_view>

#include "base/text.h"
#include "client/core/app/catch_up.h"
#include "sandbox/test/journeys/lost_answer.h"

namespace qs::sandbox {
namespace {

// Something else happens while a request that takes or gives something is under way.
class BusyMoment : public LostAnswer {
 protected:
  BusyMoment() {
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      if (_areFetchesSlow && IsFetch(request)) {
        ScriptedAnswer answer = serve();
        answer.Seconds += kSeconds;
        return answer;
      }
      if (!_isNetworkBad || !RoutePattern(GetParam().Route).Match(request)) return serve();
      ScriptedAnswer answer = Lose(serve);
      answer.Fault = Mishap::None;
      if (!_areFetchesSlow) answer.Seconds += kSeconds;
      return answer;
    });
  }

  void BeforeTheRequest() override {
    if (!_areFetchesSlow) return;
    _stage.Get<app::ICatchUp>().FetchEverything();
    _stage.Wait(2);  // now the backend has answered, and the player goes on
  }

  void ExpectNoDifference() {
    _stage.Wait(2 * kSeconds);
    for (int i = 0; i < 10 && !IsInLobby(); ++i) {
      const auto* exit = std::ranges::find_if(kExits, [this](const char* each) { return CanTap(each); });
      if (exit != std::end(kExits)) {
        Journey::Tap(*exit);
      } else {
        CanTap("SpinButton") ? _stage.PressBack() : TapAnExit();  // TapAnExit would start another round
      }
      _stage.Wait(2);
    }
    ExpectEverythingToBeRightSoon();
  }

  static constexpr float kSeconds = 4;
  bool _areFetchesSlow = false;

 private:
  // Of the charms' summary, of the tower and of a supreme wheel that still has to turn. They are no plain ones.
  static constexpr const char* kExits[] = {"FragmentsRevealView_Normal/Skip",
                                           "FragmentsRevealView_Normal/Hub",
                                           "JackpotTower_PopupStopPlaying/Panel/Claim",
                                           "Leaving/Panel/Leave",
                                           "Stage/Rewards/Exit",
                                           "DailySpin_View/_spinButton"};

  static bool IsFetch(const SentRequest& request) {
    return std::ranges::any_of(app::CatchUpStep::All(), [&](const auto& each) {
      return std::string_view(request.Path).ends_with("/api" + std::string(each.Route));
    });
  }
};

TEST_P(BusyMoment, MayBringTheBackKey) {
  SendRequest();
  const bool isElsewhere = !IsInLobby();
  _stage.PressBack();
  _stage.Wait(2);
  if (isElsewhere && IsInLobby()) {
    _stage.Wait(kSeconds);
    EXPECT_TRUE(IsInLobby()) << "something has opened over the lobby:\n" << Join(_stage.Texts(), "\n");
  }
  ExpectNoDifference();
}

TEST_P(BusyMoment, MayBringAnotherPopup) {
  SendRequest();
  AnnounceFile("pushes/crm_welcome.json");
  ExpectNoDifference();
}

TEST_P(BusyMoment, MayBringOlderAnswers) {
  _areFetchesSlow = true;
  SendRequest();
  ExpectNoDifference();
}

INSTANTIATE_TEST_SUITE_P(All, BusyMoment, testing::ValuesIn(kCases), [](const auto& each) { return each.param.Name; });

}  // namespace
}  // namespace qs::sandbox
