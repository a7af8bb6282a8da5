/*
 * Shows the players of a crash round as rows made from two templates, one for the current player
 * and one for the others, with a summary of counts and coins. Its owner hands over a round, adds
 * players who join, starts the round and then reports cash-outs, for the current player or by the
 * multiplier reached. Listeners of VisibilityChanged are told true from OnExpandFinished, so they
 * learn of an expansion when it has ended and not when Expand is called.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "client/features/crash/players/ui/crash_game_player_view.h"
#include "client/features/crash/players/ui/crash_game_players_panel_summary_view.h"
#include "engine/scene/operation.h"
#include "engine/ui/button.h"

namespace qs::crash {

// The players of a round: the highest bets first, and above them those who have cashed out.
class CrashGamePlayersListView final : public Component {
 public:
  Ref<Animator> Animation{"_animator"};
  Ref<RectTransform> Rows{"_playersParent"};
  TemplateRef<CrashGamePlayerView> OtherPlayer{"_playerTemplate"};
  TemplateRef<CrashGamePlayerView> CurrentPlayer{"_currentPlayerTemplate"};
  Ref<CrashGamePlayersPanelSummaryView> Summary{"_summaryView"};
  Ref<Button> HideList{"_hideListButton"};
  Ref<Button> ShowList{"_showListButton"};

  Event<bool> VisibilityChanged;

  void OnCreated() override;

  void Expand();
  void SetPlayersForRound(const CrashGameRound& round);
  void StartRound();
  void AddPlayerToRound(std::shared_ptr<const CrashGameRoundPlayer> player);
  // Takes no multiplier, because CrashGamePlayersPanel writes it into the round's player before
  // this call.
  void CurrentPlayerCashedOut();
  // Everyone whose multiplier has been reached.
  void PlayersCashedOut(float multiplier);
  void ShowOnlyPlayersWhoCashedOut();
  void ShowWaitingForNetwork(bool resetsSummary);
  void ShowRecoveredFromNetwork(bool resetsView);
  void ResetList();

 private:
  void Collapse();
  void OnExpandFinished() { VisibilityChanged(true); }
  CrashGamePlayerView& CreateRow(std::shared_ptr<const CrashGameRoundPlayer> player);
  void CashOut(CrashGamePlayerView& row);
  void SetPlayersListVisibility(bool isVisible);

  Operation _expanded{"OnExpandFinished", &CrashGamePlayersListView::OnExpandFinished};
  std::vector<Handle<CrashGamePlayerView>> _rows;  // by their bets, whatever order is shown
};

}  // namespace qs::crash
