/*
 * Loses the backend's answer to requests that take or give something, and checks that everything
 * is soon right again. LostAnswer runs each of kCases with a lost answer, with one that comes late
 * after a restart, and with one still awaited at quitting. FirstAnswerLost and RefusedOnce install
 * interceptors in their constructors, which decide for each request whether the backend serves it
 * or a scripted answer takes its place. AreComplete holds the backend's routes against kCases and
 * kHarmless, so a new route that isn't a read has to be put in one of them.
 */
#include <algorithm>
#include <iterator>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/network/acting_requests.h"
#include "client/core/network/meridial_error.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/request.h"
#include "sandbox/test/journeys/lost_answer.h"

namespace qs::sandbox {
namespace {

// The other requests, and why a lost answer takes and gives nothing.
const struct {
  const char* Reason;
  // AreComplete looks a route up as a whole string: the method, one space and the path as the API
  // declares it, with placeholders such as {id} written exactly the same.
  std::set<std::string> Routes;
} kHarmless[] = {
    {"It only reads",
     {"GET /notices/list", "GET /rewards/reward_pack/droprates", "POST /gdpr/status", "POST /get_age_assurance_url",
      "POST /init", "POST /install", "POST /profanity_check", "POST /user_profiles"}},
    {"It stores a setting, or what the player has seen",
     {"DELETE /charms/socket", "POST /device", "POST /notices/answer", "POST /payments/update_unseen_payments",
      "POST /providers/crash_game/crash_history", "POST /tolvar_recovery_logs", "POST /tutorial",
      "POST /user_flags/update", "POST /user_profiles/profile_language", "POST /user_profiles/profile_name",
      "POST /user_profiles/season_info_seen", "PUT /allocated_items/update_seen", "PUT /inbox/external/v1/inbox/seen"}},
    {"A later request takes or gives",
     {"DELETE /purchase_intent", "POST /auth/otp", "POST /free_spins/low_on_coins", "POST /free_spins/low_on_coins_v3",
      "POST /games/load/{set_game_id}", "POST /mobile_payload", "POST /payments/appcharge/checkout_url",
      "POST /providers/tolvar/feature_win", "POST /purchase_intent", "POST /purchase_intent/upsale"}},
    {"The balances stay as they are", {"POST /platform_accounts/deactivate", "POST /social_networks/logout"}},
    {"The player has already lost the rewards that it drops", {"POST /reward_tower/give_up"}},
    {"The client does not send it", {"DELETE /inbox/external/v1/inbox/{id}"}},
};

TEST_P(LostAnswer, IsMadeUpFor) {
  SendRequest();
  ExpectEverythingToBeRightSoon();
  ExpectTheSameLobbyAfterARestart();
}

TEST_P(LostAnswer, IsMadeUpForIfItComesAfterARestart) {
  _isLate = true;
  SendRequest();
  SoftRestart();
  ExpectEverythingToBeRightSoon();
}

// The end of the stage fails the test for each error, and the sanitizers for each leak.
TEST_P(LostAnswer, MayBeAwaitedWhenTheClientQuits) {
  _isLate = true;
  SendRequest();
  // Empties the record of sent requests, so that the loop below sees only what the client sends
  // while it quits. The request of the case itself would fail the check on the path.
  _stage.Backend().TakeSent();
  _stage.Quit();
  for (const SentRequest& each : _stage.Backend().Sent()) {
    EXPECT_EQ(each.Path, "/api/events/log") << "Only the log needs to know that a screen has closed.";
  }
}

INSTANTIATE_TEST_SUITE_P(All, LostAnswer, testing::ValuesIn(kCases), [](const auto& each) { return each.param.Name; });

// Only the first answer gets lost. The client repeats the request by itself, and the backend has nothing left to do.
class FirstAnswerLost : public LostAnswer {
 protected:
  FirstAnswerLost() {
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      // Only the first repetition gets the prepared answer, and serve is not called for it, so the
      // backend never sees it. Even the same request sent a third time is served normally, because
      // _lost is set by then.
      if (_repetitions == 0 && IsRepetition(request)) {
        ++_repetitions;
        return _second;
      }
      if (_lost || !_isNetworkBad || !RoutePattern(GetParam().Route).Match(request)) return serve();
      ScriptedAnswer answer = Lose(serve);
      if (_times == 0) {
        // Without a fault the client gets this answer. As _lost stays empty, a later request of
        // the same route can still be the one that is lost.
        answer.Fault = Mishap::None;  // this one took and gave nothing
      } else {
        _lost = request;
      }
      return answer;
    });
    _stage.Engine().At(Moment::End) += [this] {
      // The count starts with the repetition, so the first reading comes at the 16th call after
      // it. A message that has gone before then is not held against the client.
      if (_repetitions > 0 && ++_frames % 16 == 0) ReadErrors();
    };
  }

