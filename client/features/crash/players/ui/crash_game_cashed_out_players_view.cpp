/*
 * Sends a badge down the trail for each cash-out, starting where the character is at that moment.
 * Badges of other players are kept in a pool that grows on demand, while the current player has
 * one of his own. ResetRound clears them all, but destroys none.
 */
#include "client/features/crash/players/ui/crash_game_cashed_out_players_view.h"

#include <cmath>

#include "client/features/crash/game/crash_game_round.h"

namespace qs::crash {
namespace {

[[maybe_unused]] const bool kCashedOutPlayersStandIn =
    (ComponentType::UseStandIn<ICrashGameCashedOutPlayersView, CrashGameCashedOutPlayersView>(), true);

}  // namespace

CrashGameCashedOutPlayerItemView& CrashGameCashedOutPlayersView::Create(
    const TemplateRef<CrashGameCashedOutPlayerItemView>& original) {
  CrashGameCashedOutPlayerItemView& badge = original.Create(&Owner());
  badge.Follower->UpdateSpline(Trail.Get());
  return badge;
}

CrashGameCashedOutPlayerItemView& CrashGameCashedOutPlayersView::NextBadge() {
  // Badges before _used are taken in this round. A new one is created only when all are taken.
  if (_used == _badges.size()) _badges.emplace_back(&Create(OtherPlayer));
  return *_badges[_used++];
}

void CrashGameCashedOutPlayersView::ResetRound() {
  if (_own) _own->ResetItem();
  for (const auto& each : _badges) each->ResetItem();
  _used = 0;
  _round = nullptr;
}

void CrashGameCashedOutPlayersView::CurrentPlayerCashedOut(float multiplier) {
  if (!_own) _own = &Create(CurrentPlayer);
  _own->Initialize(multiplier, Character->GetRelativePosition());
}

// Two players whose multipliers are that close are shown with both of them.
void CrashGameCashedOutPlayersView::PlayersCashedOut(float multiplier) {
  constexpr float kTolerance = 0.01f;
  if (!_round) return;
  for (const auto& each : _round->Players) {
    // The current player is skipped because CurrentPlayerCashedOut shows him. A multiplier of 0 or
    // less means no cash-out.
    if (each->IsCurrentPlayer || each->Multiplier <= 0 || std::abs(each->Multiplier - multiplier) > kTolerance)
      continue;
    NextBadge().Initialize(each->Multiplier, Character->GetRelativePosition());
  }
}

}  // namespace qs::crash
