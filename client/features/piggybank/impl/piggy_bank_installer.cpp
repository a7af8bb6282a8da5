/*
 * Registers the piggy bank feature with the program: the bindings of its API and models, the
 * loading steps that start it, and a catch-up for the /piggybanks route. One step starts the fetch
 * of the banks, and the other spawns the loading of the costumes without waiting for it.
 */
#include "api/piggy_banks/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/piggybank/impl/piggy_bank_assets_model.h"
#include "client/features/piggybank/impl/piggy_bank_contribution_progress_model.h"
#include "client/features/piggybank/impl/piggy_bank_general_notification_model.h"
#include "client/features/piggybank/impl/piggy_bank_model.h"
#include "client/features/piggybank/impl/piggy_bank_stamps_model.h"
#include "client/features/piggybank/impl/piggy_bank_store_model.h"
#include "client/features/piggybank/impl/piggy_bank_upgrade_notification_model.h"
#include "client/features/piggybank/impl/piggy_banks_data.h"

namespace qs::piggybank {
namespace {

class PiggyBankInstaller final : public Installer {
  void BindApi() override { Single<api::piggy_banks::IPiggyBanksApi, api::piggy_banks::PiggyBanksApi>(); }

  void BindModels() override {
    // Other models inject PiggyBanksData by its own type, so they have to share the instance that
    // is bound here.
    Model<IPiggyBanksReader, PiggyBanksData>();
    Model<IPiggyBankStoreModel, PiggyBankStoreModel>();
    Model<IPiggyBankStampsModel, PiggyBankStampsModel>();
    Model<IPiggyBankUpgradeNotificationModel, PiggyBankUpgradeNotificationModel>();
    // It has no interface for callers, so it is bound only to be initialised and reset.
    GetContainer().Bind<PiggyBankGeneralNotificationModel>().As<IInitialisable, IResettable>();
    Model<IPiggyBankContributionProgressModel, PiggyBankContributionProgressModel>();
    Model<IPiggyBankAssetsModel, PiggyBankAssetsModel>();
    Model<IPiggyBankModel, PiggyBankModel>();
  }
};

const CompositionStep kStep("PiggyBankInstaller", Install<PiggyBankInstaller>);

const preloader::LoadingStep kLoadingSteps[] = {
    {"PiggyBankModel", preloader::With<IPiggyBankModel>([](IPiggyBankModel& banks) { banks.Startup(); })},
    // Until the costumes arrive, the Zarnel bank wears its default one.
    {"PiggyBankAssetsModel",
     preloader::With<IPiggyBankAssetsModel>([](IPiggyBankAssetsModel& assets) { Spawn(assets.LoadAssets()); })},
};

// If the banks were missing at the start, they appear as soon as the backend lists them.
const app::CatchUpStep kCatchUp{"/piggybanks", preloader::With<IPiggyBankModel>([](IPiggyBankModel& banks) {
                                  // Startup is only for banks that are not yet available. With
                                  // available ones Announce would log a warning and leave the
                                  // promise undispatched, so Refresh just loads the list again.
                                  banks.IsAvailable() ? banks.Refresh() : banks.Startup();
                                })};

}  // namespace
}  // namespace qs::piggybank
