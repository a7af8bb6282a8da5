/*
 * Sets up a stage with a game, the three charm widgets and a tutorial whose step the test
 * dictates. The constructor overrides the tutorial in the container and scripts the animators
 * before the widgets join the screen. A test then adjusts the data, calls StartToGameWith and
 * reads the result through Icon, Rewards and Timer.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <memory>
#include <optional>
#include <regex>
#include <string>
#include <vector>

#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/in_game/ui/charm_game_icon_view.h"
#include "client/features/charms/in_game/ui/charm_game_rewards_view.h"
#include "client/features/charms/in_game/ui/charm_timer_widget_view.h"
#include "client/features/charms/testing/charms_fixture.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "engine/assets/grown.h"
#include "engine/motion/animator_script.h"

namespace qs::charms {

// Has the step that the test gives it.
struct ScriptedCharmsTutorial final : Object, ICharmsJourneysTutorialManager {
  using TutorialEvent = tutorials::TutorialEvent;

  bool IsTutorialActive() const override { return false; }
  collections::IBindableProperty<TutorialEvent>& CurrentTutorialEvent() override { return Current; }
  bool TryStartTutorial(const std::vector<TutorialEvent>& acceptable) override {
    // Step is checked first because an empty optional must not be dereferenced. A start leaves
    // Step as it is, so the same step can start again.
    const bool starts = Step && std::ranges::count(acceptable, *Step) > 0;
    if (starts) Current.Set(*Step);
    return starts;
  }
  std::shared_ptr<IPromise<>> AdvanceNextJourneyStep() override { return nullptr; }
  std::shared_ptr<IPromise<>> FinishTutorial() override { return nullptr; }
  // An empty Step equals no event, so without a step this is false.
  bool IsTutorialStepActive(TutorialEvent step) const override { return Step == step; }
  const std::string& TutorialJourneyName() const override { return Name; }
  bool ShouldOpenResumptionPopup() const override { return false; }
  void OpenResumptionPopup() override {}

  std::optional<TutorialEvent> Step;
  collections::MutableBindableProperty<TutorialEvent> Current;
  const std::string Name = "charms";
};

// A game with the charms' widgets, and CharmsStage's charms.
class InGameFixture : public CharmsFixture {
 protected:
  InGameFixture() {
    // Tutorial exists by now, though it is declared at the end: member initialisers run before the
    // constructor's body.
    Container().Instance(Tutorial).As<ICharmsJourneysTutorialManager>().Override();

    for (const char* panel : {"OpenQuickSelectionPopup", "OpenQuickSelectionInfoPopup"}) {
      AnimatorScript::Add(AnimatorStimulus::Bool(panel, true), "PanelOpened");
      AnimatorScript::Add(AnimatorStimulus::Bool(panel, false), "PanelClosed");
    }
    // Each trigger leads to a state of the same name, which Looks compares with.
    for (const char* look : {"Active", "Sleeping", "Charged", "Rewarded"}) {
      AnimatorScript::AddState(AnimatorStimulus::Trigger(look), look);
    }
    const auto ember = GrowData<CharmCharacterAsset>();
    ember->Name = "ember_fire_common_1";
    Bundles->Bundles["CharmsCharacters/" + ember->Name][ember->Name] = ember;
    AddToScreen<CharmGameIconView>();
    AddToScreen<CharmGameRewardsView>();
    AddToScreen<CharmTimerWidgetView>();
  }

  void StartToGameWith(int charmId, Json charge = Charge(0, 100, "not_started")) {
    // The socket goes into the data first, so that the game already opens with the charm in it.
    Socket = SocketWith(charmId, std::move(charge));
    StartToGame();
    Wait(1);
  }

  // The bet from which on Ember charges.
  void SetThreshold(int bet) {
    static const std::regex kThreshold(R"("threshold": ?\d+)");
    const std::string text = CharmsData.ToString();
    // The replacement hits each threshold in the data, not one charm's alone. It changes the data
    // and not a loaded charm, so call it before the charms are loaded or refreshed.
    CharmsData = Json::Parse(std::regex_replace(text, kThreshold, R"("threshold": )" + std::to_string(bet)));
  }

  CharmGameIconView& Icon() { return Shown<CharmGameIconView>(); }
  bool Looks(const char* look) { return Icon().Character->Character()->CharmAnimator->CurrentState().Name == look; }
  CharmGameRewardsView& Rewards() { return Shown<CharmGameRewardsView>(); }
  CharmTimerWidgetView& Timer() { return Shown<CharmTimerWidgetView>(); }

  const std::shared_ptr<ScriptedCharmsTutorial> Tutorial = Make<ScriptedCharmsTutorial>();
};

}  // namespace qs::charms
