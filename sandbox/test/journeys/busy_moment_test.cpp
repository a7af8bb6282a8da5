#include <algorithm>
#include <iterator>
#include <map>
#include <string>
#include <string_view>

#include "base/text.h"
#include "client/core/app/catch_up.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "client/gui/views/view_transition.h"
#include "engine/assets/assets.h"
#include "engine/assets/bundle.h"
#include "engine/waits.h"
#include "sandbox/test/journeys/counter_watch.h"
#include "sandbox/test/journeys/lost_answer.h"

namespace qs::sandbox {
namespace {

// The sandbox's own screens and popups disappear at once, so that no answer could come while they play out.
class BriefExit final : public views::AbstractViewTransition {
 public:
  void PlayIn(Action onComplete) override { onComplete(); }
  void PlayOut(Action onComplete) override { Spawn(EndAfter(TimeSpan::FromSeconds(0.3), std::move(onComplete))); }

 private:
  static Task<> EndAfter(TimeSpan time, Action onComplete) {
    co_await Delay(time);
    onComplete();
  }
};

constexpr const char* kCovering[] = {views::ViewLayerNames::Screen, views::ViewLayerNames::Popups,
                                     views::ViewLayerNames::PopupsUpper, views::ViewLayerNames::Confirmation,
                                     views::ViewLayerNames::Error};

// Something else happens while a request that takes or gives something is under way.
class BusyMoment : public LostAnswer {
 protected:
  BusyMoment() {
    _counters->AllowLateSpending();  // a screen shows it together with what was bought, which it has to fetch
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      if (_areFetchesSlow) {
        for (const auto& each : app::CatchUpStep::All()) {
          if (!std::string_view(request.Path).ends_with("/api" + std::string(each.Route))) continue;
          ScriptedAnswer answer = serve();
          answer.Seconds += kFetchSeconds;
          _olderAnswers.erase(each.Route);
          if (_times == 0 || Now() < _answerAt) _olderAnswers[each.Route] = Now() + answer.Seconds;
          return answer;
        }
      }
      if (!_isNetworkBad || !RoutePattern(GetParam().Route).Match(request)) return serve();
      ScriptedAnswer answer = Lose(serve);
      answer.Fault = Mishap::None;
      answer.Seconds += _seconds;
      _answerAt = Now() + _seconds;
      return answer;
    });
  }

  void BeforeTheRequest() override {
    if (!_areFetchesSlow) return;
    _stage.Get<app::ICatchUp>().FetchEverything();
    _stage.Wait(2);  // now the backend has answered, and the player goes on
  }

