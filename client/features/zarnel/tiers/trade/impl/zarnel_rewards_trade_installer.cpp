/*
 * Wires the diamond trade into the container: the API client, the model behind its interface, and
 * the service that the model injects by its concrete type. The step is registered by name during
 * static initialisation, and the trade's test binds it by that same name.
 */
#include "api/zarnel_rewards/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/tiers/trade/impl/zarnel_rewards_trade_model.h"
#include "client/features/zarnel/tiers/trade/impl/zarnel_rewards_trade_service.h"

namespace qs::zarnel {
namespace {

class ZarnelRewardsTradeInstaller final : public Installer {
  void BindApi() override { Single<api::zarnel_rewards::IZarnelRewardApi, api::zarnel_rewards::ZarnelRewardApi>(); }
  void BindModels() override { Model<IZarnelRewardsTradeModel, ZarnelRewardsTradeModel>(); }
  void BindServices() override { GetContainer().Bind<ZarnelRewardsTradeService>(); }
};

const CompositionStep kStep("ZarnelRewardsTradeInstaller", Install<ZarnelRewardsTradeInstaller>);

}  // namespace
}  // namespace qs::zarnel
