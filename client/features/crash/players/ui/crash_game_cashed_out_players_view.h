#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "client/features/crash/players/crash_game_players_views.h"
#include "client/features/crash/players/ui/crash_game_cashed_out_player_item_view.h"

namespace qs::crash {

class CrashGameCashedOutPlayersView final : public Component, public ICrashGameCashedOutPlayersView {
 public:
  Ref<utils::FollowBezierSpline> Character{"_characterFollower"};  // tells how far it has flown
  Ref<utils::BezierSpline> Trail{"_playersSpline"};
  TemplateRef<CrashGameCashedOutPlayerItemView> OtherPlayer{"_playerTemplate"};
  TemplateRef<CrashGameCashedOutPlayerItemView> CurrentPlayer{"_currentPlayerTemplate"};

  void SetRound(std::shared_ptr<CrashGameRound> round) override { _round = std::move(round); }
  void ResetRound() override;
  void CurrentPlayerCashedOut(float multiplier) override;
  void PlayersCashedOut(float multiplier) override;
  void Dispose() override { ResetRound(); }

 private:
  CrashGameCashedOutPlayerItemView& Create(const TemplateRef<CrashGameCashedOutPlayerItemView>& original);
  CrashGameCashedOutPlayerItemView& NextBadge();

  std::shared_ptr<CrashGameRound> _round;                         // null between two rounds
  Handle<CrashGameCashedOutPlayerItemView> _own;                  // null until the player first cashes out
  std::vector<Handle<CrashGameCashedOutPlayerItemView>> _badges;  // of the others; the next round uses them again
  std::size_t _used = 0;
};

}  // namespace qs::crash
