/*
 * Binds the slot services into the container. BindSlotServices runs the installer, whose overrides
 * group the bindings into API, models, services and presenters. The free spin model is bound apart
 * from these, by a composition step of its own.
 */
#include "api/profanity/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/slots/services/bindings.h"
#include "client/features/slots/services/impl/client_data_provider.h"
#include "client/features/slots/services/impl/custom_tolvar_asset_pack_provider.h"
#include "client/features/slots/services/impl/free_spin_model.h"
#include "client/features/slots/services/impl/in_game_jackpots_storage.h"
#include "client/features/slots/services/impl/pellacor_services.h"
#include "client/features/slots/services/impl/profanity_check.h"
#include "client/features/slots/services/impl/tolvar_asset_loading_analytics.h"
#include "client/features/slots/services/ui/bolt_on_jackpot_ticker_presenter.h"

namespace qs::slots {
namespace {

class SlotServicesInstaller final : public Installer {
  void BindApi() override { Single<api::profanity::IProfanityApi, api::profanity::ProfanityApi>(); }

  void BindModels() override {
    // Both classes start their work in Initialize, one with a file read and one with
    // subscriptions, so they are bound as models.
    Model<tolvar::ICustomTolvarAssetPackProvider, CustomTolvarAssetPackProvider>();
    Model<IClientDataProvider, ClientDataProvider>();
  }

  void BindServices() override {
    // Bound under its own type, because the validator injects the class itself and not an
    // interface.
    GetContainer().Bind<ProfanityFilterService>();
    Single<IStringInputValidationOperation, ProfanitySlotMetaInputValidator>();
    // One object has to serve both interfaces, or the game id set through one would be unknown to
    // the reader.
    AllInterfaces<InGameJackpotsStorage>();
    Single<native_slots::ITolvarAssetLoadingAnalytics, TolvarAssetLoadingAnalytics>();
    // Here too, a status reported to a separate listener object would not reach
    // INetworkStatusProvider.
    AllInterfaces<PellacorNetworkStatus>();
    Single<script_slots::IPellacorConnectionRetryPolicy, PellacorConnectionRetryPolicy>();
    Single<script_slots::IPellacorInputTransformProvider, PellacorInputTransformProvider>();
  }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<BoltOnJackpotTickerView, BoltOnJackpotTickerPresenter>();
  }
};

// Provides IFreeSpinModel and IFreeSpinProvider, which the installer above does not bind.
const CompositionStep kFreeSpinStep("FreeSpinModel", BindAllInterfaces<FreeSpinModel>);

}  // namespace

void BindSlotServices(Container& container) { Install<SlotServicesInstaller>(container); }

}  // namespace qs::slots