  void ExpectNoDifferenceIfTheSecondIs(ScriptedAnswer second) {
    _second = std::move(second);
    SendRequest();
    _stage.WaitUntil([this] { return _repetitions > 0; }, 30);
    // The wheel has no exit before the spin that the player has bought.
    constexpr const char* kBoughtSpin = "DailySupremeSpinWheelSubview/_spinButton";
    for (int second = 0; second < 10 && !CanTap(kBoughtSpin); ++second) _stage.Wait(1);
    if (CanTap(kBoughtSpin)) Journey::Tap(kBoughtSpin);
    ExpectEverythingToBeRightSoon();
    EXPECT_THAT(_errors, testing::IsEmpty()) << "the player reads that it has failed";
  }

 private:
  // The search heeds upper and lower case: "Something went wrong" is found, "Went wrong" is not.
  // An error text with none of these parts needs an entry here to be noticed.
  static constexpr const char* kErrorWords[] = {"went wrong", "could not", "did not", "try again", "has a problem"};

  // The whole body has to be equal, so the client must repeat the request without renewing
  // anything in it. If a single character differs, _repetitions stays 0 and the test waits for the
  // repetition in vain.
  bool IsRepetition(const SentRequest& request) const {
    return _lost && request.Method == _lost->Method && request.Url == _lost->Url && request.Body == _lost->Body;
  }

  void ReadErrors() {
    for (const std::string& each : _stage.Texts()) {
      const auto isIn = [&](const char* words) { return each.find(words) != std::string::npos; };
      if (std::ranges::any_of(kErrorWords, isIn)) _errors.insert(each);
    }
  }

  ScriptedAnswer _second;
  std::optional<SentRequest> _lost;
  int _repetitions = 0;
  int _frames = 0;
  std::set<std::string> _errors;  // that the player has read
};

TEST_P(FirstAnswerLost, IsMadeUpForIfTheSecondIsARefusal) {
  ExpectNoDifferenceIfTheSecondIs(Refusal(network::MeridialError::ChangesCantBeApplied, kRefusal));
}

TEST_P(FirstAnswerLost, IsMadeUpForIfTheSecondIsEmpty) { ExpectNoDifferenceIfTheSecondIs(Success()); }

// A script game's page sends its rounds itself, so only the page can know that a refused repetition has been played.
constexpr std::string_view kRoundOfAPage = "/script_games/process_spin";

// Leaves out the requests that the client never repeats, for which FirstAnswerLost would wait in
// vain, and the rounds of a page. A Route begins with its method while the lists hold bare paths,
// so the ends are compared: "POST /rewards/collect" would match "/rewards/collect".
std::vector<Case> RepeatedCases() {
  std::vector<Case> all;
  std::ranges::copy_if(kCases, std::back_inserter(all), [](const Case& each) {
    const auto isOfRoute = [&](std::string_view path) { return std::string_view(each.Route).ends_with(path); };
    return std::ranges::none_of(network::NeverRepeated(), isOfRoute) && !isOfRoute(kRoundOfAPage);
  });
  return all;
}

INSTANTIATE_TEST_SUITE_P(All, FirstAnswerLost, testing::ValuesIn(RepeatedCases()),
                         [](const auto& each) { return each.param.Name; });

// The player collects something when a maintenance begins.
class RefusedOnce : public LostAnswer {
 protected:
  RefusedOnce() {
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      // While the network is bad, each matching request is refused without a call to serve, so the
      // backend still holds what the player wanted to collect.
      if (!_isNetworkBad || !RoutePattern(GetParam().Route).Match(request)) return serve();
      _times = 1;
      return Refusal(network::MeridialError::WeWillBeRightBackSoon, kRefusal);
    });
  }
};

TEST_P(RefusedOnce, IsOfferedAgain) {
  SendRequest();
  ExpectEverythingToBeRightSoon();
}

INSTANTIATE_TEST_SUITE_P(All, RefusedOnce, testing::ValuesIn(CasesOf("POST /rewards/collect")),
                         [](const auto& each) { return each.param.Name; });

using LostAnswerCases = Journey;

TEST_F(LostAnswerCases, AreComplete) {
  for (const Endpoint& each : Api().Endpoints()) {
    const std::string route = each.Method + ' ' + each.Path;
    // No journey can send a request that the sandbox's backend has no route for. Once it gets one,
    // this test asks for a case.
    if (IsRead(each) || !GetBackend().HasRoute(each.Method, each.Path)) continue;
    if (std::ranges::count(kCases, route, &Case::Route) > 0) continue;
    if (std::ranges::any_of(kHarmless, [&](const auto& group) { return group.Routes.contains(route); })) continue;
    ADD_FAILURE() << route << " is new. If it takes something from the player or gives him something, add it to "
                  << "kCases, with the taps that lead to it. Otherwise add it to kHarmless.";
  }
  // RepeatedCases leaves these paths out, so without a case in kCases no lost answer would be
  // tested for them.
  for (const std::string_view path : network::NeverRepeated()) {
    const auto isOfPath = [&](const Case& each) { return std::string_view(each.Route).ends_with(path); };
    EXPECT_TRUE(std::ranges::any_of(kCases, isOfPath)) << path << " is never repeated, so add it to kCases.";
  }
}

}  // namespace
}  // namespace qs::sandbox
