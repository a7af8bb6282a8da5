/*
 * Opens the popups for a first gain of Zarnel, for live-ops events and for piggy banks, and
 * retires one announcement without showing it. The balance at Startup is kept until its first
 * change, which decides whether the reward tutorial may appear before the game is left. Each
 * evaluation opens the first due rule for the root layer's location; only when there is none is
 * the announcement checked.
 */
#include "client/features/tutorials/legacy/impl/tutorial_v3_manager.h"

#include <utility>

#include "client/core/app/ui_state_model.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_model.h"
#include "client/features/tutorials/legacy/impl/tutorial_v3_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::tutorials {

using app::UILayer;
using app::UIState;
using views::TutorialViewDefinitions;

namespace {

// Compared with >, so a count of 3 is the first that passes.
constexpr int kVisitsBeforeStarscapes = 2;

}  // namespace

TutorialV3Manager::TutorialV3Manager() {
  // Both earlier tutorials count as seen as soon as their popups open, so the pending flags and
  // the layer are checked too.
  const auto isGameExplained = [this] {
    return _isZarnelRewardDue && !IsOnLegacyLayer() &&
           !Tutorials().IsTutorialPending(TutorialEvent::ShowWelcomeToGamePopup) &&
           !Tutorials().IsTutorialPending(TutorialEvent::LetsSpin);
  };
  const auto areStarscapesOld = [this] {
    return LobbyVisits() > kVisitsBeforeStarscapes && !Tutorials().IsTutorialSeen(TutorialEvent::StarscapesIntro) &&
           _starscapes.IsV2Available();
  };

  _inGame = {
      {{TutorialEvent::ZarnelReward,
        UIState::Game,
        UILayer::Root,
        {isGameExplained},
        {TutorialEvent::ShowWelcomeToGamePopup, TutorialEvent::LetsSpin}},
       TutorialViewDefinitions::ZarnelReward},
  };
  // LiveOps comes first, so it wins if both are due.
  _inLobby = {
      {{TutorialEvent::LiveOps, UIState::Lobby, UILayer::Root, {[this] { return IsLiveOpsTutorialDue(); }}},
       TutorialViewDefinitions::LiveOps},
      {{TutorialEvent::PiggyBankStampsIntro, UIState::Lobby, UILayer::Root, {[this] {
          return _tutorialsV3.HasUserFlags() && _piggyBanks.IsAvailable();
        }}},
       TutorialViewDefinitions::PiggyBank},
  };
  // A bare condition instead of a rule, because no popup belongs to it.
  _starscapesLaunch = {TutorialEvent::LaunchStarscapes, UIState::Lobby, UILayer::Root, {areStarscapesOld}};
}

void TutorialV3Manager::Initialize() {
  TutorialManagerBase::Initialize();
  _zarnel.DisplayBalance().OnChange += {this, &TutorialV3Manager::OnZarnelChanged};
}

void TutorialV3Manager::Reset() {
  TutorialManagerBase::Reset();
  // Without a starting balance, changes up to the next Startup are not taken for a win.
  _zarnelAtStart.reset();
  _isZarnelRewardDue = false;
}

void TutorialV3Manager::Startup() {
  _zarnelAtStart = _zarnel.DisplayBalance().Value();
  TutorialManagerBase::Startup();
}

void TutorialV3Manager::OnZarnelChanged(std::int64_t balance) {
  // The exchange makes this a one-time decision: from 100 at Startup, a first change to 150 makes
  // the reward due, and a later one to 200 finds nothing to compare with. A first drop to 80 uses
  // up the chance as well.
  if (const auto before = std::exchange(_zarnelAtStart, std::nullopt)) _isZarnelRewardDue = balance > *before;
}

void TutorialV3Manager::OpenDueTutorial(const app::StateProperties& state) {
  const UIState root = UiState().GetLocationOfLayer(UILayer::Root);
  const Rule* due = nullptr;
  if (root == UIState::Game) due = FindDue(_inGame, state);
  if (root == UIState::Lobby && LobbyVisits() > 0) due = FindDue(_inLobby, state);
  if (due) return Open(*due);
  // The star map has replaced what this tutorial announced.
  if (root == UIState::Lobby && _starscapesLaunch.Check(Tutorials(), state)) {
    Tutorials().SetTutorialEventIsSeen(TutorialEvent::LaunchStarscapes);
  }
}

bool TutorialV3Manager::IsLiveOpsTutorialDue() {
  if (!_tutorialsV3.CanOpenLiveOpsTutorial()) return false;
  const auto events = _liveOps.ActiveEvents();
  // A missing list counts like an empty one: there is nothing to explain yet.
  return events && !events->empty();
}

}  // namespace qs::tutorials
