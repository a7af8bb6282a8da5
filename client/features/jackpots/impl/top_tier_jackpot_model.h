/*
 * Publishes one jackpot win as a bindable property, finds the top tier for the client or for one
 * game tile, and collects a win in an asynchronous task. Listeners follow the property instead of
 * asking again. Reset sets it to null, so each reader must accept a missing win.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"

namespace qs::network {
class IDataRouterService;
}
namespace qs::rewards {
class ITierRewardsModel;
}

namespace qs::jackpots {

class IJackpotService;
class IJackpotsModel;

class TopTierJackpotModel final : public Model, public ITopTierJackpotModel {
 public:
  TopTierJackpotModel();

  void Reset() override { _lastWin.Set(nullptr); }

  // The reference points into this model, so a caller must not use it after the model is gone.
  collections::IBindableProperty<std::shared_ptr<const JackpotWin>>& LastJackpotWinData() override { return _lastWin; }
  std::shared_ptr<IJackpotTier> GetTopTierJackpotDecorator() const override;
  std::shared_ptr<IJackpotTier> GetTopTierJackpotDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>& game) const override;
  std::shared_ptr<IJackpotGame> GetTopTierJackpotGameDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>& game) const override;
  bool IsTopTierJackpotWin(const std::shared_ptr<IJackpotTier>& wonTier) const override;
  bool IsTopTierConfigured() const override;
  Task<> Collect(std::shared_ptr<const JackpotWin> win) override;

 private:
  void ProcessUserWins();
  bool IsClaimable(const JackpotWin& win) const;

  // References, not owned: the injected objects must outlive this model.
  IJackpotsModel& _jackpots = Inject<IJackpotsModel>();
  IJackpotService& _service = Inject<IJackpotService>();
  rewards::ITierRewardsModel& _tierRewards = Inject<rewards::ITierRewardsModel>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  collections::MutableBindableProperty<std::shared_ptr<const JackpotWin>> _lastWin;
};

}  // namespace qs::jackpots
