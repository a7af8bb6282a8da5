/*
 * Breaks one request of the charms at a time and checks that the player still gets back to the
 * lobby and into the hub without paying twice. A table says how each request is brought about, and
 * the fixture's interceptor spoils it while _isNetworkBad is set. The test sets that flag right
 * before the request is due, waits until the interceptor has counted it, clears the flag and then
 * compares the client with the backend.
 */
#include <ostream>
#include <string>
#include <tuple>
#include <vector>

#include "base/enum_name.h"
#include "sandbox/test/journeys/charms_journey.h"

namespace qs::sandbox {
namespace {

// Path is matched as an ending and together with the method, because several paths are close to
// each other. Taps may be empty if the start itself sends the request.
struct CharmsRequest {
  const char* Name;
  const char* Method;
  const char* Path;                    // or the end of it
  std::vector<const char*> Taps = {};  // from the lobby; the last one sends the request. The start sends the others
  int FragmentsToApply = 0;            // to a charm that then gets uses for them
  bool IsSentByTheStart = false;

  friend std::ostream& operator<<(std::ostream& out, const CharmsRequest& each) { return out << each.Name; }
};

const std::vector<const char*> kFirstSummon = {"CharmsButton", "CharmsHub/Summon", "CharmsShardView/Summons/First"};
// This is in shards, and is the most that a run may cost.
constexpr int kPriceOfTheFirstSummon = 10;

const CharmsRequest kCharmsRequests[] = {
    {.Name = "Catalogue", .Method = "GET", .Path = "/api/charms", .IsSentByTheStart = true},
    {.Name = "MainArt", .Method = "GET", .Path = "/charms_main", .Taps = {"CharmsButton"}, .IsSentByTheStart = true},
    {.Name = "Icons", .Method = "GET", .Path = "/charms_icons", .Taps = {"CharmsButton"}, .IsSentByTheStart = true},
    {.Name = "Character", .Method = "GET", .Path = "/teapot_tortoise", .Taps = {"CharmsButton"}},
    {.Name = "Socket", .Method = "POST", .Path = "/api/charms/socket", .Taps = {"CharmsButton", "Play/Button"}},
    {.Name = "Summon", .Method = "POST", .Path = "/api/trade/actions/perform", .Taps = kFirstSummon},
    {.Name = "Levels", .Method = "POST", .Path = "/api/charms/upgrade", .Taps = kFirstSummon},
    {.Name = "Uses",
     .Method = "POST",
     .Path = "/api/trade/actions/perform",
     .Taps = {"CharmsButton"},
     .FragmentsToApply = 10},
};

// The difference is whether the backend has acted: it has not for Refused, and it has for Lost.
enum class CharmsTrouble { Refused, Lost };

// A request fails, or the backend acts on it and its answer gets lost.
class CharmsFaults : public CharmsJourney,
                     public testing::WithParamInterface<std::tuple<CharmsRequest, CharmsTrouble>> {
 protected:
  CharmsFaults() {
    // The check runs when the engine is destroyed, so it also covers errors logged after the last
    // step of the test.
    _stage.Engine().At(Moment::Destroy) += [this] {
      for (const std::string& each : _stage.TakeErrors()) {
        EXPECT_THAT(each,
                    testing::AnyOf(testing::HasSubstr("without an answer"), testing::HasSubstr("HTTP error 400")));
      }
    };
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      const auto& [asked, trouble] = GetParam();
      // Repeated attempts fail as well, as long as the flag is set.
      if (!_isNetworkBad || request.Method != asked.Method || !request.Path.ends_with(asked.Path)) return serve();
      ++_times;
      if (trouble == CharmsTrouble::Refused) return ScriptedAnswer{.Status = 400};
      // The request is served before its answer is dropped, so the backend's state has changed and
      // the client doesn't know.
      ScriptedAnswer answer = serve();
      answer.Fault = Mishap::Drop;
      return answer;
    });
  }

  // Fragments that wait are applied first.
  void VisitHub() {
    const char* const leave = "FragmentsRevealView_Normal/Hub";
    Tap("CharmsButton");
    // Either the hub opens directly or the fragments' reveal comes first, so both ways out have to
    // be awaited.
    _stage.WaitUntil([&] { return CanTap("CharmsHub/Close") || CanTap(leave); }, 30);
    if (CanTap(leave)) Tap(leave);
    _stage.WaitUntil([this] { return CanTap("CharmsHub/Close"); });
  }

  bool _isNetworkBad = false;
  int _times = 0;
};

TEST_P(CharmsFaults, LeaveAWayOutAndNothingIsPaidTwice) {
  const CharmsRequest& request = std::get<CharmsRequest>(GetParam());
  GetPlayer().Add("paper_frog_fragment", request.FragmentsToApply);
  const auto shards = GetPlayer().Balance("normal_shards");
  _isNetworkBad = request.IsSentByTheStart;
  StartToLobby();
  for (const char* const& each : request.Taps) {
    // Addresses are compared, so the loop must go by reference. For the first summon the flag
    // stays false for two taps and is set before the third. If the start sends the request, it is
    // true already.
    _isNetworkBad |= &each == &request.Taps.back();
    Tap(each);
  }
  _stage.WaitUntil([this] { return _times > 0; }, 30);
  // The client gets time to react, or to try again, while the network is still bad.
  _stage.Wait(6);
  _isNetworkBad = false;
  FindBackToTheLobby();

  if (!CanTap("CharmsButton")) SoftRestart();  // the lobby has no charms without their catalogue
  VisitHub();
  ExpectBackendsCharms();
  // One summon may have been paid or none: with 100 shards at first, 90 or 100 pass, and 80 would
  // mean a second payment.
  EXPECT_GE(GetPlayer().Balance("normal_shards"), shards - kPriceOfTheFirstSummon);
  EXPECT_EQ(WrongBalances(), "");
}

INSTANTIATE_TEST_SUITE_P(All, CharmsFaults,
                         testing::Combine(testing::ValuesIn(kCharmsRequests),
                                          testing::Values(CharmsTrouble::Refused, CharmsTrouble::Lost)),
                         [](const auto& each) {
                           // The eight requests with two troubles each give 16 tests, with names
                           // such as SummonLost.
                           return std::get<CharmsRequest>(each.param).Name +
                                  std::string(EnumName(std::get<CharmsTrouble>(each.param)));
                         });

}  // namespace
}  // namespace qs::sandbox
