#pragma once

#include "api/battle_passes/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/seasons/battle_passes/battle_passes_model.h"

namespace qs::api::battle_passes {
class IBattlePassesApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::seasons {

class BattlePassesModel final : public Model, public IBattlePassesModel {
 public:
  void Initialize() override;
  void Reset() override;

  const std::vector<std::shared_ptr<BattlePass>>& BattlePasses() const override { return _passes; }
  bool IsRankLevelUp() const override { return _isRankLevelUp; }
  Task<> GetStatus() override;
  Task<> Refresh() override;
  std::shared_ptr<BattlePass> GetTutorialV4Battlepass() const override;

 private:
  void OnProgress(const std::shared_ptr<api::battle_passes::IBattlePassProgressMessage>& message);

  api::battle_passes::IBattlePassesApi& _api = Inject<api::battle_passes::IBattlePassesApi>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  std::vector<std::shared_ptr<BattlePass>> _passes;
  bool _isRankLevelUp = false;
};

}  // namespace qs::seasons
