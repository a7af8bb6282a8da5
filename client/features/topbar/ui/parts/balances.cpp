/*
 * Feeds the bar's coin, gem and point balances from the wallets' display balances. ConfigureView
 * sets the starting values, and after that each change goes out through its own handler. Points
 * have two sources, so all their events end in ShowPoints, which reads the source and the flag
 * afresh.
 */
#include <algorithm>

#include "client/features/seasons/season_model.h"
#include "client/features/topbar/ui/top_bar_part.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::topbar {
namespace {

// During a season change the season screens count the points down, so the bar shows the season's value instead.
class Balances final : public TopBarPart {
  void Start() override {
    // The event's value is ignored in favour of Coins(), so a display balance of -200 shows as 0.
    _coins.DisplayBalance().OnChange += {this, [this](std::int64_t) { View().HandleCoinBalanceChange(Coins()); }};
    _gems.DisplayBalance().OnChange += {this, [this](std::int64_t gems) { View().HandleGemsBalanceChange(gems); }};
    _zarnel.DisplayBalance().OnChange += {this, &Balances::OnPointsChanged};
    FollowSeason();
    View().ConfigureView(Coins(), _gems.DisplayBalance().Value(), Points(), IsOverridden());
  }

  void FollowSeason() {
    if (const auto season = _seasons.CurrentSeason().Value()) {
      season->OverrideZarnelBalance.OnChange += {this, &Balances::OnPointsChanged};
    }
    _seasons.ShouldOverrideBalance().OnChange += {this, [this](bool) { ShowPoints(); }};
  }

  // A bet can need coins that have yet to land.
  std::int64_t Coins() const { return std::max<std::int64_t>(_coins.DisplayBalance().Value(), 0); }

  void OnPointsChanged(std::int64_t) { ShowPoints(); }
  void ShowPoints() { View().SetZarnelBalance(Points(), IsOverridden()); }

  // Needs a season as well as the flag, which is what lets Points() dereference the season.
  bool IsOverridden() const { return _seasons.ShouldOverrideBalance().Value() && _seasons.CurrentSeason().Value(); }
  // With 900 in the wallet and a season value of 350, the flag gives 350. With the flag on but no
  // season, it stays 900.
  std::int64_t Points() const {
    if (IsOverridden()) return _seasons.CurrentSeason().Value()->OverrideZarnelBalance.Value();
    return _zarnel.DisplayBalance().Value();
  }

  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  wallet::IZarnelWalletModel& _zarnel = Inject<wallet::IZarnelWalletModel>();
  seasons::ISeasonModel& _seasons = Inject<seasons::ISeasonModel>();
};

}  // namespace

void AddBalances(TopBarParts& parts) { parts.Add<Balances>(); }

}  // namespace qs::topbar
