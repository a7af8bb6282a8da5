/*
 * Drives the client to screens that an ordinary session rarely meets and checks that the player
 * can get from each back to the lobby. One parameterized test runs per row of a table: the row's
 * preparation changes the backend's state or its answers, the client starts, the taps lead to the
 * view, and a demanded answer is given before the way back is sought. Text replacements gather in
 * the fixture, and an interceptor applies them to the answers as they are served. Preparations
 * therefore have to be finished before the client sends its first request.
 */
#include <ostream>
#include <string>
#include <vector>

#include "base/text.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/jackpot_tower.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/backend/notices.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// Declared ahead because the two types need each other: Prepare takes a RareScreen, while
// RareScreen has Encounter as its parameter type.
class RareScreen;

// A screen that a player seldom meets, and how he gets there.
struct Encounter {
  const char* Name;
  const views::CataloguedView& Screen;
  // A plain function pointer, so the lambdas in the table can't capture anything and work on the
  // player they are given.
  void (*Prepare)(RareScreen& player);  // before the start
  // Tapped in this order. Empty if the screen comes up by itself after the start.
  std::vector<const char*> Taps;        // that lead to it
  // Null if the screen can be left without one; the test then skips this tap.
  const char* Answer = nullptr;         // which the screen demands

  // Lets googletest print a row by its name in its messages.
  friend std::ostream& operator<<(std::ostream& out, const Encounter& each) { return out << each.Name; }
};

class RareScreen : public Journey, public testing::WithParamInterface<Encounter> {
 public:
  using Journey::GetBackend;
  using Journey::GetFeature;
  using Journey::GetPlayer;

  // In all answers to this path.
  void Replace(const std::string& path, const std::string& text, const std::string& by) {
    _replaced.push_back({path, text, by});
  }
  // The player has not seen this introduction.
  void Forget(const std::string& flag) { Replace("/user_flags", '"' + flag + "\":true", '"' + flag + "\":false"); }
  // The handler copies the two pointers, not the characters, so both strings must outlive the
  // requests to /init. Literals do.
  void Try(const char* experiment, const char* variant) {
    GetBackend().AddTo("/init", [=](const Request&) {
      const JsonObject chosen{{"experiment_name", experiment}, {"value", variant}};
      return JsonObject{{"ab_testing", JsonArray{chosen}}};
    });
  }
  // Each run that is unlocked is given up at once, and the loop ends at the first answer other
  // than 200. From then on the tower has no run to offer.
  void UseUpTheRunsOfTheTower() {
    GetPlayer().Add("diamonds", 1000);
    while (GetBackend().Ask("POST", "/reward_tower/unlock").Status == 200) GetFeature<JackpotTower>().GiveUp();
  }

 protected:
  RareScreen() {
    // The real answer is made first and then edited, so the backend's own state stays as it was.
    // The list is read at each request, which is why Replace works after construction.
    // Replacements run in the order they were added, each on the text the previous one left, and a
    // path matches by its ending.
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      ScriptedAnswer answer = serve();
      for (const auto& each : _replaced) {
        if (request.Path.ends_with(each.Path)) answer.Body = ReplaceAll(answer.Body, each.Text, each.By);
      }
      return answer;
    });
  }

 private:
  struct Replacement {
    std::string Path;
    std::string Text;
    std::string By;
  };

  std::vector<Replacement> _replaced;
};

const Encounter kEncounters[] = {
    {"SeasonWithoutTheHub",
     ViewDefinitions::SeasonViewV2,
     [](RareScreen& player) { player.Replace("/init", "\"missions_hub\"", "\"none\""); },
     {"MissionsButton"}},
    {"SeasonWithoutChallenges",
     ViewDefinitions::SeasonView,
     [](RareScreen& player) {
       // With the hub alone replaced, as in the row above, SeasonViewV2 opens. Both names have to
       // go for SeasonView.
       for (const char* flag : {"\"missions_hub\"", "\"feature_seasonal_challenges\""}) {
         player.Replace("/init", flag, "\"none\"");
       }
     },
     {"MissionsButton"}},
    {"TowerWithoutRuns",
     ViewDefinitions::JackpotTowerNoAccessPopup,
     [](RareScreen& player) { player.UseUpTheRunsOfTheTower(); },
     {"ExpandButton", "JackpotTowerButton"}},
    {"EventOfCoinZappies",
     ViewDefinitions::LiveOpsCoinZappyInformationPopup,
     [](RareScreen& player) { player.Replace("/events/current", "lantern_parade_runtime", "l38a_coinzappy"); },
     {"LiveOpsEventButton[0]/Body"}},
    {"IntroductionOfTheStrikes",
     ViewDefinitions::ZarnelStrikesIntroPopup,
     [](RareScreen& player) { player.Forget("zarnel_strikes_seen"); },
     {}},
    {"IntroductionOfTheCards",
     ViewDefinitions::CollectablesWelcomeTutorialPopup,
     [](RareScreen& player) { player.Forget("collectables_album_tutorial_seen"); },
     {}},
    {"IntroductionOfTheTrophies",
     ViewDefinitions::CollectablesTrophyIntroPopup,
     [](RareScreen& player) {
       player.GetFeature<Collectables>().AddBoxes(1, -3);  // they would open first
       player.Forget("collectables_trophy_intro_tutorial_seen");
     },
     {"CollectablesButton"}},
    {"OrbsOfThePiggyBanks",
     ViewDefinitions::PiggyBankBonusOddsInfoPopup,
     [](RareScreen& player) {
       // The new text is spliced into the object that held the value, which thereby gains a list
       // of rewards beside it. The braces around it come from the answer itself.
       player.Replace("/stashes/status", "\"value\":2",
                      R"("value": 1, "rewards": [{"id": 1, "type": "reward_pack", "value": {"reward_pack_id": 1}}])");
       player.GetBackend().Announce(player.GetBackend().File("pushes/crm_piggy_banks.json"));
     },
     {"Popup_MultiTargetCrm/Panel/Area/Picture", "Stamps/Card/Reward/Orbs/Orb"}},
    {"NoticeWithAPicture",
     ViewDefinitions::PlayerNoticeRich,
     [](RareScreen& player) {
       player.Try("idfa_onstartup", "enabled_rich");
       // The address is built from the backend's own host, so the picture is requested from there
       // too.
       const std::string picture = player.GetBackend().Host() + "/files/crm/harbour.png";
       const JsonObject rich{{"type", "image_two_buttons"}, {"background", JsonObject{{"image", picture}}}};
       player.GetFeature<Notices>().Add(Merged(player.GetBackend().File("notices/terms.json"), rich));
     },
     {},
     "Buttons/First"},
};

TEST_P(RareScreen, OpensAndLeadsBackToTheLobby) {
  // Has to come before Start, since several rows change the answer to /init, which the client
  // requests while starting.
  GetParam().Prepare(*this);
  Start();
  for (const char* each : GetParam().Taps) Tap(each);
  _stage.WaitForView(*GetParam().Screen);
  _stage.Wait(2);
  if (GetParam().Answer) Tap(GetParam().Answer);
  FindBackToTheLobby();
}

// The names become part of the test names, so each must be unique and consist of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(All, RareScreen, testing::ValuesIn(kEncounters),
                         [](const auto& each) { return each.param.Name; });

}  // namespace
}  // namespace qs::sandbox
