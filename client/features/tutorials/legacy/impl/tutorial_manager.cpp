/*
 * Decides when the popups of the tutorial game and of two lobby tutorials open. Each evaluation by
 * the base class picks a rule list by what is on the root layer, takes the first rule that holds
 * and opens its popup, at once or after the configured delay. In a game, the rules count only
 * after OpenTutorialGame, whose flag lasts until the game is left or Reset. At most one delayed
 * popup waits at a time.
 */
#include "client/features/tutorials/legacy/impl/tutorial_manager.h"

#include <utility>

#include "api/bonuses/records.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_v3_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {

using app::UILayer;
using app::UIState;
using views::TutorialViewDefinitions;

TutorialManager::TutorialManager() {
  const auto canPopupsBeShown = [this] { return UiState().State().Value()->CanPopupsBeShown; };
  // The welcome tutorial is marked as seen when its popup opens, not when it closes.
  // PreviousEvents alone would thus let LetsSpin appear on top of it.
  const auto isWelcomeOver = [this] {
    return !Tutorials().IsTutorialPending(TutorialEvent::ShowWelcomeToGamePopup) && !IsOnLegacyLayer();
  };
  const auto isBonusReady = [this] { return _zarnelBonuses.StackCount().Value() > 0; };
  const auto hasUserFlags = [this] { return _tutorialsV3.HasUserFlags(); };

  _inGame = {
      {{TutorialEvent::ShowWelcomeToGamePopup, UIState::Game, UILayer::Root, {canPopupsBeShown}},
       TutorialViewDefinitions::WelcomeToGame},
      {{TutorialEvent::LetsSpin,
        UIState::Game,
        UILayer::Root,
        {canPopupsBeShown, isWelcomeOver},
        {TutorialEvent::ShowWelcomeToGamePopup}},
       TutorialViewDefinitions::LetsSpin},
  };
  // The second rule matches a popup over the lobby: the root layer still says Lobby, so the rule
  // belongs here although its own location differs.
  _inLobby = {
      {{TutorialEvent::HoldAndSpinBonus, UIState::Lobby, UILayer::Root, {canPopupsBeShown, isBonusReady}},
       TutorialViewDefinitions::HoldAndSpinBonus},
      {{TutorialEvent::CollectablesTrade, UIState::CollectablesTrade, UILayer::Popup, {hasUserFlags}},
       views::ViewDefinitions::CollectablesTradeTutorialPopup},
  };
}

void TutorialManager::Reset() {
  TutorialManagerBase::Reset();
  _isTutorialGame = false;
  // A waiting popup must not open after the reset.
  if (_delayed) _routineRunner.StopRoutine(std::exchange(_delayed, nullptr));
}

void TutorialManager::OpenDueTutorial(const app::StateProperties& state) {
  const UIState root = UiState().GetLocationOfLayer(UILayer::Root);
  const Rule* due = nullptr;
  if (root == UIState::Game && _isTutorialGame && !IsSocialBonusAvailable()) due = FindDue(_inGame, state);
  if (root == UIState::Lobby && LobbyVisits() > 0 && !_deepLinks.CanRedirect()) due = FindDue(_inLobby, state);
  if (due) OpenAfterDelay(*due);
}

bool TutorialManager::IsSocialBonusAvailable() const {
  const auto bonus = _bonuses.GetBonus<api::bonuses::ISocialConnectBonus>().Value();
  return bonus && bonus->Amount != 0 && !bonus->Collected && _signIn.IsAnyAccountConnected();
}

void TutorialManager::OpenAfterDelay(const Rule& rule) {
  // A due tutorial is unseen, and an unseen one has an entry, so Configuration is not null here.
  const float delay = Tutorials().GetTutorialPopupPayload(rule.Condition.Event, nullptr, nullptr).Configuration->Delay;
  if (delay <= 0) return Open(rule);
  // Further changes of the UI state can find the rule due again while the delay runs; without this
  // check, each would start another routine.
  if (_delayed) return;
  // The routine keeps a reference to the rule, so the rule lists must not change after the
  // constructor.
  _delayed = _routineRunner.AfterSeconds(delay, {this, [this, &rule] {
                                                   _delayed = nullptr;
                                                   Open(rule);
                                                 }});
}

}  // namespace qs::tutorials
