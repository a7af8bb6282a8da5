/*
 * Sets up the wallets, popups and diamond trade in a container whose backend, flags, journeys,
 * analytics and bonuses are fakes. The constructor binds the fakes, turns diamonds on, binds the
 * real slots and then initialises the composition. Test and container share each fake, so a change
 * made through a member such as _flags reaches the models, and what they send can be read back.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>

#include "api/shared/records.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/testing/fake_user_flags_model.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/features/wallet/trade/testing/held_trade_api.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::wallet {

struct FakeBonuses final : Object, bonuses::FakeZarnelBonusModel {};

// The diamond trade with real wallets and popups. The test plays the backend.
class TradeFixture : public testing::Test {
 protected:
  TradeFixture() {
    // The confirmation popup translates this key with the balance, so 50 gives "You have 50". The
    // facade is global, so each test's fixture puts its own texts there.
    utils::ApplicationFacade::Instance().LocalizationManager =
        localisation::MakeTexts({{"POPUP:DIAMONDS_CONFIRMATION_AMOUNT_TEXT", "You have {0}"}});
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_userFlags).As<account::IUserFlagsModel>();
    container.Instance(_journeys).As<tutorials::IJourneysModel>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(_bonuses).As<bonuses::IZarnelBonusModel>();
    // One object serves both the listing and the performing of trades, so a test finds all
    // requests in one place.
    container.Instance(_api).AsAllInterfaces();
    OrbSources::BindTo(container);
    // On before the composition starts, so tests that need diamonds off must clear it themselves.
    _flags->Enabled.insert(std::string(app::FeatureFlags::ShowDiamonds));
    for (const char* each : {"WalletInstaller", "CollectionAnimationModel", "DiamondTradeInstaller", "TopBarInstaller"})
      app::BindSlot(container, each);
    // Has to come last, when the fakes and the slots are all bound.
    Composition::Initialize(container);
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }

  // PlayerWith(80) gives {"currencies": [{"type": "diamonds", "value": 80}]}, the form in which
  // the backend describes a player.
  static std::string PlayerWith(std::int64_t diamonds) {
    return R"({"currencies": [{"type": "diamonds", "value": )" + std::to_string(diamonds) + "}]}";
  }
  // Sets the backend's balance, and the displayed one too.
  void GiveDiamonds(std::int64_t balance) {
    Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        api::Read<api::shared::Player>(PlayerWith(balance)));
    // Publishing alone leaves the displayed balance behind, as it waits for an animation. Tests
    // that want this gap publish the player without this call.
    Get<IWalletsModel>().SynchroniseDisplayBalance(CurrencyType::Diamonds);
  }

  // Declared first, so it exists before the fakes are made and is destroyed after the pointers
  // below are released.
  views::ViewStage _stage;
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<account::FakeUserFlagsModel> _userFlags = Make<account::FakeUserFlagsModel>();
  const std::shared_ptr<tutorials::FakeJourneysModel> _journeys = Make<tutorials::FakeJourneysModel>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<FakeBonuses> _bonuses = Make<FakeBonuses>();
  const std::shared_ptr<HeldTradeApi> _api = Make<HeldTradeApi>();
};

}  // namespace qs::wallet
