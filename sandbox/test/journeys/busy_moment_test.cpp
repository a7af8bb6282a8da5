#include <algorithm>
#include <string_view>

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

  static constexpr double kSeconds = 4;
  bool _areFetchesSlow = false;

 private:
  static bool IsFetch(const SentRequest& request) {
    return std::ranges::any_of(app::CatchUpStep::All(), [&](const auto& each) {
      return std::string_view(request.Path).ends_with("/api" + std::string(each.Route));
    });
  }
};

TEST_P(BusyMoment, MayBringTheBackKey) {
  SendRequest();
  _stage.PressBack();
  ExpectEverythingToBeRightSoon();
}

TEST_P(BusyMoment, MayBringAnotherPopup) {
  SendRequest();
  AnnounceFile("pushes/crm_welcome.json");
  ExpectEverythingToBeRightSoon();
}

TEST_P(BusyMoment, MayBringOlderAnswers) {
  _areFetchesSlow = true;
  SendRequest();
  ExpectEverythingToBeRightSoon();
}

INSTANTIATE_TEST_SUITE_P(All, BusyMoment, testing::ValuesIn(kCases), [](const auto& each) { return each.param.Name; });

}  // namespace
}  // namespace qs::sandbox