  void ExpectNoOlderAnswers() {
    _stage.Wait(2 * kFetchSeconds);
    for (const auto& [route, seconds] : _olderAnswers) {
      EXPECT_FALSE(seconds > _answerAt && _changedAnswers.contains(std::string(route)))
          << "the client goes by an older answer to " << route;
    }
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

  // Whether nothing covers the lobby or the game, or will soon. What plays out has been left.
  bool IsNothingOpen() {
    return std::ranges::none_of(kCovering, [this](const char* each) {
      const views::IViewLayer& layer = _stage.Get<views::IViewManager>().GetLayer(each);
      return layer.HasView() && !(layer.CurrentView() && layer.CurrentView()->IsClosing());
    });
  }
  void ExpectNothingToOpen(float seconds) {
    for (const double end = Now() + seconds; Now() < end; _stage.Step()) {
      if (!IsNothingOpen()) {
        _stage.Wait(1);
        FAIL() << "the player has left, but reads:\n" << Join(_stage.Texts(), "\n");
      }
    }
  }

  // If the player can leave the screen now, he goes to a game. Returns the button that starts a round, or null.
  const char* GoToAGame() {
    for (int i = 0; i < 4 && !IsInLobby() && !FindSpinButton(); ++i) {
      _stage.PressBack();
      _stage.Wait(0.5f);
    }
    if (IsInLobby()) {
      OpenGameByTaps(kNativeGame);
      _stage.WaitForView(*views::ViewDefinitions::Game);
    }
    return FindSpinButton();
  }

  void AfterTheStart() override {
    if (!_areExitsSlow) return;
    for (const views::CataloguedView* each : views::ViewDefinitions::All()) {
      const views::ViewDefinition& view = **each;
      if (std::ranges::count(kCovering, view.LayerId) == 0) continue;
      const auto original = Assets::Current().BuiltIn().Load<GameObject>(view.LandscapeAssetPath);
      if (original && !original->Get<views::AbstractViewTransition>()) original->Add<BriefExit>();
    }
  }

  void OpenAnotherPopup() {
    _stage.Get<views::IQuellstarViewManager>().OpenView(views::ViewDefinitions::OutOfCoinsPopup);
  }

  double Now() { return _stage.Engine().Time().SinceStart; }

  static constexpr float kSeconds = 4;
  static constexpr float kFetchSeconds = 6;  // so that a round's progress is pushed before
  float _seconds = kSeconds;                 // until the answer to the request
  double _answerAt = 0;
  bool _areExitsSlow = false;
  bool _areFetchesSlow = false;
  std::map<std::string_view, double> _olderAnswers;  // the last ones of each route, and when they arrive

 private:
  const char* FindSpinButton() {
    for (const char* each : {"SpinButton", "TolvarNativeView/Spin"}) {
      if (CanTap(each)) return each;
    }
    return nullptr;
  }

  // Of the charms' summary, of the tower and of a supreme wheel that still has to turn. They are no plain ones.
  static constexpr const char* kExits[] = {"FragmentsRevealView_Normal/Skip",
                                           "FragmentsRevealView_Normal/Hub",
                                           "JackpotTower_PopupStopPlaying/Panel/Claim",
                                           "Leaving/Panel/Leave",
                                           "Stage/Rewards/Exit",
                                           "DailySpin_View/_spinButton"};
};

// The answer comes while the screen plays out.
TEST_P(BusyMoment, MayBringTheBackKey) {
  _areExitsSlow = true;
  SendRequest();
  _stage.Wait(static_cast<float>(_answerAt - Now()) - 0.1f);
  const bool wasOpen = !IsNothingOpen();
  _stage.PressBack();
  if (wasOpen && IsNothingOpen()) ExpectNothingToOpen(2);
  ExpectNoDifference();
}

// The player leaves, and plays when the answer comes.
TEST_P(BusyMoment, MayBringARound) {
  _seconds = 12;
  SendRequest();
  if (const char* spin = GoToAGame()) {
    _stage.Wait(static_cast<float>(_answerAt - Now()) - 1);
    Journey::Tap(spin);
    _stage.WaitUntil([this] { return _stage.Get<slots::IUnifiedPlayer>().IsPlaying(); }, 1);
    ExpectNothingToOpen(2);
  }
  ExpectNoDifference();
}

TEST_P(BusyMoment, MayBringAnotherPopup) {
  SendRequest();
  OpenAnotherPopup();
  ExpectNoDifference();
}

TEST_P(BusyMoment, MayEndInAPopupThatAnotherOneReplaces) {
  if (std::string_view(GetParam().Route).find("/live_ops/") != std::string_view::npos) {
    GTEST_SKIP() << "only a purchase replaces an event, and leads back to it";
  }
  SendRequest();
  _stage.Wait(kSeconds + 1);
  OpenAnotherPopup();
  ExpectNoDifference();
}

// The client must fetch again what was on its way while the request changed it.
TEST_P(BusyMoment, MayBringOlderAnswers) {
  _areFetchesSlow = true;
  _seconds = 0;
  SendRequest();
  ExpectNoOlderAnswers();
  ExpectNoDifference();
}

INSTANTIATE_TEST_SUITE_P(All, BusyMoment, testing::ValuesIn(kCases), [](const auto& each) { return each.param.Name; });

// Only trades: what any other action changes, the backend pushes before it answers.
class BusyMomentOfATrade : public BusyMoment {};

INSTANTIATE_TEST_SUITE_P(All, BusyMomentOfATrade, testing::ValuesIn(CasesOf("POST /trade/actions/perform")),
                         [](const auto& each) { return each.param.Name; });

// What a player has just bought must not be for sale again.
TEST_P(BusyMomentOfATrade, MayBringOlderAnswersUntilItEnds) {
  SendRequest();
  _areFetchesSlow = true;
  _stage.Get<app::ICatchUp>().FetchEverything();
  ExpectNoOlderAnswers();
  ExpectNoDifference();
}

}  // namespace
}  // namespace qs::sandbox
